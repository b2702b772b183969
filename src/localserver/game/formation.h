#pragma once
#include "gamecore/combat/records.h"
#include "localserver/world/role.h"

namespace kx {

struct BattleLayout;

// The player's layout as it fights: what formations, war souls, partners, position, rank and head frame give is part of
// its heroes' attributes.
BattleTeam ownTeam(const Role&);
BattleTeam ownTeam(const Role&, const BattleLayout&);  // in another layout than his usual one

}  // namespace kx
