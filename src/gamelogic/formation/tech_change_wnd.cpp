/*
 * Lets the player browse the formations on a carousel and put one into use. The card in front
 * decides everything: rolling, resting and update events all lead to refreCurItem(), which redraws
 * the texts and buttons for it, and a click or the button acts on that same formation. Choosing
 * only sends a request, and the display changes once the stored layout does.
 */
#include "gamelogic/formation/tech_change_wnd.h"

#include "gamebase/fill_text.h"
#include "gamecore/event.h"
#include "gamecore/player/formation.h"
#include "gamecore/tables/formations.h"
#include "gamelogic/formation/openers.h"
#include "gamelogic/formation/tech_change_item.h"
#include "gamelogic/formation/tech_parts.h"
#include "network/msg_fight.h"
#include "platform/ui/button.h"
#include "platform/ui/circle_view.h"

namespace kx {

kxTechChangeWnd::kxTechChangeWnd() {
    std::vector<Ref<Node>> cards;
    for (const Formation& row : kxFormationCsvTable) {
        // Both lists grow together, so a card's index on the carousel is also its formation's
        // index here. The pointers refer to rows of the table.
        m_formations.push_back(&row);
        cards.push_back(make<kxTechChangeItem>(row.id));
    }
    Node& area = get("carousel");
    m_carousel = &area.emplace<kxCircleScrollView>(std::move(cards), area.size());
    m_carousel->onRolling = m_carousel->onRest = [this] { refreCurItem(); };
    m_carousel->onClick = [this] { touchOnItem(); };
    get<Button>("btnLeft").onTap([this] { turn(-1); });
    get<Button>("btnRight").onTap([this] { turn(1); });
    get<Button>("btnSure").onTap([this] { onSure(); });
    registerEvent(*this, Event_Update_Formation, [this] { refreCurItem(); });
}

void kxTechChangeWnd::refreCurItem() {
    if (const Formation* formation = inFront()) refreshGodEquip(*formation);
}

void kxTechChangeWnd::onShow() {
    // Opens on the formation in use. If none matches, the carousel stays where it is.
    auto inUse = std::ranges::find(m_formations, formationInUse(), &Formation::id);
    if (inUse != m_formations.end()) m_carousel->jumpTo(static_cast<int>(inUse - m_formations.begin()));
}

// Null when the table has no rows, which each caller checks.
const Formation* kxTechChangeWnd::inFront() const {
    return m_formations.empty() ? nullptr : m_formations[static_cast<std::size_t>(m_carousel->centre())];
}

void kxTechChangeWnd::refreshGodEquip(const Formation& formation) {
    get<Label>("name").setText(formation.name);
    get<Label>("descShort").setText(formation.descShort);
    get<Label>("desc").setText(formation.desc);

    // Exactly one of the three marks is visible: the rank needed, the button, or the sign that it
    // is in use.
    bool activated = kFormation.isTechOpen(formation.id), inUse = formation.id == formationInUse();
    get<Label>("obtain").setText(fillText("爵位达到%s获得", peerageNeeded(formation)));
    get("obtain").setVisible(!activated);
    get("btnSure").setVisible(activated && !inUse);
    get("inUse").setVisible(activated && inUse);
}

void kxTechChangeWnd::turn(int by) {
    auto count = static_cast<int>(m_formations.size());
    // Adding the count keeps the number from going negative. With five cards, -1 from card 0 gives
    // 4, and 1 from card 4 gives 0.
    if (count) m_carousel->setCentre((m_carousel->centre() + by + count) % count);
}
void kxTechChangeWnd::touchOnItem() {
    if (const Formation* formation = inFront()) showTechDetailWnd(*formation);
}
void kxTechChangeWnd::onSure() {
    if (const Formation* formation = inFront()) use(formation->id);
}

// The qualifier selects the free function; without it this method would call itself forever.
int kxTechChangeWnd::formationInUse() const { return kx::formationInUse(); }

void kxTechChangeWnd::use(int formationId) { send(GS_Formation_SetFormation_Req{.FormationId = formationId}); }

void showTechChangeWnd() { open<kxTechChangeWnd>().refreCurItem(); }

}  // namespace kx
