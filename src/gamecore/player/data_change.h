#pragma once
#include "gamecore/award.h"
#include "platform/json.h"

#include <map>

namespace kx {

// Whether an answer's awards pop up, whether duplicate heroes among them do, and how many seconds the toast waits, so
// that an animation can finish.
struct AwardRule {
    AwardRule(bool show = true, bool duplicates = true, double delay = 0)
        : show(show), duplicates(duplicates), delay(delay) {}
    bool show, duplicates;
    double delay;
};

// How much the player has of each thing that can be an award. Stamina is left out, as it regenerates.
using HeldAmounts = std::map<std::pair<EResourceType, int>, std::int64_t>;
HeldAmounts heldAmounts();

// Applies the `DataChange` of an answer, and shows the answer's `AwardList`. Only a new snapshot changes the player's
// holdings in another way.
class kxDataChange {
public:
    // Does nothing for an answer without `DataChange`, and then shows no awards either.
    void update(JsonView answer, AwardRule = {}) const;
    // For awards that are shown after an animation: call newHeroes() before the holdings change, and showAwards()
    // later.
    std::vector<int> newHeroes(JsonView answer) const;
    void showAwards(JsonView answer, std::vector<int> newHeroes, AwardRule = {}) const;
    // Shows what the player has gained since, as the awards of the lost answers that brought it.
    void showGained(const HeldAmounts& before) const;
};
inline constexpr kxDataChange kDataChange;

}  // namespace kx
