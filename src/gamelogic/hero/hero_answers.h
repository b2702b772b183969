#pragma once
#include "gamecore/enums.h"
#include "gamecore/player/member.h"

#include <optional>

namespace kx {

// The successes that the hero windows have not shown yet. An answer notes its own before it changes the hero, and the
// panel that plays the effect clears it. Each panel has its own, so that a late answer never plays another panel's
// effect.
struct HeroSuccesses {
    static constexpr int kAllSkills = -1;

    int quality = 0, star = 0;  // the hero who has gained one
    int skill = 0;              // the slot that has gained levels
    bool level = false, training = false;
    bool soul = false;  // strengthens all heroes, who are not reloaded yet
    std::optional<EEquipType> wornSlot;
};
inline Member<HeroSuccesses> kHeroSuccesses;

}  // namespace kx
