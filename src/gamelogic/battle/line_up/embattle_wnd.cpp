/*
 * Runs the line-up window. refreshNormal() stores the fight and then draws the enemies, the
 * player's side and the scene; later events redraw only the two sides. Both teams are read from
 * gameData at each redraw and either may be absent, so the action order appears only once the
 * player's team is there. Starting a fight saves the layout and hands the stored setup to the
 * mode, and the window hides on Event_CommFight_Ack.
 */
#include "gamelogic/battle/line_up/embattle_wnd.h"

#include "gamecore/audio.h"
#include "gamecore/backdrop.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/self_role.h"
#include "gamelogic/battle/challenger.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/formation/openers.h"
#include "gamelogic/formation/tech_parts.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/ui_effect.h"
#include "network/msg_fight.h"
#include "platform/stage.h"
#include "platform/ui/bar.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

constexpr double kRaised = 132;    // lifts the backdrop above the foot
constexpr double kTapPause = 1.5;  // seconds from one request for the fight to the next

// A missing team counts as one without heroes. The span does not own the heroes, so callers keep
// the team pointer in a local while they use it.
std::span<const BattleHero> heroesOf(const BattleTeam* team) {
    return team ? team->HeroList : std::span<const BattleHero>();
}

}  // namespace

// m_drag gets a copy of m_leftItems, so the cells must be created first. The order of the members
// in the class ensures this, not the order written here.
kxEmbattleWnd::kxEmbattleWnd()
    : m_leftItems(makeCells<kxEmbattleLeftItem>(*this, "own")),
      m_rightItems(makeCells<kxEmbattleRightItem>(*this, "enemy")),
      m_drag(get("layerDrag"), m_leftItems, [this] { refreshLeft(); }) {
    get<Button>("btnFight").onTap([this] { onFight(); });
    get<Button>("btnFormation").onTap([this] { onFormation(); });
    get<Button>("btnTech").onTap(showTechChangeWnd);
    get<Button>("btnBuffTip").onTap([] { showBuffListWnd(true); });
    // While the window is hidden, refreshLeft() returns at once and the scouting is skipped too.
    registerEvent(*this, Event_Update_Formation, [this] {
        refreshLeft();
        const FightMode* mode = fightMode(&FightMode::lineUp, m_setup.mode);
        if (isShow() && mode && mode->scout) mode->scout(m_setup);
    });
    registerEvent(*this, Event_GS_Trial_FightPreview_Ack, [this] {
        if (!isShow()) return;
        // The right side goes first, because refreshLeft() ends by putting turn numbers on the
        // enemy cells as well, and a later refresh of those cells would hide them.
        refreshRight();
        refreshLeft();
    });
    registerEvent(*this, Event_CommFight_Ack, [this] { hide(); });
}

void kxEmbattleWnd::refreshNormal(const FightSetup& setup) {
    // Stored first, since refreshScene() looks up the mode and its venue from m_setup.
    m_setup = setup;
    refreshRight();
    refreshLeft();
    refreshScene();
}

void kxEmbattleWnd::refreshRight() {
    auto team = gameData<EnemyTeam>();
    auto units = heroesOf(team.get());
    for (kxEmbattleRightItem* cell : m_rightItems) {
        // Index counts cells from 1, as slotIndex does. A cell that no unit names gets null and
        // stands empty.
        auto unit = std::ranges::find(units, cell->slotIndex, &BattleHero::Index);
        cell->refresh(unit == units.end() ? nullptr : &*unit);
    }
}

void kxEmbattleWnd::refreshLeft() {
    if (!isShow()) return;
    refreshPower();
    bindFormationInUse(*this);
    panelFormationListTip.refresh();
    for (kxEmbattleLeftItem* cell : m_leftItems) cell->refresh();
    setDot(get("btnFormation"), kFormation.hasRedPoint());
    if (gameData<BattleTeam>()) refreshSpeed();
}

// The heroes' speeds come with the answer to a layout save, so the unchanged layout is saved to get them.
void kxEmbattleWnd::fetch() {
    if (!gameData<BattleTeam>()) kFormation.save(0, true);
}

