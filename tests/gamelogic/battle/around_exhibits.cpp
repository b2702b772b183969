/*
 * Shows the windows around a fight as exhibits. The line-up entries store a layout with giveLayout
 * and open the window over it, while the result entries play a whole fight through endFight, which
 * ends by opening the result window. Helpers such as positions and selectTab work on a window that
 * is already open, so they come after the call that opens it.
 */
#include "../gallery.h"
#include "around.h"
#include "gamecore/player/operate.h"
#include "gamecore/tables/formations.h"
#include "gamelogic/battle/line_up/embattle_wnd.h"
#include "gamelogic/formation/openers.h"
#include "gamelogic/shared/tabs.h"

namespace kx {
namespace {

void lineUp(int mode = EMBATTLE_TYPE_FORCE, int level = 1004) {
    // Fills cells 1, 3, 5 and 7 and leaves cell 9 empty, though position 1 opens it too. The
    // player must hold at least four heroes.
    giveLayout({heldHero(0), 0, heldHero(1), 0, heldHero(2), 0, heldHero(3)});
    showEmbattleNormal(mode, level, 0);
}

void positions() {
    lineUp();
    auto& panel = found<kxEmbattleWnd>()->panelFormationListTip;
    panel.onCurrIcon();
    // giveLayout puts position 1 in use, so touching record 4 picks a position other than the
    // current one.
    panel.onIcon(*kxZhanweiCsvTable.getRecord(4));
}

// Works on the window shown last and casts it unchecked, so that window must be a kxTabWnd.
void selectTab(std::string_view key) { static_cast<kxTabWnd*>(kxWndScene::current().shown().back())->selectTab(key); }

void bonuses(bool isVs) {
    using enum EAttrType;
    using enum EAttrAdditionType;
    OwnBonuses own;
    // HP comes as a percentage here and as a fixed amount from the peerage below, so the list has
    // both kinds for one attribute.
    own.Support.AttrList = {{PhysicAttack, Fixed, 120}, {HP, Percent, 0.1}};
    own.Peerage.AttrList = {{PhysicAttack, Fixed, 80}, {MagicAttack, Fixed, 200}, {HP, Fixed, 1000}};
    own.BuffList = {{2011, 0.2, 3}, {2013, 0.1, 0}};
    EnemyBonuses enemy;
    enemy.HeadFrame.AttrList = {{HP, Percent, 0.05}};
    give(own);
    give(enemy);
    showBuffListWnd(isVs);
}

void doubleDrop() {
    // The doubled function has to match the combat type below, and must be stored before endFight
    // opens the result window.
    give(OperateInfo{.DoubleDropList = {{.FuncType = EFuncType::ForceElite}}});
    endFight({.combatType = COMBAT_TYPE_FORCEELITE, .heroes = {heldHero(0), 0, heldHero(1)}});
}

void statistics(int combatType, std::string_view tab) {
    endFight({.combatType = combatType});
    showBalanceData();
    selectTab(tab);
}

const Exhibit kExhibits[] = {
    {"line_up", [] { lineUp(); }},
    {"line_up_positions", positions},
    {"line_up_idle", [] { lineUp(EMBATTLE_TYPE_IDLE, 1001); }},
    {"line_up_tower", [] { lineUp(EMBATTLE_TYPE_PATA, 1); }, 0.65},
    {"line_up_formations",
     [] {
         lineUp();
         showTechChangeWnd();
     }},
    {"line_up_formation_detail",
     [] {
         lineUp();
         showTechDetailWnd(*kxFormationCsvTable.getRecord(2));
     }},
    {"line_up_bonuses", [] { bonuses(true); }},
    {"line_up_buffs",
     [] {
         bonuses(false);
         selectTab("buff");
     }},
    {"buy_attempts", [] { showBuyCombatWnd(EBuyType::E_ForceElite, {1, 5}, 1003); }},
    {"result_won", [] { endFight({.stars = 2}); }, 4},
    {"result_won_double", doubleDrop, 4},
    {"result_lost", [] { endFight({.stars = 0}); }, 3},
    {"result_lost_duel", [] { endFight({.combatType = COMBAT_TYPE_ARENA, .stars = 0, .rank = 3}); }, 3},
    {"result_statistics", [] { statistics(COMBAT_TYPE_ARENA, "data"); }, 3},
    {"result_statistics_heroes", [] { statistics(COMBAT_TYPE_FORCE, "heroes"); }, 2},
    {"result_statistics_few",
     [] {
         endFight({.heroes = {heldHero(0), 0, heldHero(1)}});
         showBalanceData();
     },
     3},
    {"result_record", [] { showBalanceAck(json(kArenaRecord).root()); }, 3},
};

}  // namespace
}  // namespace kx
