/*
 * Runs the formation window around one selection, m_record, which the tabs read through record()
 * and detail(). The constructor builds a cell per table record and hooks up the tabs and events.
 * After that refresh() picks the formation to start with, and refreshUpdate() redraws the cells,
 * the dots and the open tab without touching the selection. Taps go through onCell(), which
 * selects an open formation, offers to activate one that is ready, or names the peerage it needs.
 * Activating only sends a request and marks nothing as open here.
 */
#include "gamelogic/formation/tech_wnd.h"

#include "gamecore/player/fun_helper.h"
#include "gamelogic/formation/openers.h"
#include "gamelogic/formation/tech_parts.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_formation.h"
#include "platform/draw/label.h"
#include "platform/sprite.h"
#include "platform/ui/table_view.h"

namespace kx {

kxTechWnd::kxTechWnd() {
    createMoneyPanel({EMoneyType::Diamond, EMoneyType::FormationExp, EMoneyType::Zhanhun});
    // The tap handlers keep references to the records and refreshCell() compares addresses, so the
    // table's records must stay where they are while the window lives.
    for (const Formation& formation : kxFormationCsvTable) {
        Node& cell = get<kxTableViewHelper>("baseLayer").addNew();
        cell.setName(str("tech", formation.id));
        setPicture(kx::get<Sprite>(cell, "icon"), formation.icon);
        kx::get<Button>(cell, "btnTouch").onTap([this, &formation] { onCell(formation); });
        // Appended in table order, because refreshUpdate() walks the table and m_cells in step and
        // has no other link between a record and its cell.
        m_cells.push_back(&cell);
    }
    get<Button>("btnZhanhun").onTap([] {
        if (!kxFunHelper::isLockAndTip(EFuncType::Zhanhun)) showZhanhunTalentWnd();
    });

    // Adapts a create function that wants the layer and this window to the callback of a tab,
    // which also gets a button that is not needed here.
    auto page = [this](auto create) { return [this, create](Node& layer, Button&) { return create(layer, *this); }; };
    // The dot callbacks read m_record when they are called, so they follow the selection and not
    // the formation chosen at construction.
    initTab({{.key = "tabDetail", .page = page(createTechDetail)},
             {.key = "tabUpgrade",
              .page = page(createTechUpgrade),
              .dot = [this] { return kTechHandler.getTechCanUpgrade(m_record->id); }},
             {.key = "tabActSkill", .page = page(createTechActSkill), .dot = [this] {
                  return kTechHandler.getTechCanActSkill(m_record->id);
              }}});
    // The costs lead to windows in which the player can get what he lacks.
    for (GameEvent event : {Event_Update_Formation, Event_Update_Zhanhun, Event_Update_Item, Event_Update_Money})
        registerEvent(*this, event, [this] {
            // Calls refreshUpdate() and not refresh(), which would throw the player back to the
            // formation in use at each event.
            if (isShow()) refreshUpdate();
        });
}

// With no record for the formation in use, the first one of the table is selected. So m_record is
// not null, provided that the table has a record.
void kxTechWnd::refresh() {
    const Formation* inUse = kxFormationCsvTable.getRecord(formationInUse());
    m_record = inUse ? inUse : &kxFormationCsvTable.records().front();
    refreshUpdate();
}

void kxTechWnd::refreshUpdate() {
    auto cell = m_cells.begin();
    for (const Formation& formation : kxFormationCsvTable) refreshCell(**cell++, formation);
    setDot(get("btnZhanhun"), kTechHandler.getTechCanZhanhun());
    get("tabActSkill").setVisible(!kxFunHelper::isLockNoTip(EFuncType::FormationSkill));
    onData();
}

void kxTechWnd::refreshCell(Node& cell, const Formation& formation) {
    constexpr double kInactiveOpacity = 150;
    // At most one of the three flags is true. If none is, the formation is open but not in use,
    // and the cell shows just its name.
    bool inUse = formation.id == formationInUse();
    bool canActivate = !inUse && kTechHandler.getTechCanActive(formation.id);
    bool locked = !inUse && !canActivate && !kFormation.isTechOpen(formation.id);

    auto& touch = kx::get<Button>(cell, "btnTouch");
    touch.setSelected(&formation == m_record);
    setDot(touch, kTechHandler.getHeroNotify(formation.id));
    kx::get<Label>(cell, "lbName").setText(canActivate || locked ? "" : formation.name);
    kx::get<Label>(cell, "lbNeed").setText(locked ? "需爵位" + peerageNeeded(formation) : "");
    kx::get(cell, "lbCanActive").setVisible(canActivate);
    kx::get(cell, "lock").setVisible(locked);
    kx::get(cell, "inUse").setVisible(inUse);
    kx::get(cell, "icon").setGrey(locked);
    kx::get(cell, "icon").setOpacity(canActivate ? kInactiveOpacity : 255);
}

// Also reached from activate() with the selected record. That one can still be closed when
// refresh() fell back to the first record, and then the question or the peerage message appears.
void kxTechWnd::onCell(const Formation& formation) {
    if (kFormation.isTechOpen(formation.id)) {
        m_record = &formation;
        refreshUpdate();
    } else if (kTechHandler.getTechCanActive(formation.id)) {
        ask(*this, "点击确认立即激活 " + formation.name,
            [id = formation.id] { send(GS_Formation_Activate_Req{.FormationId = id}); });
    } else {
        showMessageBoxWnd(str("达到爵位【", peerageNeeded(formation), "】可激活【", formation.name, "】"));
    }
}

// Hides the other panel first, as the stage and the skill ring take turns in the middle of the
// window.
void kxTechWnd::showStage() {
    get("middleLayer").setVisible(false);
    get("pointLayer").setVisible(true);
    pointLayer.refresh(*m_record);
}

void kxTechWnd::showSkillRing() {
    get("pointLayer").setVisible(false);
    get("middleLayer").setVisible(true);
    middleLayer.refresh(*m_record);
}

void showTechWnd() { open<kxTechWnd>(); }

}  // namespace kx
