#pragma once
#include "platform/record.h"

namespace kx {

struct ArenaInfo {  // the player's place in the arena
    int Rank = 0;
    int CombatCount = 0, DailyCount = 0;  // fought today; allowed
};
RECORD(ArenaInfo, Rank, CombatCount, DailyCount)

}  // namespace kx
