#pragma once
#include "gamecore/player/formation.h"

// Automatic placement of heroes in a battle position.
namespace kx {

struct Zhanwei;

// Places the first five heroes in the position's cells, from front to rear by type: vitality, strength, intelligence.
// Index 0 is cell 1; null is an empty cell.
std::array<const HeroBaseInfo*, kFormationCells> placeByType(std::span<const HeroBaseInfo>, const Zhanwei&);
// Places the campaign's living heroes and helpers in the same way, and returns their instance ids.
std::array<std::int64_t, kFormationCells> placedForCampaign(const Zhanwei&);

// Places the player's five strongest heroes in the same way, and the next ones in the unlocked partner slots.
kxFormationHandler::Slots autoLayout(const Zhanwei&);

}  // namespace kx
