#pragma once
#include "gamecore/tables/bar.h"

// Recruitment draws, which use the odds that the recruitment window shows.
namespace kx {

class Role;

inline constexpr int kNoHero = 0;

// Rolls the rarity of the hero that a draw gives, or kNoHero. Rarities below `lowest` are excluded.
int rollRarity(EBarTab, int lowest = kNoHero);
// Picks a hero of this rarity, or another award of the pool. If a country is given, heroes and fragments are of it.
Award pickFrom(const BarPoolTable&, int rarity, const Role&, ECountryType = {});
// Reports the draws as a deed, and announces any hero of the highest rarity to all players.
void reportDraws(Role&, const std::vector<Award>&, EBarType);

}  // namespace kx
