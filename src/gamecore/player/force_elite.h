#pragma once
#include "gamecore/player/story.h"

namespace kx {

// How far the player has come in the elite stages, whose chapters the story opens.

struct ForceEliteLevelInfo {
    int LevelId = 0;
    int DailyCount = 0, CombatCount = 0, BuyCombat = 0;  // fights allowed today, fought and bought
};
RECORD(ForceEliteLevelInfo, LevelId, DailyCount, CombatCount, BuyCombat)

struct ForceEliteChapter {
    int ForceId = 0;
    std::vector<ForceBox> ForceEliteAward{};  // its three chests
};
RECORD(ForceEliteChapter, ForceId, ForceEliteAward)

struct ForceEliteInfo {
    int LevelId = 0;  // the last elite level passed
    std::vector<ForceEliteChapter> ForceEliteList{};
    std::vector<ForceEliteLevelInfo> ForceEliteLevelList{};  // those touched today
};
RECORD(ForceEliteInfo, LevelId, ForceEliteList, ForceEliteLevelList)

class kxForceEliteHandler {
public:
    int getCurForceEliteLevelId() const;    // the level to play next, or the very last one; 0 before login
    int getCurForceEliteId() const;         // its chapter
    bool isForceUnLock(int chapter) const;  // by the story
    int getPassLevelsByForceEliteId(int chapter) const;
    void updateForceEliteInfoData(JsonView record);  // what is no record is logged and changes nothing

    ForceEliteLevelInfo getForceEliteLevelInfo(int level) const;  // today's fights, also of a level not touched yet
    struct Can {
        bool fight = false, sweep = false;
    };
    Can getForceEliteCanFightSweep(int level) const;

    std::vector<ForceBox> getForceEliteAwardByLevelId(int chapter) const;
    bool hasForceEliteAwardNotify(int chapter) const;
    bool hasForceEliteLeftNotify(int chapter) const;   // a chest waits in an earlier chapter
    bool hasForceEliteRightNotify(int chapter) const;  // in a later one
    bool hasRedPoint() const;

    bool resultNewLevel = false;  // the last fight has opened a level, and the road has not shown it yet
};
inline Member<kxForceEliteHandler> kForceEliteHandler;

}  // namespace kx
