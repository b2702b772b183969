#pragma once
#include "gamecore/player/heroes.h"

namespace kx {

// All that was spent on him since he joined, each resource once: levels, skills, quality, stars, training and
// awakening. Training counts as paid with items. `recruit` gives the hero as he was before.
std::vector<Award> growthCost(const HeldHero&);

// Sets his quality step, and teaches him the skills that it unlocks.
void setQuality(HeldHero&, int qualityLevel);

}  // namespace kx
