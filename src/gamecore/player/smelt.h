#pragma once
#include "gamecore/player/holdings.h"

// Smithy rules that the windows and the local server share.

namespace kx {

inline constexpr int MAX_MAT_NUM_GEM = 5, MAX_MAT_NUM_HERO = 5;
inline constexpr int kResetStone = 4060401;  // an item
inline constexpr int kLowestResetLevel = 10;
inline constexpr int kTransferDiamonds = 100;

std::int64_t soulOfFragments(const HeldCount& heroFragments);           // 0 for a hero that the tables do not know
std::vector<HeldCount> heroFragmentsOf(std::span<const int> rarities);  // those held, the smallest stacks first

// Five gems of the lowest level of which five are held, one entry per gem; empty when there is no such level.
std::vector<kxItemHandler::Held> fiveLowestGems();

}  // namespace kx
