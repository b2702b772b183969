#pragma once
#include "gamecore/combat/records.h"
#include "localserver/world/role.h"

namespace kx {

struct BattleLayout;

// The battle team of the player's layout. The heroes' attributes include the bonuses of formations, war souls,
// partners, battle position, rank and head frame.
BattleTeam ownTeam(const Role&);
BattleTeam ownTeam(const Role&, const BattleLayout&);  // for a layout other than the saved one

}  // namespace kx
