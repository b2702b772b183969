/*
 * Runs the editor of the battle layout. The cells, the partner places and the hero list are
 * redrawn from the shared formation data by refresh(), which the update event, the drag and the
 * hero list all trigger. Changes go into that data and are saved, and the window itself keeps just
 * two things between redraws: the current battle position and whether the next redraw is
 * staggered.
 */
#include "gamelogic/formation/formation_wnd.h"

#include "gamecore/bubble.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/red_points.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/formations.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/city/entries.h"
#include "gamelogic/formation/openers.h"
#include "gamelogic/formation/placing.h"
#include "gamelogic/formation/tech_parts.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/draw/label.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

const Destination kEditor({"formation"}, [] { showFormationWnd(); });
const CityEntry kEntry("formation", {.due = [] { return kRedPointHandler.hasRedPoint(ERedPointType::Formation); }});

constexpr const char* kPartnerRoles[kPartnerSlots] = {"攻击位", "防御位", "生存位"};

std::vector<kxEmbattleLeftItem*> makeSlots(Node& wnd) {
    std::vector<kxEmbattleLeftItem*> slots;
    // Cells are numbered from 1 in the order of the places, so the first place becomes cell 1 and
    // sits at index 0.
    for (Node* place : getAll(wnd, "slot"))
        slots.push_back(&place->emplace<kxEmbattleLeftItem>(static_cast<int>(slots.size()) + 1));
    return slots;
}

}  // namespace

// The header declares m_slots before m_drag, so the cells exist when the drag helper receives
// them. Swapping the two members would hand it an empty list.
kxFormationWnd::kxFormationWnd()
    : m_slots(makeSlots(*this)), m_drag(get("layerAnimation"), m_slots, [this] { refresh(); }) {
    createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold});
    m_drag.onTap = [this](const kxEmbattleLeftItem& cell) { panelHeroList.toggle(cell.heroTemplateId()); };
    get<Button>("btnAutoFormation").onTap([this] { onAutoFormation(); });
    get<Button>("btnTech").onTap(showTechChangeWnd);
    get<Button>("btnBuffTip").onTap([] { showBuffListWnd(false); });
    for (int partner = 1; partner <= kPartnerSlots; ++partner)
        kx::get<Button>(get(str("partner", partner)), "btnLock").onTap([partner] {
            g_Bubble.bubbleInfo(
                str("玩家", kFormation.getParterTechOpenLevel(partner), "级开启援军", kPartnerRoles[partner - 1]));
        });
    registerEvent(*this, Event_Update_Formation, [this] { refresh(); });
    // A hero's tip leads to the hero window, where the hero can be upgraded while this window is covered.
    registerEvent(*this, Event_Update_BaseInfo, [this] {
        if (!isShow()) return;
        get<Label>("lbCombatPower").setText(str(g_Self.getFightValue()));
        panelHeroList.refresh();
    });
}

void kxFormationWnd::onShow() {
    formEmbattleWnd = autoFormation = false;
    panelHeroList.seat();
}

// An unchanged layout is sent too, because the answer carries the team's bonuses.
void kxFormationWnd::fetch() { kFormation.save(0, true); }

// Pending steps hold pointers to the cells and would refill them after the window closed, so they
// are stopped before each cell is freed.
void kxFormationWnd::onHide() {
    m_drag.cancel();
    for (kxEmbattleLeftItem* slot : m_slots) {
        stopSteps(*slot);
        slot->free();
    }
    // The flag is cleared before the line-up opens, so one request reopens it just once.
    if (std::exchange(formEmbattleWnd, false)) showEmbattleAndRefreshItems();
}

void kxFormationWnd::refresh() {
    if (!isShow()) return;
    auto layout = gameData<BattleLayout>();
    // Without a stored layout the position is 0, and the automatic layout then starts with
    // position 1.
    btnCount = layout ? layout->ZhanweiId : 0;
    panelHeroList.refresh();
    // The flag is used up here, so later redraws show the heroes at once until the next automatic
    // layout.
    refreshSlots(std::exchange(autoFormation, false));
    for (int partner = 1; partner <= kPartnerSlots; ++partner) refreshPartner(partner);
    get<Label>("lbCombatPower").setText(str(g_Self.getFightValue()));
    bindFormationInUse(*this);
    panelFormationListTip.refresh();
}

void kxFormationWnd::refreshSlots(bool staggered) {
    constexpr double kFirstDelay = 0.1, kInterval = 0.15;  // seconds
    double delay = kFirstDelay;
    for (kxEmbattleLeftItem* slot : m_slots) {
        // Steps left from an earlier staggered redraw would otherwise refill the cell in the
        // middle of this one.
        stopSteps(*slot);
        slot->refresh();
        if (!staggered || !slot->heroTemplateId()) continue;
        // The cell is refreshed first to learn whether it holds a hero, then emptied until its
        // step fills it again. Empty cells take no turn: with heroes in cells 1, 4 and 5, they
        // appear after 0.1, 0.25 and 0.4 seconds.
        slot->free();
        play(*slot, steps().wait(delay).call([slot] { slot->refresh(); }));
        delay += kInterval;
    }
}

void kxFormationWnd::refreshPartner(int partner) {
    Node& marks = get(str("partner", partner));
    kx::get(marks, "btnLock").setVisible(!kFormation.parterEnableByPos(partner));
    kx::get<Label>(marks, "lbPartLockTip").setText(str("(玩家", kFormation.getParterTechOpenLevel(partner), "级)"));
}

void kxFormationWnd::onAutoFormation() {
    // Steps through the positions and wraps round. With five positions, 2 leads to 3, while 5 and
    // 0 both lead to 1.
    btnCount = btnCount >= 1 && btnCount < kxZhanweiCsvTable.size() ? btnCount + 1 : 1;
    const Zhanwei* position = kxZhanweiCsvTable.getRecord(btnCount);
    if (!position) return;
    kFormation.slots = autoLayout(*position);
    kFormation.save(btnCount);
    // Set after save(), so a redraw made within that call would not use up the flag meant for the
    // next one.
    autoFormation = true;
}

kxBaseWnd& showFormationWnd(bool formEmbattleWnd) {
    auto& wnd = open<kxFormationWnd>();
    // onShow() clears this flag, so it has to be set after the window has been opened.
    wnd.formEmbattleWnd = formEmbattleWnd;
    return wnd;
}

}  // namespace kx
