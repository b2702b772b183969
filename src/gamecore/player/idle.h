#pragma once
#include "gamecore/award.h"
#include "gamecore/player/member.h"

namespace kx {

// How far the idle expedition has come, and what it has gathered.

inline constexpr double kIdleMostSeconds = 43200;  // it gathers no longer than this

struct IdleGainInfo {
    double GainTm = 0;  // server time since which it gathers
    std::vector<Award> AwardList{};
};
RECORD(IdleGainInfo, GainTm, AwardList)

struct IdleInfo {
    int LevelId = 0;   // the last level passed
    int FastGain = 0;  // used today
    IdleGainInfo GainInfo{};
};
RECORD(IdleInfo, LevelId, FastGain, GainInfo)

class kxIdleHandler {
public:
    // The level to fight next. While its chapter is not `open` for the player's level, `chapter` is the one before.
    struct Current {
        int level = 0, chapter = 0;
        bool open = true;
    };
    Current getCurLevelId() const;
};
inline Member<kxIdleHandler> kIdleHandler;

}  // namespace kx
