#pragma once
#include "platform/json.h"

#include <vector>

namespace kx {

// Whether an answer's awards pop up, and whether heroes among them that the player has already do.
struct AwardRule {
    AwardRule(bool show = true, bool duplicates = true) : show(show), duplicates(duplicates) {}
    bool show, duplicates;
};

// The one road by which the player's holdings change after the login: the `DataChange` of nearly every answer. Beside
// it stands an `AwardList`, what the player is shown of it.
class kxDataChange {
public:
    // Nothing without `DataChange`, not even awards.
    void update(JsonView answer, AwardRule = {}) const;
    // The two halves of it for an answer whose animation still runs: which of the awarded heroes are new must
    // be asked before the holdings change.
    std::vector<int> newHeroes(JsonView answer) const;
    void showAwards(JsonView answer, std::vector<int> newHeroes, bool duplicates = true) const;
};
inline constexpr kxDataChange kDataChange;

}  // namespace kx
