#pragma once
#include "gamecore/award.h"

// What the running plans change in other features.
namespace kx {

// Applies the running plans to the drops of one win in the story, an elite level or a trial (TrialRoundKill stands for
// every trial). Tokens, words and tickets may be added, and everything but player experience may be doubled.
std::vector<Award> withEventDrops(EFuncType mode, std::vector<Award> drops);

// The price after the running discounts. Plans and shop stock both renew when the day turns, so it never goes stale.
int discounted(EShopType, int price);

}  // namespace kx
