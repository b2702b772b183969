#pragma once
#include "gamelogic/shared/item.h"

#include <span>

namespace kx {

void setEnough(Label&, bool enough);  // Colours it green if enough, else red.

// Shows one cost as held / needed, and opens the where-to-get window on a tap. In a layout: <cost name="cost1"/>.
class CostCell : public Panel {
public:
    CostCell();
    void refresh(const Award& cost, bool needOnly = false);  // `needOnly` leaves out the amount held.

private:
    kxItem& m_item = get<kxItem>("item");
    Label &m_held = get<Label>("held"), &m_need = get<Label>("need");
};
// Fills the cells "cost1", "cost2" and so on of a row, and hides the unused ones.
void refreshCosts(Node& row, std::span<const Award> costs);

// The part of a window that offers an upgrade: current and next values, costs, and the button or the reason why there
// is none. The layout has "gains" (a list of "layout/shared/gain"), "costs", "upgrade" and "reason".
class UpgradePane {
public:
    UpgradePane(Node& controls, std::function<void()> upgrade);
    UpgradePane(const UpgradePane&) = delete;

    struct Gain {
        std::string name, now, next;
    };
    // A non-empty `reason` replaces the button.
    void refresh(std::span<const Gain> gains, std::span<const Award> costs, const std::string& reason = {});

    // Notes a successful upgrade. The next refresh of the visible pane plays the sound and the effect once, and calls
    // `showResult` after `resultAfter` seconds.
    void succeeded() { m_success = true; }
    bool showsHeld = false;     // beside the costs in currencies, where no currency bar tells it
    std::string sound, effect;  // played at the middle of "subject"
    std::function<void()> showResult;
    static constexpr double resultAfter = 11 / 6.;

private:
    void playSuccess();

    Node &m_controls, &m_gains, &m_costs, &m_subject;
    Button& m_upgrade;
    Label& m_reason;
    std::vector<Ref<Panel>> m_rows;
    bool m_success = false;
};

}  // namespace kx
