#pragma once
#include "gamelogic/hero/hero_parts.h"

namespace kx {

struct HeroSoul;

// A hero's tile in the soul hall. It is grey until the soul is activated, and then shows the soul's level.
class kxHeroSoulItem : public HeroTile {
public:
    kxHeroSoulItem() : HeroTile("layout/hero/tb_heroSoul") {}
    void refresh(const HeroSoul&);
    void refreshItem(int heroId);  // only the picture and the name, for a scroll
};

}  // namespace kx
