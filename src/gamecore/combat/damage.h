#pragma once
#include "gamecore/combat/battle.h"

namespace kx {

// One hit of an act on one unit: computed, applied and counted.
Blow calcDamage(Act&, kxHero& target);

// A heal by a skill, a buff or a god. Returns the part of the amount that did not become HP.
double calcCure(kxHero* healer, kxHero& target, double amount, int numbers = 1, bool raises = false);

// A formation god's hit, to which neither criticals nor guards apply.
double calcLegendDamage(Battle&, kxHero& target, EAttackType, double amount);

// The formation of `one` counters the kingdom of `other`: its units hit harder (passive 8).
bool counters(const kxHero& one, const kxHero& other);

}  // namespace kx
