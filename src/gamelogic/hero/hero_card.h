#pragma once
#include "gamelogic/hero/hero_parts.h"

namespace kx {

// A hero in the roster, with his fragments: towards the next star step of an owned one, towards composing another.
class kxHeroCard : public HeroTile {
public:
    kxHeroCard();
    void refresh(const HeldHero&);
    void refreshFrag(const HeldCount&);

private:
    void showFragments(std::int64_t held, int need);

    int m_heroId = 0;
};

// What a tap on a hero leads to: his window, or composing him, or where his fragments can be got.
void followHero(int heroId);

}  // namespace kx
