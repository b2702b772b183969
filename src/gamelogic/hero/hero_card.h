#pragma once
#include "gamelogic/hero/hero_parts.h"

namespace kx {

// A hero's card in the roster, tagged with his id. Its bar shows the fragments held for the next star step, or for
// composing the hero.
class kxHeroCard : public HeroTile {
public:
    kxHeroCard() : HeroTile("layout/hero/tb_herocard") {}
    void refresh(const HeldHero&);
    void refreshFrag(const HeldCount&);

private:
    void showFragments(std::int64_t held, int need);
};

// Opens the hero window for an owned hero; else the compose window or, short of fragments, the where-to-get window.
void openHero(int heroId);

}  // namespace kx
