#pragma once
#include "gamecore/player/heroes.h"

namespace kx {

// Sums everything spent on a hero, by resource: levels, skills, quality, stars, training and awakening. Training
// counts as paid with items. `recruit` gives the hero without any of these upgrades.
std::vector<Award> growthCost(const HeldHero&);

// Sets the hero's quality step, and gives level 1 to the skills that it unlocks.
void setQuality(HeldHero&, int qualityLevel);

}  // namespace kx
