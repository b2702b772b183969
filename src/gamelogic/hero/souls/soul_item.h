#pragma once
#include "gamelogic/hero/hero_parts.h"

namespace kx {

struct HeroSoul;

// A hero's tile in the soul hall. It is grey until the soul is activated, and then shows the soul's level.
class kxHeroSoulItem : public HeroTile {
public:
    kxHeroSoulItem();
    void refresh(const HeroSoul&);
    void refreshItem(int heroId);  // only the picture and the name, for a scroll

private:
    const HeroSoul* m_place = nullptr;  // null in a scroll
};

}  // namespace kx
