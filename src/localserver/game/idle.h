#pragma once
#include "gamecore/combat/records.h"
#include "gamecore/tables/idle.h"

namespace kx {

// The enemy waves of a level of the idle expedition.
std::vector<BattleTeam> idleEnemies(const IdleLevel&);

}  // namespace kx
