#pragma once
#include "gamecore/combat/battle.h"

namespace kx {

// The units that an act works on; may be empty.
Units selectTarget(Act&, const Aim&);

// The unit with the living ones next to it in its line and column. Given a cell, only living units.
Units tenHeros(kxHero&);
Units tenHerosEx(const kxCombatPlayer&, int cell);
Units rowHeros(kxHero&);     // its line, front to back
Units columnHeros(kxHero&);  // its column, the unit first
Units lastHeros(kxHero&);    // the rearmost one behind it

void randomTargetList(Battle&, Units&);  // shuffles

}  // namespace kx
