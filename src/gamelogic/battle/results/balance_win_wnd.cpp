/*
 * Fills the victory window from the combat data and a copy of the fight's statistics.
 * refreshResultData stops an earlier reveal, fills the stars, the player's head, the heroes, the
 * summary and the awards, and starts the new reveal last, when it is settled which parts are
 * visible. The first frame after a refresh checks for a level-up. The buttons close the window
 * before they use the routing of the fight's mode.
 */
#include "gamelogic/battle/results/balance_win_wnd.h"

#include "gamebase/text_util.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/constants.h"
#include "gamecore/player/operate.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/player.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/battle/results/balance_hero.h"
#include "gamelogic/battle/results/fight_stats.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/progress.h"

#include <cmath>

namespace kx {
namespace {

// Role experience arrives as an award like the others, but it is shown beside the player's head
// and left out of the award list.
bool isRoleExp(const Award& award) {
    return award.Type == EResourceType::Money && award.Id == static_cast<int>(EMoneyType::RoleExp);
}

// Combat types that are not in the table have no double drop here.
bool isItemDouble() {
    constexpr std::pair<int, EFuncType> kDoubled[] = {
        {COMBAT_TYPE_FORCE, EFuncType::Force},
        {COMBAT_TYPE_FORCEELITE, EFuncType::ForceElite},
        {COMBAT_TYPE_TRIAL, EFuncType::TrialRoundKill},  // stands for all kinds of trials
    };
    for (auto [combatType, function] : kDoubled)
        if (combatType == g_CombatSystem->combatType) return kOperateHandler.isOperateDoubleDrop(function);
    return false;
}

}  // namespace

kxBalanceWinWnd::kxBalanceWinWnd()
    : kxBalanceResultWnd({"scene/scene_ui/battle_jiesuan_win1/battle_jiesuan_win1", 7 / 30., 13 / 30.}) {
    get<Button>("btnDamageStat").onTap([this] { onDamageStat(); });
    get<Button>("btnNext").onTap([this] { onNext(); });
    get<Button>("btnReturn").onTap([this] { onReturn(); });
}

void kxBalanceWinWnd::refreshResultData() {
    endArrival();
    // Kept for onNext, so that the button does what its title said when the window was filled.
    m_isNextFlag = routing().hasNext();
    get<Button>("btnNext").setTitle(m_isNextFlag ? "下一关" : "结束");

    const std::vector<Award>& awards = g_CombatSystem->combatData.awardList;
    auto experience = std::ranges::find_if(awards, isRoleExp);
    FightStats stats = currentFightStats();
    refreshStars();
    refreshHead(experience == awards.end() ? 0 : experience->Count);
    showVictors(*this, stats);
    refreshSummary(stats);
    refreshAwards(awards);
    animEffect();
    // Reset for each showing, because the window may be filled again for a later fight.
    m_checkedLevelUp = false;
}

void kxBalanceWinWnd::refreshStars() {
    get("nodeStar").setVisible(g_CombatSystem->combatType == COMBAT_TYPE_FORCE && g_CombatSystem->isBossLevel());
    // The result's numeric value is the number of lit stars. With 2, the first two stars see 2 and
    // 1 and stay lit, and the third sees 0 and turns grey.
    int lit = static_cast<int>(g_CombatSystem->combatData.result);
    for (Node* star : getAll("star")) star->setGrey(lit-- <= 0);
}

void kxBalanceWinWnd::refreshHead(std::int64_t expGained) {
    int level = g_Self.getLevel();
    auto common = gameData<RoleCommonInfo>();
    std::int64_t held = common ? common->RoleExp : 0, need = kxPlayerUpgradeTable.getExpNeed(level);
    if (auto player = gameData<RoleBaseInfo>()) bindPlayer(get("nodeHead"), *player);
    get<Label>("lbLevel").setText(str("Lv.", level));
    get<Label>("lbExp").setText(str(held, '/', need));
    get<Label>("lbExpGained").setText(str("经验值+", expGained));
    get("lbExpGained").setVisible(expGained > 0);

    Steps fill;
    // One full run of the bar for each level gained, then a last run to the present share. From
    // level 10 to level 12 the bar fills twice before it moves to the experience held.
    fill.repeat(std::min(level, MAX_ROLE_LEVEL) - std::max(g_CombatSystem->combatData.backupRoleLevel, 0),
                steps().sweep(0, 100, 1));
    fill.sweep(0, percentOf(static_cast<double>(held), static_cast<double>(need)), expGained > 0 ? 1 : 0.01);
    auto& bar = get<Bar>("progressRoleExp");
    bar.setPercent(0);
    play(bar, std::move(fill));
}

void kxBalanceWinWnd::refreshSummary(const FightStats& stats) {
    get("summary").setVisible(!g_CombatSystem->isSkiped);
    get("skipped").setVisible(g_CombatSystem->isSkiped);
    auto dead = std::ranges::count_if(stats.own.fighters, &FighterStats::dead);
    // A double beyond the range of int64 can't be converted, so the sum is capped first. fmin also
    // returns the cap if the sum is not a number.
    constexpr double kLargest = 1e15;
    double dealt = 0;
    for (const FighterStats& fighter : stats.own.fighters) dealt += fighter.dealt;
    get<Label>("rounds").setText(str(stats.rounds, " 回合"));
    get<Label>("dead").setText(dead ? str(dead, " 人") : "无");
    get<Label>("damage").setText(kxUtil::formatMoney(static_cast<std::int64_t>(std::fmin(dealt, kLargest))));
}

// Taken by value, since the experience is removed here and the combat data must keep its list.
void kxBalanceWinWnd::refreshAwards(std::vector<Award> awards) {
    std::erase_if(awards, isRoleExp);
    fillAwards(get("awards"), awards, {.name = false});
    for (Node* tag : getAll("spriteDouble")) tag->setVisible(isItemDouble());
}

void kxBalanceWinWnd::animEffect() {
    std::vector<Node*> parts = getAll("hero");
    // Stars in a hidden "nodeStar" still count as visible themselves, so arrive would not drop
    // them and would spend time on their reveal.
    if (get("nodeStar").visible()) std::ranges::copy(getAll("star"), std::back_inserter(parts));
    parts.push_back(&get("nodeHead"));
    std::ranges::copy(getAll("award"), std::back_inserter(parts));
    for (const char* button : {"btnDamageStat", "btnNext", "btnReturn"}) parts.push_back(&get(button));
    arrive(std::move(parts));
}

// The flag is set before the check runs, so the check happens once for each refresh and not in
// each frame.
void kxBalanceWinWnd::onFrameUpdate(double) {
    if (!std::exchange(m_checkedLevelUp, true)) g_Self.checkShowLevelUp();
}

void kxBalanceWinWnd::onDamageStat() {
    if (!refuse(g_CombatSystem->isSkiped, "跳过战斗，无法查看战斗统计")) showBalanceData();
}

void kxBalanceWinWnd::onNext() {
    // Without a next fight the button reads as the end and does the same as the return button.
    if (!m_isNextFlag) return onReturn();
    hide();
    // The victory is announced here only if the next fight could be requested, as next() reports.
    if (routing().next()) sendEvent(Event_BalanceOver_Win);
}

void kxBalanceWinWnd::onReturn() {
    hide();
    routing().back(true);
    if (routing().postsVictory) sendEvent(Event_BalanceOver_Win);
}

}  // namespace kx
