#pragma once
#include "gamecore/combat/records.h"

namespace kx {

// A team of heroes for a mode with more floors than a table could list. The same seed always gives the same heroes.
// One of them leads, and lends the team his name and head.
BattleTeam guardTeam(unsigned seed, int level, double strength);

}  // namespace kx
