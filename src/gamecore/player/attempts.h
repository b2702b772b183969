#pragma once
#include <algorithm>
#include <span>

// Many modes allow a number of fights a day and sell more. Their records all have `DailyCount` (the day's total,
// purchases included), `CombatCount` (used) and `BuyCombat` (bought).
namespace kx {

template<class Record> int attemptsLeft(const Record& today) { return today.DailyCount - today.CombatCount; }

// The attempts that a mode sells today. Each mode's record makes one, `more`; the window, its button and the local
// server all go by it.
struct AttemptOffer {
    int bought = 0, most = 0;

    int left() const { return std::max(most - bought, 0); }
};

// The price of the day's next purchase. The last price of the list applies to all further ones.
inline int priceOfNext(std::span<const int> prices, int bought) {
    if (prices.empty()) return 0;
    return prices[std::min(static_cast<std::size_t>(std::max(bought, 0)), prices.size() - 1)];
}

}  // namespace kx
