#pragma once
#include "gamelogic/shared/item.h"

#include <span>

namespace kx {

void setEnough(Label&, bool enough);  // green, or red when it is short

// One thing that something costs, <cost name="cost1"/> in a layout: held over needed. A tap opens where to get it.
class CostCell : public Panel {
public:
    CostCell();
    void refresh(const Award& cost, bool needOnly = false);  // without what is held: gold, equipment souls

private:
    kxItem& m_item = get<kxItem>("item");
    Label &m_held = get<Label>("held"), &m_need = get<Label>("need");
};
// Fills "cost1", "cost2" and so on of a row of the layout, which closes up around them.
void refreshCosts(Node& row, std::span<const Award> costs);

// The part of a window in which something grows by a step: what it is now and then, what that costs, and the button or
// the reason there is none. The layout has "gains" (a list of "layout/shared/gain"), "costs", "upgrade" and "reason".
class UpgradePane {
public:
    UpgradePane(Node& controls, std::function<void()> upgrade);
    UpgradePane(const UpgradePane&) = delete;

    struct Gain {
        std::string name, now, next;
    };
    // Without a next step there is only the reason.
    void refresh(std::span<const Gain> gains, std::span<const Award> costs, const std::string& reason = {});

    // The answer says that it worked: the next refresh of a pane that is seen plays it, once. A window that shows the
    // result comes after its effect, whatever is refreshed meanwhile.
    void succeeded() { m_success = true; }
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
