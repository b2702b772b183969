#pragma once
#include "gamecore/player/game_data.h"

namespace kx {

struct LegionInfo {             // what the player has of his guild
    std::int64_t LegionId = 0;  // 0: he is in none
};
RECORD(LegionInfo, LegionId)

struct LegionBaseInfo {
    std::string LegionName;
    int Level = 0;
};
RECORD(LegionBaseInfo, LegionName, Level)

struct LegionDetail {  // comes once the guild is asked for
    kx::LegionBaseInfo LegionBaseInfo;
};
RECORD(LegionDetail, LegionBaseInfo)

inline int legionLevel() {  // 0 without a guild
    auto mine = gameData<LegionInfo>();
    auto detail = gameData<LegionDetail>();
    return mine && mine->LegionId && detail ? detail->LegionBaseInfo.Level : 0;
}

}  // namespace kx
