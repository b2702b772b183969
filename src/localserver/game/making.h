#pragma once
#include "gamecore/combat/records.h"
#include "gamecore/player/heroes.h"
#include "gamecore/tables/line_up.h"
#include "gamecore/tables/resources.h"

namespace kx {

// What a man of this level fights with; all but his speed.
std::vector<AttrBonus> attributes(const Hero&, int level, double strength = 1);
HeldHero recruit(const Hero&);   // as he joins the player
BattleTeam team(const LineUp&);  // as the player meets it
HeldEquip forge(const Equip&);   // new

std::int64_t fightValue(const BattleTeam&);  // partners do not count

}  // namespace kx