void kxEmbattleWnd::refreshPower() {
    auto team = gameData<EnemyTeam>();
    std::int64_t own = g_Self.getFightValue(), enemy = team && team->RoleBaseInfo ? team->RoleBaseInfo->FV : 0;
    // Both bars share one scale: the stronger side fills its bar and the other shows its share of
    // that. With 300 against 200 they stand at 100 and about 66.7 percent. The 1 prevents a
    // division by zero when both values are 0.
    auto most = static_cast<double>(std::max<std::int64_t>({own, enemy, 1}));
    get<Label>("lbSelfPower").setText(str(own));
    get<Label>("lbCombatPower").setText(str(own));
    get<Label>("lbEnemyPower").setText(str(enemy));
    get<Bar>("selfBar").setPercent(100 * static_cast<double>(own) / most);
    get<Bar>("enemyBar").setPercent(100 * static_cast<double>(enemy) / most);
}

void kxEmbattleWnd::refreshSpeed() {
    auto own = gameData<BattleTeam>();
    auto enemy = gameData<EnemyTeam>();
    std::vector<ActionTurn> order = actionOrder(heroesOf(own.get()), heroesOf(enemy.get()));
    for (const ActionTurn& turn : order) {
        // Cells count from 1 here too, so cell 5 is entry 4 of the vector.
        auto i = static_cast<std::size_t>(turn.cell) - 1;
        kxEmbattleCell* cell = m_rightItems[i];
        if (turn.side == ForceType::Left) cell = m_leftItems[i];
        // A hero who was just moved has no number until the server has answered.
        if (cell->heroTemplateId() == turn.templateId) cell->setSpeedIcon(turn.number);
    }
    Node& list = get("order");
    // Each turn gets kOrderCard of width, so 10 turns make the list 660 wide. The new width is set
    // before arrange() lays out the row.
    list.setSize({kOrderCard * static_cast<double>(order.size()), list.size().height});
    arrange(get("orderRow"));
    m_items.fill(order, [](kxEmbattleItem& card, const ActionTurn& turn) { card.refresh(turn); });
}

void kxEmbattleWnd::refreshScene() {
    const FightMode* mode = fightMode(&FightMode::lineUp, m_setup.mode);
    Venue venue = mode ? mode->venue(m_setup.id()) : Venue();
    Node& layer = get("layerScene");
    // Without this, a second fight would add its backdrop on top of the first one's.
    layer.removeChildren();
    layer.emplace<Backdrop>(venue.combatSceneId).raise(kRaised);
    get("nodeLevel").setVisible(m_setup.mode == EMBATTLE_TYPE_IDLE);
    get<Label>("lbTitle").setText(venue.title);

    // Freed on each refresh, so that a curtain from an earlier fight does not stay for a mode that
    // has none.
    m_effectFanPai.free();
    if (mode && mode->curtain) openCurtain(m_effectFanPai);
}

// The check for an empty line-up comes before the pause, so a refused tap does not start one.
// After a tap accepted at 10.0 seconds, one at 11.0 is ignored and one at 11.5 goes through. The
// initial time of -100 lets the first tap pass.
void kxEmbattleWnd::onFight() {
    if (refuse(kFormation.isEmpty(), "请选择上阵角色")) return;
    if (stage().now() - m_lastFightClickTime < kTapPause) return;
    m_lastFightClickTime = stage().now();
    g_Audio.preLoadMgr.stop();
    kFormation.save();  // repeats a layout change that the server has missed
    if (const FightMode* mode = fightMode(&FightMode::lineUp, m_setup.mode)) mode->start(m_setup);
}

void kxEmbattleWnd::onFormation() {
    hide();
    showFormationWnd(true);
}

void kxEmbattleWnd::onClose() {
    hide();
    if (m_setup.mode == EMBATTLE_TYPE_IDLE) kxLinkHelper::execLink("idle");
}

void kxEmbattleWnd::onHide() {
    // Must come before the cells are freed: cancel() puts a lifted hero back, which would show its
    // figure again after free() had hidden it.
    m_drag.cancel();
    m_effectFanPai.free();
    for (kxEmbattleCell* cell : m_leftItems) cell->free();
    for (kxEmbattleCell* cell : m_rightItems) cell->free();
    g_Audio.preLoadMgr.stop();
}

void showEmbattleNormal(int mode, std::int64_t param1, int param2) {
    open<kxEmbattleWnd>().refreshNormal({mode, param1, param2});
}

// Passes no setup, so the window goes on with the one it holds. The scene is not rebuilt and no
// curtain opens; only the two sides are redrawn.
void showEmbattleAndRefreshItems() {
    auto& wnd = open<kxEmbattleWnd>();
    wnd.refreshRight();
    wnd.refreshLeft();
}

}  // namespace kx
