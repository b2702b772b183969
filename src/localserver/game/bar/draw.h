#pragma once
#include "gamecore/tables/bar.h"

// How recruitment draws: by the odds that its window shows.
namespace kx {

class Role;

inline constexpr int kNoHero = 0;

// The rarity of the hero that a draw brings, or kNoHero. With `lowest`, the odds of what lies below it are left out.
int rollRarity(EBarTab, int lowest = kNoHero);
// A hero of this rarity, or one of the pool's other things. A country limits heroes and fragments to its own.
Award pickFrom(const BarPoolTable&, int rarity, const Role&, ECountryType = {});
// Counts the draws, and tells everybody of the heroes of the highest rarity among them.
void reportDraws(Role&, const std::vector<Award>&, EBarType);

}  // namespace kx
