/*
 * Computes how full a bar is and keeps a row of chests in step with it. The constructor places the
 * chests, and `refresh` then sets the bar and asks the caller for the state of each chest that has
 * a threshold. Placing and filling follow the same `Spread`, so the bar reaches a chest just when
 * its threshold is met. This needs thresholds in ascending order.
 */
#include "gamelogic/shared/progress.h"

#include "gamelogic/shared/item.h"
#include "gamelogic/shared/ui_effect.h"
#include "platform/draw/label.h"
#include "platform/draw/pictures.h"

namespace kx {

double percentOf(double value, double most, double cap) {
    // Negative values count as 0. A `most` of 0 or less would make the division meaningless, so it
    // counts as full.
    return most > 0 ? std::clamp(value / most * 100, 0.0, cap) : cap;
}

double ChestBar::percent(double value, const std::vector<int>& thresholds, Spread spread, double cap) {
    if (thresholds.empty()) return cap;
    if (spread == Spread::Linear) return percentOf(value, thresholds.back(), cap);
    // Each threshold gets an equal share of the bar, filled linearly from the one before. With
    // thresholds 10, 30 and 100, a value of 20 fills the first third and half of the second: 33.3
    // + 33.3 * 10 / 20 = 50 percent.
    double share = 100.0 / static_cast<double>(thresholds.size()), percent = 0, before = 0;
    for (int threshold : thresholds) {
        if (value < threshold)
            return std::min(percent + share * percentOf(value - before, threshold - before) / 100, cap);
        percent += share;
        before = threshold;
    }
    return cap;
}

ChestBar::ChestBar(Node& controls, std::vector<int> thresholds, Spread spread, double cap)
    : m_bar(get<Bar>(controls, "bar")), m_chests(getAll(controls, "chest")), m_thresholds(std::move(thresholds)),
      m_spread(spread), m_cap(cap) {
    for (std::size_t i = 0; i < m_chests.size(); ++i) {
        // Chests that the layout has beyond the thresholds are hidden and get no handler.
        m_chests[i]->setVisible(i < m_thresholds.size());
        if (i >= m_thresholds.size()) continue;
        // Three even chests sit at 1/3, 2/3 and the end of the bar. Adding 1.0 also keeps the
        // division from being one of integers.
        double part = m_spread == Spread::Even ? (i + 1.0) / m_thresholds.size()
                                               : percentOf(m_thresholds[i], m_thresholds.back()) / 100;
        Rect bar = m_bar.box();
        m_chests[i]->setPosition({bar.x + bar.width * part, m_chests[i]->position().y});
        get<Label>(*m_chests[i], "value").setText(str(m_thresholds[i]));
        get<Button>(*m_chests[i], "box").onTap([this, i] {
            // `onChest` is looked up at the tap, so it can be set after construction.
            if (onChest) onChest(static_cast<int>(i));
        });
    }
}

void ChestBar::showAward(int i, const Award& award, bool light) {
    if (i < 0 || i >= std::ssize(m_chests)) return;
    get<kxItem>(*m_chests[static_cast<std::size_t>(i)], "award").refreshAward(award, {.name = false, .light = light});
}

void ChestBar::refresh(double value, const std::function<Claim(int)>& claim) {
    m_bar.setPercent(percent(value, m_thresholds, m_spread, m_cap));
    for (std::size_t i = 0; i < std::min(m_chests.size(), m_thresholds.size()); ++i) {
        Claim state = claim(static_cast<int>(i));
        auto& box = get<Button>(*m_chests[i], "box");
        bool claimed = state == Claim::Claimed;
        // A control "award" marks the kind that shows its award: it greys out, and its button
        // appears only while it can be claimed. The other kind swaps the picture of the chest
        // instead.
        if (Node* award = m_chests[i]->find("award")) {
            award->setGrey(claimed);
            get(*m_chests[i], "taken").setVisible(claimed);
            box.setVisible(state == Claim::Claimable);
        } else {
            // Of five chests the first two are wood, the next two red and the last gold.
            const char* kind = i + 1 == m_thresholds.size() ? "gold" : i < m_thresholds.size() / 2 ? "wood" : "red";
            box.setPicture(ButtonState::Normal, picture(str("icons/chest_", kind, claimed ? "_open" : "")));
        }
        setDot(box, state == Claim::Claimable);
        get(*m_chests[i], "glow").setVisible(state == Claim::Claimable);
    }
}

}  // namespace kx
