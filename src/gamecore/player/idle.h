#pragma once
#include "gamebase/time_units.h"
#include "gamecore/award.h"
#include "gamecore/event.h"
#include "gamecore/player/member.h"
#include "gamecore/player/role_info.h"

namespace kx {

// How far the idle expedition has come, and what it has gathered.

inline constexpr double kIdleLeastSeconds = kMinute;    // before the gains can be collected
inline constexpr double kIdleWorthSeconds = kHour;      // before the player is reminded of them
inline constexpr double kIdleMostSeconds = 12 * kHour;  // gains stop accumulating after this

struct IdleGainInfo {
    double GainTm = 0;  // server time at which the gains began to accumulate
    std::vector<Award> AwardList{};
};
RECORD(IdleGainInfo, GainTm, AwardList)

struct IdleChapterState {
    int ChapterId = 0;
    ECommonState PassAward{};  // for the first pass
};
RECORD(IdleChapterState, ChapterId, PassAward)

struct IdleInfo {
    static constexpr GameEvent event = Event_Update_Idle;
    int LevelId = 0;   // the last level passed
    int FastGain = 0;  // used today
    IdleGainInfo GainInfo{};
    std::vector<IdleChapterState> ChapterList{};
};
RECORD(IdleInfo, LevelId, FastGain, GainInfo, ChapterList)

// Another player's progress: an idle level, or a floor of the tower.
struct IdlePlayerEntry {
    kx::RoleBaseInfo RoleBaseInfo;
    int LevelId = 0;
};
RECORD(IdlePlayerEntry, RoleBaseInfo, LevelId)
struct IdleChapterPlayers : std::vector<IdlePlayerEntry> {  // those in the player's idle chapter
    static constexpr GameEvent event = Event_Update_IdlePlay;
};

// The level to fight next. While its chapter is not `open` at the player's level, `chapter` is the previous one. Once
// all levels are passed, it stays the last level.
struct NextIdleLevel {
    int level = 0, chapter = 0;
    bool open = true;
};
NextIdleLevel nextIdleLevel(int passedLevel, int roleLevel);

// Answers queries on IdleInfo and IdleChapterPlayers.
class kxIdleHandler {
public:
    const IdleInfo& info() const;  // empty until the server has sent it; valid until it is replaced
    NextIdleLevel getCurLevelId() const;
    int getCurChapterId() const { return getCurLevelId().chapter; }
    int passedChapters() const;
    bool allPassed() const;          // the last level can then be fought again, but gives nothing
    double gatheredSeconds() const;  // since the last collection, up to the cap; 0 before the first level

    ECommonState getFirstAwardState(int chapter) const;
    bool hasFirstAwardNotify() const;
    bool hasRedPoint() const;

    struct FastGains {
        int left, allowed;  // today
        int price;          // of the next one, in diamonds
    };
    FastGains fastGains() const;

    std::vector<IdlePlayerEntry> getIdleLevelPlayers(int level) const;
};
inline Member<kxIdleHandler> kIdleHandler;

}  // namespace kx
