#pragma once
#include "gamecore/player/formation.h"

// Where heroes stand when the game places them.
namespace kx {

struct Zhanwei;

// The first five of these heroes in the cells of a battle position, the sturdiest types in front. Cell 1 comes first;
// null is an empty one.
std::array<const HeroBaseInfo*, kFormationCells> placeByType(std::span<const HeroBaseInfo>, const Zhanwei&);
// The same for those of the campaign's heroes and helpers who are still alive, by their own ids.
std::array<std::int64_t, kFormationCells> placedForCampaign(const Zhanwei&);

// The player's five strongest heroes placed like that, and the next ones as partners.
kxFormationHandler::Slots autoLayout(const Zhanwei&);

}  // namespace kx
