#pragma once
#include "platform/json.h"

#include <vector>

namespace kx {

// What the answers' steps ask of the player model: to change the holdings by an answer's `DataChange` and to
// show its `AwardList`. The model puts itself in at its start.
class DataChangeHandler {
public:
    virtual ~DataChangeHandler() = default;
    // Nothing without `DataChange`, not even awards.
    virtual void update(JsonView answer, bool showAwards = true) = 0;
    // The two halves of it for an answer whose animation still runs: which of the awarded heroes are new must
    // be asked before the holdings change.
    virtual std::vector<int> newHeroes(JsonView answer) = 0;
    virtual void showAwards(JsonView answer, const std::vector<int>& newHeroes) = 0;
};
inline DataChangeHandler* kDataChange = nullptr;

}  // namespace kx
