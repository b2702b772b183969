#pragma once
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "localserver/serve.h"
#include "localserver/world/holdings.h"

namespace kx {

inline const Award kStoryCost{EResourceType::Money, static_cast<int>(EMoneyType::Tili), kStoryStamina};

void passLevel(ForceInfo&, const ForceLevel&, int stars);
bool isPassed(const ForceInfo&, int chapter);

// The three boxes of a chapter: they open when `value` reaches their needs, and each is taken once.
void earnBoxes(std::vector<ForceBox>&, int value, const std::array<int, 3>& needs);
void takeBox(std::vector<ForceBox>&, int index);

// The entry of a list with this key; a new one if there is none.
template<class Entry> Entry& entry(std::vector<Entry>& list, int Entry::*key, int value) {
    auto found = std::ranges::find(list, value, key);
    if (found != list.end()) return *found;
    Entry& added = list.emplace_back();
    added.*key = value;
    return added;
}

}  // namespace kx
