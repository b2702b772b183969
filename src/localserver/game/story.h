#pragma once
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "localserver/serve.h"
#include "localserver/world/holdings.h"

namespace kx {

inline const Award kStoryCost{EResourceType::Money, static_cast<int>(EMoneyType::Tili), kStoryStamina};

void passLevel(ForceInfo&, const ForceLevel&, int stars);

// Updates the three boxes of a chapter. Each unlocks when `value` reaches its threshold, and can be claimed once.
void earnBoxes(std::vector<ForceBox>&, int value, const std::array<int, 3>& needs);
void takeBox(std::vector<ForceBox>&, int index);

// Finds the list's entry with this key, and adds one if there is none.
template<class Entry> Entry& entry(std::vector<Entry>& list, int Entry::* key, int value) {
    auto found = std::ranges::find(list, value, key);
    if (found != list.end()) return *found;
    Entry& added = list.emplace_back();
    added.*key = value;
    return added;
}

}  // namespace kx
