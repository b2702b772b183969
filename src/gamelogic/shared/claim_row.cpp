/*
 * Fills a row with its text and awards, and its bar with the progress made; the claim button is
 * refreshed by the row's owner.
 */
#include "gamelogic/shared/claim_row.h"

#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/progress.h"

#include <cmath>

namespace kx {

void ClaimRow::refresh(const std::string& text, std::span<const Award> awards) {
    get<Label>("text").setText(text);
    fillAwards(get("awards"), awards, {.name = false});
}

void ClaimRow::setProgress(std::int64_t reach, std::int64_t target, double cap) {
    get<Label>("progress").setText(str(reach, '/', target));
    // Rounded up, so that a small start shows: 0.3 percent becomes 1.
    get<Bar>("bar").setPercent(std::ceil(percentOf(static_cast<double>(reach), static_cast<double>(target), cap)));
}

}  // namespace kx
