#pragma once
#include "gamecore/combat/hero.h"
#include "platform/draw/label.h"
#include "platform/sprite.h"

namespace kx {

struct CounterLook;

// What some heroes gather for their skills, above their cards: a pip for each of up to five, else one with their
// number. Pips that are new flash.
class HeroCounter {
public:
    explicit HeroCounter(Node& row);
    void refreshEnergy(const kxHero&);  // another hero
    void updateEnergy(const Gauge&);

private:
    void draw(const Gauge&);

    Node& m_row;
    std::vector<Sprite*> m_pips, m_halos;
    Label& m_count;
    const CounterLook* m_look = nullptr;  // none: he has no counter
    Gauge m_last;
};

}  // namespace kx
