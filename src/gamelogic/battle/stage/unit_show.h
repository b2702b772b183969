#pragma once
#include "gamecore/combat/hero.h"
#include "gamelogic/battle/stage/combat_scene.h"

namespace kx {

// A fighter of a battle on the scene: his puppet and his bars, which follow what the rules say of him.
class UnitShow {
public:
    UnitShow(const kxHero&, kxCombatScene&);  // out of sight, until he runs in
    void update(kxCombatScene&);

    const kxHero& hero() const { return *m_hero; }
    bool shows(const kxHero& hero) const { return m_hero == &hero; }
    bool isGone() const { return m_alive.expired(); }  // with his battle; then there is no hero to ask for
    Puppet& puppet() const { return *m_puppet; }
    std::string_view idleClip() const;

private:
    void showBuffs();

    const kxHero* m_hero;
    std::weak_ptr<const kxHero> m_alive;
    Ref<Puppet> m_puppet;
    Ref<HeadBars> m_bars;
    std::uint64_t m_signs = 0;  // of his buffs, as they were last drawn
};

}  // namespace kx
