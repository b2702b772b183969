#pragma once
#include "gamecore/event.h"
#include "gamecore/player/attempts.h"
#include "gamecore/player/story.h"

namespace kx {

// The player's progress in the elite stages, whose chapters the story unlocks.

struct ForceEliteLevelInfo {
    int LevelId = 0;
    int DailyCount = 0, CombatCount = 0, BuyCombat = 0;  // fights allowed today, fought and bought

    AttemptOffer more(int vip) const;
};
RECORD(ForceEliteLevelInfo, LevelId, DailyCount, CombatCount, BuyCombat)

struct ForceEliteChapter {
    int ForceId = 0;
    std::vector<ForceBox> ForceEliteAward{};  // its three chests
};
RECORD(ForceEliteChapter, ForceId, ForceEliteAward)

struct ForceEliteInfo {
    static constexpr GameEvent event = Event_Update_ForceElite;
    int LevelId = 0;  // the last elite level passed
    std::vector<ForceEliteChapter> ForceEliteList{};
    std::vector<ForceEliteLevelInfo> ForceEliteLevelList{};  // the levels fought today
};
RECORD(ForceEliteInfo, LevelId, ForceEliteList, ForceEliteLevelList)

// Answers queries on ForceEliteInfo.
class kxForceEliteHandler {
public:
    int getCurForceEliteLevelId() const;    // the level to play next, or the very last one; 0 before login
    int getCurForceEliteId() const;         // its chapter
    bool isForceUnLock(int chapter) const;  // by the story
    int getPassLevelsByForceEliteId(int chapter) const;

    ForceEliteLevelInfo getForceEliteLevelInfo(int level) const;  // today's attempts, also if not fought yet
    struct Can {
        bool fight = false, sweep = false;
    };
    Can getForceEliteCanFightSweep(int level) const;

    std::vector<ForceBox> getForceEliteAwardByLevelId(int chapter) const;
    bool hasForceEliteAwardNotify(int chapter) const;
    bool hasForceEliteLeftNotify(int chapter) const;   // an earlier chapter has a claimable chest
    bool hasForceEliteRightNotify(int chapter) const;  // a later chapter has one
    bool hasRedPoint() const;

    bool resultNewLevel = false;  // the last fight unlocked a level that the map has yet to reveal
};
inline Member<kxForceEliteHandler> kForceEliteHandler;

}  // namespace kx
