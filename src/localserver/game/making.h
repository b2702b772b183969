#pragma once
#include "gamecore/combat/records.h"
#include "gamecore/player/heroes.h"
#include "gamecore/tables/line_up.h"
#include "gamecore/tables/resources.h"
#include "localserver/world/hooks.h"

namespace kx {

inline constexpr int kFirstPortrait = 1;  // every player has it; the others are those of heroes

// The attributes of a unit of this level, except its speed.
std::vector<AttrBonus> attributes(const Hero&, int level, double strength = 1);
// The attributes of a player's hero, speed included, from the points that growth and training have brought him.
std::vector<AttrBonus> heroAttributes(const Hero&, kxHeroHandler::Growth gained);
HeldHero recruit(const Hero&);   // a newly recruited hero
BattleTeam team(const LineUp&);  // as the player meets it
HeldEquip forge(const Equip&);   // new

std::int64_t fightValue(const std::vector<AttrBonus>&);
std::int64_t fightValue(const BattleTeam&);  // partners do not count

// ---- What makes a role strong. Whatever changes it calls Holdings::strengthChanged. ----

using Bonuses = std::vector<AttrBonus>;
Bonuses summed(const Bonuses&);  // flat amounts first, then the shares of that sum

// A feature adds to the attributes of a hero, which his panels show.
using HeroBonusHook = Hook<struct HeroBonus, const Role&, const HeldHero&, Bonuses&>;
#define HERO_BONUS(feature)                                                                                   \
    KX_HOOK(HeroBonusHook, feature, [[maybe_unused]] const Role& role, [[maybe_unused]] const HeldHero& hero, \
            Bonuses& bonuses)

// What the hero would have with the level, equipment and so on that `hero` states.
struct HeroStrength {
    Bonuses attributes;
    std::int64_t fightValue = 0;
};
HeroStrength strengthOf(const Role&, const HeldHero& hero);

// Recomputes the attributes and fight values of the role and its heroes. Returns the heroes that have changed.
std::vector<int> assessRole(Role&);

}  // namespace kx
