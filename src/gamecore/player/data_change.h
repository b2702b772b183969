#pragma once
#include "platform/json.h"

#include <vector>

namespace kx {

// Whether an answer's awards pop up, whether duplicate heroes among them do, and how many seconds the toast waits, so
// that an animation can finish.
struct AwardRule {
    AwardRule(bool show = true, bool duplicates = true, double delay = 0)
        : show(show), duplicates(duplicates), delay(delay) {}
    bool show, duplicates;
    double delay;
};

// Applies the `DataChange` of an answer, the only way in which the player's holdings change after the login, and shows
// the answer's `AwardList`.
class kxDataChange {
public:
    // Does nothing for an answer without `DataChange`, and then shows no awards either.
    void update(JsonView answer, AwardRule = {}) const;
    // For awards that are shown after an animation: call newHeroes() before the holdings change, and showAwards()
    // later.
    std::vector<int> newHeroes(JsonView answer) const;
    void showAwards(JsonView answer, std::vector<int> newHeroes, AwardRule = {}) const;
};
inline constexpr kxDataChange kDataChange;

}  // namespace kx
