#pragma once
#include "gamecore/combat/hero.h"
#include "platform/draw/label.h"
#include "platform/sprite.h"

namespace kx {

struct CounterLook;

// The skill counter that some heroes show above their cards: a row of up to five pips, or one pip with a number. New
// pips flash.
class HeroCounter {
public:
    explicit HeroCounter(Node& row);
    void refreshEnergy(const kxHero&);  // binds another hero
    void updateEnergy(const Gauge&);

private:
    void draw(const Gauge&);

    Node& m_row;
    std::vector<Sprite*> m_pips, m_halos;
    Label& m_count;
    const CounterLook* m_look = nullptr;  // null: nothing is shown
    Gauge m_last;
};

}  // namespace kx
