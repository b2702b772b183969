#pragma once
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "localserver/holdings.h"

namespace kx {

inline const Award kStoryCost{EResourceType::Money, static_cast<int>(EMoneyType::Tili), kStoryStamina};

// The awards of a fight: what teaches the player may raise his level.
void giveAndTeach(Role&, Holdings&, const std::vector<Award>&);
void passLevel(ForceInfo&, const ForceLevel&, int stars);
bool isPassed(const ForceInfo&, int chapter);

}  // namespace kx
