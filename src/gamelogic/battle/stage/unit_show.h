#pragma once
#include "gamecore/combat/hero.h"
#include "gamelogic/battle/stage/combat_scene.h"

namespace kx {

// Shows one unit of a battle: it keeps a puppet and its bars in step with the unit's state.
class UnitShow {
public:
    UnitShow(const kxHero&, kxCombatScene&);  // starts off screen, until the unit runs in
    void update(kxCombatScene&);
    void makeRoom(std::span<const UnitShow> all, double dt);  // for one who has come to strike next to it

    const kxHero& hero() const { return *m_hero; }
    bool shows(const kxHero& hero) const { return m_hero == &hero; }
    bool isGone() const { return m_alive.expired(); }  // its battle was destroyed; hero() is then invalid
    Puppet& puppet() const { return *m_puppet; }
    std::string_view idleClip() const;

private:
    void showBuffs();
    bool isPassed(const kxHero& target) const;  // by one who strikes that unit
    bool isAtHome() const { return m_hero->position() == m_hero->getFixPosition(); }

    const kxHero* m_hero;
    std::weak_ptr<const kxHero> m_alive;
    Ref<Puppet> m_puppet;
    Ref<HeadBars> m_bars;
    double m_aside = 0;         // how far it has moved to make room
    std::uint64_t m_signs = 0;  // a hash of the buffs whose icons are shown
};

}  // namespace kx
