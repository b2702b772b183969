#pragma once
#include "gamecore/award.h"
#include "gamelogic/shared/claim.h"

#include <span>

namespace kx {

// A row of an event's list: a goal, its progress, its awards and the state of its claim. Its layout has
// "text", "awards" and "claim", and may have "bar" with "progress".
class ClaimRow : public Panel {
public:
    explicit ClaimRow(std::string_view layout = "layout/shared/tb_claim") : Panel(layout) {}

    void refresh(const std::string& text, std::span<const Award> awards);
    void setProgress(std::int64_t reach, std::int64_t target, double cap = 100);  // `cap` is the bar's, in percent

    ClaimButton& claim = get<ClaimButton>("claim");
};

}  // namespace kx
