#pragma once
#include "gamecore/combat/battle.h"

namespace kx {

// Whom an act works on, possibly nobody.
Units selectTarget(Act&, const Aim&);

// The unit with the living ones next to it in its line and column. Given a cell, only who lives there.
Units tenHeros(kxHero&);
Units tenHerosEx(const kxCombatPlayer&, int cell);
Units rowHeros(kxHero&);     // its line, front to back
Units columnHeros(kxHero&);  // its column, the unit first
Units lastHeros(kxHero&);    // the rearmost one behind it

void randomTargetList(Battle&, Units&);  // shuffles

}  // namespace kx
