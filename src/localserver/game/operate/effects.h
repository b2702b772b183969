#pragma once
#include "gamecore/award.h"

// What the running plans change in other features.
namespace kx {

// What one win in the story, an elite level or a trial (TrialRoundKill stands for all of them) gives. The tokens, words
// and tickets of the running plans may drop with it, and all but the player's experience may be doubled.
std::vector<Award> withEventDrops(EFuncType mode, std::vector<Award> drops);

// Plans begin and end when the day turns, as does the stock of every shop: a price holds as long as its goods do.
int discounted(EShopType, int price);

}  // namespace kx
