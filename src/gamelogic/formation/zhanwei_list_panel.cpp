/*
 * Drives the list of battle positions: picking one shows its details, and a separate button
 * applies it. The host calls refresh() or refreshCampaign(), which sets m_campaign and marks the
 * position in use. A tap on an entry goes to onIcon(), which remembers the record in m_currRecord,
 * and onTouch() then sends it either for the campaign or for the normal formation, depending on
 * the refresh called last.
 */
#include "gamelogic/formation/zhanwei_list_panel.h"

#include "gamecore/player/campaign.h"
#include "gamecore/player/formation.h"
#include "gamecore/tables/formations.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/formation/placing.h"
#include "network/msg_campaign.h"
#include "platform/sprite.h"
#include "platform/ui/button.h"
#include "platform/ui/fingers.h"

namespace kx {
namespace {

// The rate is a fraction: 0.25 is shown as 25 with a percent sign.
std::string bonus(EAttrType type, double rate) { return str(getItemPropStr(type), '+', rate * 100, '%'); }

// Moves the fighters to the position's cells in their present order, and the partners to the first partner slots.
kxFormationHandler::Slots layoutFor(const Zhanwei& position) {
    // Slots that nobody is assigned to stay 0. Cells are numbered from 1 and slots from 0, so a
    // position that begins with cell 2 puts the first hero into slot 1. If there are more heroes
    // than cells, the rest are left out.
    kxFormationHandler::Slots slots{};
    std::vector<int> heroes = kFormation.getWorkingHeroId();
    for (std::size_t i = 0; i < std::min(heroes.size(), position.position.size()); ++i)
        slots.at(static_cast<std::size_t>(position.position[i]) - 1) = heroes[i];
    // The partner slots follow directly after the kFormationCells slots of the fighters.
    std::ranges::copy(kFormation.getPartnerHeroId(), slots.begin() + kFormationCells);
    return slots;
}

}  // namespace

kxZhanweiListPanel::kxZhanweiListPanel(Node& root) : m_root(root) {
    for (const Zhanwei& row : kxZhanweiCsvTable) {
        auto& entry = get<Button>(m_list, str("btnIcon", row.id));
        setPicture(get<Sprite>(entry, "spriteIcon"), row.icon);
        get<Label>(entry, "lbName").setText(row.name);
        entry.onTap([this, &row] { onIcon(row); });
    }
    get<Button>(m_root, "btnCurrIcon").onTap([this] { onCurrIcon(); });
    get<Button>(m_root, "btnTouch").onTap([this] { onTouch(); });
    // The unfolded list takes every touch that its buttons do not. A touch outside the list folds it.
    kx::onTouch(m_list, [this](TouchPhase phase, const Touch& touch) {
        // While the list is folded or hidden along with a parent, touches are not taken and can
        // reach what lies beneath.
        if (phase != TouchPhase::Began || !m_list.allVisible()) return false;
        // The details count as part of the list only while they are visible; otherwise their
        // hidden area would keep the list open.
        m_list.setVisible(m_list.holds(touch.at) || (m_detail.visible() && m_detail.holds(touch.at)));
        return true;
    });
}

void kxZhanweiListPanel::refresh() {
    m_campaign = false;
    auto layout = gameData<BattleLayout>();
    redraw(layout ? layout->ZhanweiId : 0);
}

void kxZhanweiListPanel::refreshCampaign() {
    m_campaign = true;
    redraw(kCampaignHandler.getZhanweiId());
}

// Closes the details but leaves m_currRecord, so the last pick stays selected and can still be
// applied. If no row matches inUse, as with the 0 that refresh() passes without a layout, the
// button keeps its former icon and name.
void kxZhanweiListPanel::redraw(int inUse) {
    m_detail.setVisible(false);
    for (const Zhanwei& row : kxZhanweiCsvTable) {
        auto& entry = get<Button>(m_list, str("btnIcon", row.id));
        entry.setSelected(&row == m_currRecord);
        get(entry, "nodeUse").setVisible(row.id == inUse);
        if (row.id != inUse) continue;
        setPicture(get<Sprite>(m_root, "currIcon"), row.icon);
        get<Label>(m_root, "lbCurrIcon").setText(row.name);
    }
}

void kxZhanweiListPanel::onCurrIcon() { m_list.setVisible(!m_list.visible()); }

// Changes only the display and the pick. The mark of the position in use stays put until the host
// redraws the panel.
void kxZhanweiListPanel::onIcon(const Zhanwei& chosen) {
    m_currRecord = &chosen;
    for (const Zhanwei& row : kxZhanweiCsvTable)
        get<Button>(m_list, str("btnIcon", row.id)).setSelected(row.id == chosen.id);
    setPicture(get<Sprite>(m_detail, "spriteItem"), chosen.icon);
    get<Label>(m_detail, "lbNameDetail").setText(chosen.name);
    get<Label>(m_detail, "lbAttr1").setText(bonus(chosen.attrType1, chosen.attrRate1));
    get<Label>(m_detail, "lbAttr2").setText(bonus(chosen.attrType2, chosen.attrRate2));
    m_detail.setVisible(true);
}

// Does nothing until an entry has been tapped, since there is no default pick.
void kxZhanweiListPanel::onTouch() {
    if (!m_currRecord) return;
    const Zhanwei& chosen = *m_currRecord;
    if (m_campaign) send(GS_Campaign_SetLayout_Req{.ZhanweiId = chosen.id, .Layout = placedForCampaign(chosen)});
    else kFormation.request(chosen.id, layoutFor(chosen));
}

}  // namespace kx
