#pragma once
#include "gamecore/combat/records.h"

namespace kx {

// Generates an enemy team for a mode with more floors than a table could list. The same seed always gives the same
// heroes. The team takes its name and portrait from its leader.
BattleTeam guardTeam(unsigned seed, int level, double strength);

}  // namespace kx
