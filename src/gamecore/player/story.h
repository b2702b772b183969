#pragma once
#include "gamecore/award.h"
#include "gamecore/player/member.h"

namespace kx {

// How far the player has come in the story. A level's id is its chapter × 1000 + its number there.

inline constexpr int kStoryStamina = 5;  // what a fight costs

struct ForceLevelStars { int LevelId = 0, Star = 0; };
RECORD(ForceLevelStars, LevelId, Star)

struct ForceBox { int Index = 0; ECommonState State = ECommonState::NO; };
RECORD(ForceBox, Index, State)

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
    int Target = 0, Reach = 0;  // levels to pass for the next award, and those passed
    ECommonState AwardState = ECommonState::NO;  // END: all are claimed
};
RECORD(ForceTargetAward, Target, Reach, AwardState)
struct ForceCount {
    int PassTotal = 0;
    ForceTargetAward TargetAward;
};
RECORD(ForceCount, PassTotal, TargetAward)

struct ForceInfo {
    int LevelId = 0;  // the last level passed
    std::vector<ForceChapter> ForceList{};
    kx::ForceMap ForceMap{};
    kx::ForceCount ForceCount{};
};
RECORD(ForceInfo, LevelId, ForceList, ForceMap, ForceCount)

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

class kxForceHandler {
public:
    int getCurForceLevelId() const;             // the level to play next, or the very last one; 0 before login
    int getCurForceId() const;                  // its chapter
    bool isForcePass(int chapter) const { return chapter < getCurForceId(); }
    bool isForceUnLock(int chapter) const;      // passed, or the player's level allows it
    int getStarsByLevelId(int level) const;
    bool canSweep(int level) const;             // passed with three stars

    ForceChapter getForceInfo(int chapter) const;
    int getStarsByForceId(int chapter) const;
    ECommonState boxState(int chapter, int index) const;
    bool hasForceAwardNotify(int chapter) const;

    bool hasForceTargetNotify() const;
    const Award* nextTargetAward() const;       // the one to claim, or to reach next
    bool hasRedPoint() const;

    int curSaoDangLevelId = 0;                  // the level that is swept
};
inline Member<kxForceHandler> kForceHandler;

class kxForceEliteHandler {
public:
    int getCurForceEliteLevelId() const;        // the level to play next, or the very last one; 0 before login
    int getCurForceEliteId() const { return getCurForceEliteLevelId() / 1000; }
    bool isForceUnLock(int chapter) const;      // by the story
    int getPassLevelsByForceEliteId(int chapter) const;
    bool canFight(int level) const { return level <= getCurForceEliteLevelId(); }
    bool canSweep(int level) const;             // passed
    ForceEliteLevelInfo today(int level) const; // its fights

    ECommonState boxState(int chapter, int index) const;
    bool hasForceEliteAwardNotify(int chapter) const;
    bool hasRedPoint() const;
};
inline Member<kxForceEliteHandler> kForceEliteHandler;

}  // namespace kx
