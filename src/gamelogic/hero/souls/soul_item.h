#pragma once
#include "gamelogic/hero/hero_parts.h"

namespace kx {

struct HeroSoul;

// A hero's place in the soul hall: grey until his soul is activated, then with its level.
class kxHeroSoulItem : public HeroTile {
public:
    kxHeroSoulItem() : HeroTile("layout/hero/tb_heroSoul") {}
    void refresh(const HeroSoul&);
    void refreshItem(int heroId);  // only the picture and the name, for a scroll
};

}  // namespace kx
