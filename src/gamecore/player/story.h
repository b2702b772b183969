#pragma once
#include "gamecore/award.h"
#include "gamecore/event.h"
#include "gamecore/player/member.h"

namespace kx {

// How far the player has come in the story. A level's id is its chapter × 1000 + its number there.

inline constexpr int kStoryStamina = 5;  // the stamina cost of a fight

struct ForceLevelStars {
    int LevelId = 0, Star = 0;
};
RECORD(ForceLevelStars, LevelId, Star)

struct ForceBox {
    int Index = 0;
    ECommonState State = ECommonState::NO;
};
RECORD(ForceBox, Index, State)
ECommonState boxState(const std::vector<ForceBox>&, int index);  // NO for a box that is not listed

struct ForceChapter {
    int ForceId = 0;
    std::vector<ForceLevelStars> LevelList{};
    std::vector<ForceBox> ForceAward{};  // the three boxes that its stars open
};
RECORD(ForceChapter, ForceId, LevelList, ForceAward)

struct ForceMap {
    int MapId = 0;             // the point of the world map where the player stands
    std::vector<int> FogList;  // groups of squares that are open
};
RECORD(ForceMap, MapId, FogList)

struct ForceTargetAward {
    int Target = 0, Reach = 0;                   // levels to pass for the next award, and those passed
    ECommonState AwardState = ECommonState::NO;  // END: all are claimed
};
RECORD(ForceTargetAward, Target, Reach, AwardState)
struct ForceCount {
    int PassTotal = 0;
    ForceTargetAward TargetAward;
};
RECORD(ForceCount, PassTotal, TargetAward)

struct ForceInfo {
    static constexpr GameEvent event = Event_Update_Force;
    int LevelId = 0;  // the last level passed
    std::vector<ForceChapter> ForceList{};
    kx::ForceMap ForceMap{};
    kx::ForceCount ForceCount{};
};
RECORD(ForceInfo, LevelId, ForceList, ForceMap, ForceCount)

bool isPassed(const ForceInfo&, int chapter);

// Answers queries on the story progress in ForceInfo.
class kxForceHandler {
public:
    int getCurForceLevelId() const;  // the level to play next, or the very last one; 0 before login
    int getCurForceId() const;       // its chapter
    bool isForcePass(int chapter) const;
    bool isForceUnLock(int chapter) const;  // passed, or the player's level allows it

    ForceChapter getForceInfo(int chapter) const;  // empty when the server has sent nothing for it
    int getStarsByForceId(int chapter) const;
    int getStarsByLevelId(int level) const;
    bool isForcePerfect(int chapter) const;
    struct Can {
        bool fight = false, passed = false, sweep = false;
    };
    Can getForceCanFightSweep(int level) const;

    std::vector<ForceBox> getForceAwardByLevelId(int chapter) const { return getForceInfo(chapter).ForceAward; }
    bool hasForceAwardNotify(int chapter) const;
    bool hasForceLevelNotify() const;

    std::optional<ForceTargetAward> getForceTargetInfo() const;
    bool hasForceTargetNotify() const;
    struct TargetTip {
        std::string caption, award;
    };
    TargetTip getForceTargetTip() const;

    bool hasRedPoint() const;
};
inline Member<kxForceHandler> kForceHandler;

}  // namespace kx
