#pragma once
#include "gamecore/player/member.h"
#include "platform/record.h"

namespace kx {

// How far the player has come in the story. A level's id is its chapter × 1000 + its number there.

inline constexpr int kStoryStamina = 5;  // what a fight costs

struct ForceLevelStars { int LevelId = 0, Star = 0; };
RECORD(ForceLevelStars, LevelId, Star)

struct ForceChapter {
    int ForceId = 0;
    std::vector<ForceLevelStars> LevelList;
};
RECORD(ForceChapter, ForceId, LevelList)

struct ForceInfo {
    int LevelId = 0;  // the last level passed
    std::vector<ForceChapter> ForceList;
};
RECORD(ForceInfo, LevelId, ForceList)

struct ForceEliteLevelInfo {
    int LevelId = 0;
    int DailyCount = 0, CombatCount = 0, BuyCombat = 0;  // fights allowed today, fought and bought
};
RECORD(ForceEliteLevelInfo, LevelId, DailyCount, CombatCount, BuyCombat)

struct ForceEliteInfo {
    int LevelId = 0;  // the last elite level passed
    std::vector<ForceEliteLevelInfo> ForceEliteLevelList;  // those touched today
};
RECORD(ForceEliteInfo, LevelId, ForceEliteLevelList)

class kxForceHandler {
public:
    int getCurForceLevelId() const;             // the level to play next, or the very last one; 0 before login
    int getCurForceId() const;                  // its chapter
    bool isForcePass(int chapter) const { return chapter < getCurForceId(); }
    int getStarsByLevelId(int level) const;
    bool canSweep(int level) const;             // passed with three stars
};
inline Member<kxForceHandler> kForceHandler;

}  // namespace kx
