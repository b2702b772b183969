// The windows that follow a won and a lost fight.
#include "gamelogic/battle/balance_result.h"

#include "gamebase/text_util.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/game_part.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/player_windows.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/player.h"
#include "gamecore/tables/resources.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/battle/combat_wnd.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/progress.h"
#include "gamelogic/shared/staging.h"

namespace kx {

// ---- Both ----

static std::vector<FightRoadSpec>& roads() {
    // Being local, the list is built on first use, so a FightRoad in any source file can register
    // during static initialisation, whatever the order of the files.
    static std::vector<FightRoadSpec> all;
    return all;
}
FightRoad::FightRoad(FightRoadSpec spec) { roads().push_back(std::move(spec)); }

// Gives the first spec registered for the combat type, or a default one, so callers get a valid
// reference either way. It points into the vector, so it holds only as long as no further road is
// registered.
const FightRoadSpec& fightRoad(int combatType) {
    static const FightRoadSpec nowhere{};
    auto found = std::ranges::find(roads(), combatType, &FightRoadSpec::combatType);
    return found == roads().end() ? nowhere : *found;
}

kxBalanceResultWnd::kxBalanceResultWnd(bool won) : m_won(won) {
    get<Button>("btnDamageStat").onTap([this] {
        if (!refuse(g_CombatSystem->isSkiped, "跳过战斗，无法查看战斗统计")) showBalanceData(m_stats, this);
    });
    get<Button>("btnReturn").onTap([this] {
        // Closing the window is what leaves the battle, through onHide, so it comes before the
        // road leads back and before listeners hear of the result.
        hide();
        road().back(m_won);
        sendEvent(m_won ? Event_BalanceOver_Win : Event_BalanceOver_Lose);
    });
}

// Has to run before road() is used, since m_road is null until then. The statistics are copied, so
// the button for them works from this window's own data.
void kxBalanceResultWnd::begin(const FightStats& stats) {
    m_stats = stats;
    m_road = &fightRoad(g_CombatSystem->combatType);
}

void kxBalanceResultWnd::appear(std::vector<Node*> parts) {
    // While the guide is running, the parts get no staggered entrance and simply stand in place.
    if (!g_GuideWatch.isGuiding()) reveal(parts, 0.15, 0.125, 0.125);
}

void kxBalanceResultWnd::onShow() {
    if (auto* fight = found<kxCombatWnd>()) fight->setVisible(false);  // it is shown until this window closes
}

void kxBalanceResultWnd::onHide() { leaveBattle(); }

static void showBalance(Balance) {
    g_CombatSystem->setNormalSpeed();
    // The results are ordered: whatever ranks above Fail is a victory, so all grades of winning
    // share one window.
    if (g_CombatSystem->combatData.result > EBattleResult::Fail) open<kxBalanceWinWnd>();
    else open<kxBalanceLoseWnd>();
}

// Fills in the links through which other code opens a result window or asks whether a victory is
// on show, without knowing these classes. A defeat on show doesn't count for isVictoryShown.
static const GamePart kResults({.name = "battle results", .during = GameState_Main, .start = [] {
    g_CombatLinks.showBalance = showBalance;
    g_PlayerWindows.isVictoryShown = [] {
        auto* wnd = found<kxBalanceWinWnd>();
        return wnd && wnd->isShow();
    };
}});

// ---- Victory ----

kxBalanceWinWnd::kxBalanceWinWnd() : kxBalanceResultWnd(true) {
    get<Button>("btnNext").onTap([this] { onNext(); });
}

void kxBalanceWinWnd::refresh() {
    const Battle* battle = g_CombatSystem->battle();
    if (!battle) return;
    const kxCombatData& data = g_CombatSystem->combatData;
    FightStats stats = statsOf(*battle);
    begin(stats);
    m_hasNext = road().hasNext();
    m_checkedLevelUp = false;
    get<Button>("btnNext").setTitle(m_hasNext ? "下一关" : "结束");

    auto stars = getAll("star");
    get("stars").setVisible(g_CombatSystem->combatType == COMBAT_TYPE_FORCE && g_CombatSystem->isBossLevel());
    // The result's number is the number of lit stars: with a result of 2, stars 0 and 1 keep their
    // colour and star 2 turns grey.
    for (std::size_t i = 0; i < stars.size(); ++i) stars[i]->setGrey(static_cast<std::size_t>(data.result) <= i);

    std::vector<Award> awards = data.awardList;
    std::int64_t experience = 0;
    // Role experience comes among the awards as a kind of money. It is taken out and added up, to
    // be shown beside the level instead of as an item. Adding inside the predicate works because
    // erase_if applies it exactly once to each award.
    std::erase_if(awards, [&](const Award& award) {
        bool isExp = award.Type == EResourceType::Money && award.Id == static_cast<int>(EMoneyType::RoleExp);
        if (isExp) experience += award.Count;
        return isExp;
    });
    fillAwards(get("awards"), awards, {.name = false});
    showPlayer(experience);
    showHeroes(stats.own);

    // The deaths and the damage include helpers, whereas showHeroes leaves them out.
    auto dead = std::ranges::count_if(stats.own.fighters, &FighterStats::dead);
    double dealt = 0;
    for (const FighterStats& fighter : stats.own.fighters) dealt += fighter.dealt;
    get<Label>("rounds").setText(str(stats.rounds, " 回合"));
    get<Label>("dead").setText(dead ? str(dead, " 人") : "无");
    get<Label>("damage").setText(kxUtil::formatMoney(static_cast<std::int64_t>(dealt)));

    // The order of this list is the order of appearance. It is gathered after fillAwards and
    // showHeroes, so the awards and figures are those of this fight.
    std::vector<Node*> parts = getAll("figure");
    if (get("stars").visible()) parts.insert(parts.end(), stars.begin(), stars.end());
    parts.push_back(&get("player"));
    for (kxItem* award : getAll<kxItem>("award")) parts.push_back(award);
    for (const char* name : {"btnDamageStat", "btnReturn", "btnNext"}) parts.push_back(&get(name));
    appear(parts);
}

// The bar runs through every level gained.
void kxBalanceWinWnd::showPlayer(std::int64_t expGained) {
    // The level from before the fight comes from the combat data. Each level gained adds a full
    // sweep, and the last one stops at the share held now: from level 10 to 12 with 30 of 120
    // experience, the bar fills twice and then runs to 25 percent.
    int level = g_Self.getLevel(), before = g_CombatSystem->combatData.backupRoleLevel;
    auto common = gameData<RoleCommonInfo>();
    std::int64_t held = common ? common->RoleExp : 0;
    get<Label>("level").setText(str("Lv.", level));
    get<Label>("exp").setText(expGained ? str('+', expGained) : "");
    auto& bar = get<Bar>("expBar");
    bar.setPercent(0);
    Steps way;
    for (; before < level; ++before) way.sweep(0, 100, 1);
    // Without any experience won the last sweep takes 0.01 instead of 1, so the bar is at its
    // place almost at once.
    way.sweep(0, percentOf(static_cast<double>(held), static_cast<double>(kxPlayerUpgradeTable.getExpNeed(level))), expGained ? 1 : 0.01);
    play(bar, std::move(way));
}

// The best stands in the middle and has a word to say.
void kxBalanceWinWnd::showHeroes(const SideStats& own) {
    // Sorts a copy, so the order in the statistics is untouched. The sort is stable: heroes of
    // equal score keep their order, and the first of them takes figure 0.
    std::vector<FighterStats> heroes = own.fighters;
    std::erase_if(heroes, &FighterStats::isHelper);
    std::ranges::stable_sort(heroes, std::greater(), &FighterStats::score);
    auto figures = getAll("figure");
    for (std::size_t i = 0; i < figures.size(); ++i) {
        // The row is null both when there are fewer heroes than figures and when the table lacks
        // the hero; either way the figure is hidden.
        const Hero* row = i < heroes.size() ? kxHeroTable.getRecord(heroes[i].hero.TemplateId) : nullptr;
        figures[i]->setVisible(row != nullptr);
        if (!row) continue;
        auto& body = kx::get<kxUIAnimation>(*figures[i], "body");
        if (body.refreshHeroTemplateId(row->id)) body.setAnimation("idle", true);
        if (i == 0) get<Label>("word").setText(row->shortWord2);
    }
}

void kxBalanceWinWnd::onFrameUpdate(double) {
    // refresh clears the flag, so the check runs once for each fight, in the first frame after it.
    // Setting the flag before the check keeps later frames from asking again.
    if (!std::exchange(m_checkedLevelUp, true) && g_Self.isNeedShowLevelUp()) g_Self.checkShowLevelUp();
}

void kxBalanceWinWnd::onNext() {
    hide();
    // m_hasNext was settled in refresh, so the button does what its title said then. If next()
    // returns false, the method ends without sending the event.
    if (!m_hasNext) road().back(true);
    else if (!road().next()) return;
    sendEvent(Event_BalanceOver_Win);
}

// ---- Defeat ----

kxBalanceLoseWnd::kxBalanceLoseWnd() : kxBalanceResultWnd(false) {
    constexpr std::pair<const char*, const char*> kWays[] = {
        {"btnHeroCollect", "bar"}, {"btnHeroUpgrade", "hero"}, {"btnFormation", "tech"}, {"btnEquip", "hero_levelup"}};
    // The table of pairs is gone when the constructor ends. Each callback keeps a view of a string
    // literal, which lives as long as the program.
    for (auto [name, key] : kWays)
        get<Button>(name).onTap([this, key = std::string_view(key)] {
            hide();
            kxLinkHelper::execLink(key);
        });
    get<Button>("btnRetry").onTap([this] {
        hide();
        road().again();
    });
}

void kxBalanceLoseWnd::refresh() {
    const Battle* battle = g_CombatSystem->battle();
    if (!battle) return;
    begin(statsOf(*battle));
    int rank = g_CombatSystem->combatData.awardRank;
    get("rankAward").setVisible(rank > 0);
    get<Label>("rank").setText(str('+', rank));
    get("btnRetry").setVisible(static_cast<bool>(road().again));
    arrange(get("buttons"));
    appear({&get("rankAward"), &get("btnHeroCollect"), &get("btnHeroUpgrade"), &get("btnFormation"), &get("btnEquip"), &get("btnDamageStat"),
            &get("btnRetry"), &get("btnReturn")});
}

}  // namespace kx
