/*
 * Merges an award into a list by type and id; a count below 1 leaves the list as it is.
 */
#include "gamecore/award.h"

#include <algorithm>

namespace kx {

void addAward(std::vector<Award>& awards, const Award& more) {
    if (more.Count <= 0) return;
    auto same = std::ranges::find_if(
        awards, [&](const Award& award) { return award.Type == more.Type && award.Id == more.Id; });
    if (same == awards.end()) awards.push_back(more);
    else same->Count += more.Count;
}

}  // namespace kx
