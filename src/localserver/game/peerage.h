#pragma once
#include "localserver/game/making.h"

namespace kx {

// What the role's rank, talents and appointments give every hero of the line-up.
Bonuses peerageBonuses(const Role&);

bool hasTopRank(const Role&);  // which has no dispatches

}  // namespace kx
