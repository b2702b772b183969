#pragma once
#include "gamecore/combat/records.h"
#include "localserver/serve.h"

namespace kx {

// The player's layout as it fights: what position, rank and head frame give is part of its heroes' attributes.
BattleTeam ownTeam(Role&);
// The player's fight value is that of this team: whatever changes it calls this, and tells his RoleBaseInfo.
void weighTeam(Role&);

}  // namespace kx
