/*
 * Draws what something costs and, for upgrades, what it brings. A row's cells are found by name,
 * filled in order and arranged, with each cell comparing the price to what the player holds.
 * UpgradePane adds the list of gains, the button or the reason against it, and the celebration:
 * succeeded() only sets a flag, which a later refresh() turns into sound and effect.
 */
#include "gamelogic/shared/costs.h"

#include "gamebase/text_util.h"
#include "gamecore/audio.h"
#include "gamecore/player/holdings.h"
#include "gamelogic/shared/text_color.h"
#include "platform/rig/skeletons.h"
#include "platform/ui/layout.h"

namespace kx {

void setEnough(Label& label, bool enough) { setTextColor(label, enough ? "good" : "bad"); }

// ---- Costs ----

CostCell::CostCell() : Panel("layout/shared/cost") { setAnchor({0.5, 0.5}); }

void CostCell::refresh(const Award& cost, bool needOnly) {
    constexpr std::int64_t kRoom = 9'999'999;  // A higher amount held is shortened; the price never is.
    // Read at every refresh and not watched, so the cell has to be refreshed when the amount
    // changes.
    std::int64_t held = getResourceByType(cost.Type, cost.Id);
    m_item.refreshAward(cost, {.name = false, .number = false});
    m_item.setShowGetWay(cost);
    auto& price = get<Label>("price");
    price.setText(needOnly ? str(cost.Count) : "");
    m_held.setText(needOnly ? "" : held <= kRoom ? str(held) : kxUtil::formatMoney(held));
    m_need.setText(needOnly ? "" : str("/ ", cost.Count));
    // The colour goes to whichever label carries text in this mode. 9,999,999 held is written in
    // full, 10,000,000 goes through formatMoney().
    setEnough(needOnly ? price : m_held, held >= cost.Count);
}

static const bool kCostElement = registerElement("cost", [](const Element&) { return make<CostCell>(); });

static void fillCosts(Node& row, std::span<const Award> costs, bool moneyNeedOnly) {
    auto cells = getAll<CostCell>(row, "cost");
    for (std::size_t i = 0; i < cells.size(); ++i) {
        cells[i]->setVisible(i < costs.size());
        // Only currencies may lose the held amount; materials keep it in either mode.
        if (i < costs.size()) cells[i]->refresh(costs[i], moneyNeedOnly && costs[i].Type == EResourceType::Money);
    }
    // Comes last, after the visibility of the cells has been settled.
    arrange(row);
}

void refreshCosts(Node& row, std::span<const Award> costs) { fillCosts(row, costs, false); }

// ---- Upgrades ----

UpgradePane::UpgradePane(Node& controls, std::function<void()> upgrade)
    : m_controls(controls), m_gains(get(controls, "gains")), m_costs(get(controls, "costs")),
      m_subject(get(controls, "subject")), m_upgrade(get<Button>(controls, "upgrade")),
      m_reason(get<Label>(controls, "reason")) {
    m_upgrade.onTap(std::move(upgrade));
}

void UpgradePane::refresh(std::span<const Gain> gains, std::span<const Award> costs, const std::string& reason) {
    // If the pane is off stage or hidden, the flag stays set and the celebration waits for a
    // refresh that can be seen.
    if (m_success && m_controls.onStage() && m_controls.allVisible()) playSuccess();
    // Rows are added but never removed. After 5 gains, a refresh with 3 hides the last two rows
    // and keeps them for later.
    while (m_rows.size() < gains.size()) {
        m_rows.push_back(make<Panel>("layout/shared/gain"));
        m_gains.add(m_rows.back());
    }
    for (std::size_t i = 0; i < m_rows.size(); ++i) {
        m_rows[i]->setVisible(i < gains.size());
        if (i >= gains.size()) continue;
        m_rows[i]->get<Label>("name").setText(gains[i].name);
        m_rows[i]->get<Label>("now").setText(gains[i].now);
        m_rows[i]->get<Label>("next").setText(gains[i].next);
        m_rows[i]->get("up").setVisible(!gains[i].next.empty());
    }
    arrange(m_gains);
    fillCosts(m_costs, costs, !showsHeld);
    m_upgrade.setVisible(reason.empty());
    m_reason.setText(reason);
    // This node is optional in the layout, hence find() and the test for null.
    if (Node* ground = m_controls.find("highest")) ground->setVisible(!reason.empty());
}

void UpgradePane::playSuccess() {
    // Cleared first, so that a further refresh does not celebrate the same upgrade again.
    m_success = false;
    g_Audio.playSound(sound);
    if (Ref<Skeleton> shine = effect.empty() ? nullptr : createSkeleton(effect)) {
        shine->setPosition({m_subject.size().width / 2, m_subject.size().height / 2});
        m_subject.add(shine);
        shine->play("animation");
        // Captures a plain reference, because a Ref held by the node's own steps would make the
        // node keep itself alive. The steps run on the node, so it exists when they call.
        play(*shine, steps().wait(shine->clipLength("animation")).call([&shine = *shine] { shine.remove(); }));
    }
    if (showResult) alongside(m_subject, steps().wait(resultAfter).call(showResult));
}

}  // namespace kx
