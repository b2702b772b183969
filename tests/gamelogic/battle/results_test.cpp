/*
 * Checks what follows a fight: the result windows of won and lost fights, where their buttons
 * lead, and the statistics. A test sets the player's progress, ends a fight through end(), taps a
 * button and compares the requests, the events of victory or defeat and the windows shown. Since
 * end() throws away whatever the ending itself sent or raised, what is found afterwards comes from
 * the tap.
 */
#include "around_test.h"
#include "gamecore/player/campaign.h"
#include "gamecore/player/data_change.h"
#include "gamecore/player/idle.h"
#include "gamecore/player/operate.h"
#include "gamecore/player/pata.h"
#include "gamecore/player/server_time.h"
#include "gamecore/player/story.h"
#include "gamecore/player/visit.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/function_unlock.h"
#include "gamelogic/battle/results/balance_win_wnd.h"
#include "gamelogic/battle/results/stat_rows.h"
#include "gamelogic/campaign/map/map_wnd.h"
#include "gamelogic/campaign/openers.h"
#include "gamelogic/city/openers.h"
#include "gamelogic/guide/screen.h"
#include "gamelogic/idle/idle_force_wnd.h"
#include "gamelogic/story/openers.h"
#include "network/ws_msg_handler.h"
#include "platform/ui/bar.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

class AfterFight : public AroundFight {
protected:
    // The events are strung together, so one raised twice would read "winwin" and fail the
    // comparison.
    AfterFight() {
        registerEvent(*m_listener, Event_BalanceOver_Win, [this] { events += "win"; });
        registerEvent(*m_listener, Event_BalanceOver_Lose, [this] { events += "lose"; });
    }
    // The seconds let the result window play its entrance. Tests that want to catch it in the
    // middle pass a shorter time.
    void end(const Ending& ending, double seconds = 3) {
        endFight(ending);
        driver.run(seconds);
        takeSent();
        events.clear();
    }
    double percent(std::string_view bar) { return driver.find(bar)->percent(); }
    // Sets the progress so that the next level is a big or an ordinary one in the middle of a chapter. Returns the
    // level before it.
    int passLevelBefore(bool big) {
        // The condition id % 1000 > 1 skips the first level of a chapter, so that id - 1 is a
        // level of the same one: 2002 leads to 2001, but 2001 would lead to 2000.
        auto next = std::ranges::find_if(
            kxForceLevelTable, [big](const ForceLevel& row) { return row.id % 1000 > 1 && (row.symbol > 0) == big; });
        give(ForceInfo{.LevelId = next->id - 1});
        showForceWnd();
        return next->id - 1;
    }

    std::string events;

private:
    Ref<Node> m_listener = make<Node>();
};

// After a won tower fight both buttons ask to go forward, but only btnNext sets goonFight. A retry
// raises no event, because the mode is not over for the player. Whatever the button, the battle
// must be gone afterwards.
TEST_F(AfterFight, EachModeRoutesItsResultButtons) {
    give(VisitDetail{.VisitId = 4});
    give(CampaignInfo{{101}});
    struct {
        int combatType, stars;
        const char *button, *request, *events;
        bool goonFight;
    } cases[] = {
        {COMBAT_TYPE_PATA, 3, "btnNext", "gs.pata.forward {}", "win", true},
        {COMBAT_TYPE_PATA, 3, "btnReturn", "gs.pata.forward {}", "win", false},
        {COMBAT_TYPE_PATA, 0, "btnReturn", "", "lose", false},
        {COMBAT_TYPE_VISIT, 1, "btnNext", R"(gs.visit.data {"VisitId":4})", "win", false},
        {COMBAT_TYPE_VISIT, 0, "btnReturn", R"(gs.visit.data {"VisitId":4})", "lose", false},
        {COMBAT_TYPE_CAMPAIGN, 3, "btnReturn", "gs.campaign.log {}", "", false},
        {COMBAT_TYPE_CAMPAIGN, 0, "btnReturn", "gs.campaign.log {}", "lose", false},
        {COMBAT_TYPE_CAMPAIGN, 0, "btnRetry", "", "", false},  // its window was never opened
        {COMBAT_TYPE_ARENA, 3, "btnNext", "", "win", false},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(str(one.combatType, ' ', one.stars, ' ', one.button));
        hide<kxCampaignMapWnd>();  // as the start of a fight does
        end({.combatType = one.combatType, .stars = one.stars});
        if (!one.stars) {
            EXPECT_EQ(driver.find("btnRetry") != nullptr, one.combatType == COMBAT_TYPE_CAMPAIGN);
        }
        driver.tap(one.button);
        EXPECT_EQ(takeSent(), one.request);
        EXPECT_EQ(events, one.events);
        EXPECT_EQ(kPataHandler.goonFight, one.goonFight);
        EXPECT_FALSE(g_CombatSystem->battle() || g_CombatSystem->isFighting());
    }
}

// An ordinary next level is asked for at once, with the id after the one passed. A big one first
// shows its own window. The fight just won raises its event only when the player really leaves it,
// so the offer to buy, with just 4 left of money 4, comes without one.
TEST_F(AfterFight, TheStoryGoesOnByTheKindOfItsNextLevel) {
    int passed = passLevelBefore(false);
    end({.level = passed});
    driver.tap("btnNext");
    EXPECT_EQ(takeSent(), str("gs.force.fightpreview {\"LevelId\":", passed + 1, "}"));

    kDataChange.update(json(R"({"DataChange":{"Money":{"Update":[{"Id":4,"Count":4}]}}})").root());
    end({.level = passed});
    driver.tap("btnNext");
    EXPECT_TRUE(driver.find("goldentouch"));
    EXPECT_EQ(takeSent() + events, "");

    end({.level = passLevelBefore(true)});
    driver.tap("btnNext");
    EXPECT_EQ(kxWndScene::current().shown().back()->name(), "level");
    EXPECT_EQ(events, "win");

    // In the first pair level 1001 is fought again although 1003 is already passed; in the second
    // 80008 has no successor. Neither has a next level to offer.
    for (auto [passed, fought] : {std::pair(1003, 1001), std::pair(80008, 80008)}) {
        give(ForceInfo{.LevelId = passed});
        end({.level = fought});
        EXPECT_TRUE(shows("结 束", "btnNext")) << fought << " was passed before, or is the last";
    }
}

// The expedition goes on only from the latest level passed: winning 1001 again after 1002 attacks
// nothing. A lost level can be retried at once and raises no event, while the last of the chapter
// ends the run.
TEST_F(AfterFight, TheIdleExpeditionFightsOnUntilItsChapterEnds) {
    int last = g_DataConfig.getMaxIdleLevelId(1);
    struct {
        int passed, fought, stars;
        const char* button;
        bool attacks;
        const char* events;
    } cases[] = {
        {1001, 1001, 3, "btnNext", true, "win"},
        {1002, 1001, 3, "btnNext", false, "win"},
        {1001, 1002, 0, "btnRetry", true, ""},
        {last, last, 3, "btnNext", false, "win"},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(str(one.passed, ' ', one.fought, ' ', one.button));
        give(IdleInfo{.LevelId = one.passed});
        open<kxIdleForceWnd>();
        g_WsMsgHandler.start();
        end({.combatType = COMBAT_TYPE_IDLE, .stars = one.stars, .level = one.fought}, 5);
        driver.tap(one.button);
        g_WsMsgHandler.start();
        driver.run(1);
        // Only the beginning is compared, since the level to follow does not matter here.
        EXPECT_EQ(sent.starts_with("gs.idle.fightpreview"), one.attacks);
        EXPECT_EQ(events, one.events);
    }
}

TEST_F(AfterFight, TheCampaignAsksForTheSameEnemyAgain) {
    give(CampaignInfo{{101}});
    showCampaignWnd();
    end({.combatType = COMBAT_TYPE_CAMPAIGN, .stars = 0});
    kCampaignHandler.FightEventName = "enemy_7";
    driver.tap("btnRetry");
    EXPECT_EQ(takeSent(), R"(gs.campaignevent.enemy {"EventName":"enemy_7"})");
    EXPECT_EQ(events, "");
}

// Following a link closes the windows of the mode without an event of defeat, as the player has
// not finished there. They are remembered, though: hiding the target must bring the level window
// back.
TEST_F(AfterFight, EachAdviceLinkClosesTheModeAndOpensItsWindow) {
    auto isShown = [](const char* name) {
        kxBaseWnd* wnd = kxWndScene::current().found(name);
        return wnd && wnd->isShow();
    };
    std::pair<const char*, const char*> cases[] = {{"btnHeroUpgrade", "wndHeroListWnd"},
                                                   {"btnEquip", "wndHeroEquipDetail"},
                                                   {"btnFormation", "wndTech"},
                                                   {"btnHeroCollect", "wndBar"}};
    giveLayout({heldHero(0)});
    for (auto [button, target] : cases) {
        SCOPED_TRACE(button);
        int passed = passLevelBefore(false);
        showForceLevelWnd(chapterOfLevel(passed));
        end({.stars = 0, .level = passed});
        driver.tap(button);
        ASSERT_TRUE(isShown(target)) << sent;
        EXPECT_FALSE(isShown("wndForce"));
        EXPECT_EQ(events, "");
        kxWndScene::current().found(target)->hide();
        EXPECT_TRUE(isShown("wndForceLevel")) << "he is back where he came from";
    }
}

// The jump to the new function bypasses the buttons of the result window, so it has to clear away
// the battle and the windows of the mode itself. No event of victory may follow, or the mode would
// carry on behind the new window.
TEST_F(AfterFight, WhoeverFollowsANewFunctionLeavesHisVictory) {
    end({.level = passLevelBefore(false)});
    ASSERT_TRUE(checkShowNewFuncWnd(*kxFunctionUnlockTable.getRecord(EFuncType::Arena)));
    driver.run(2);
    driver.tap("show_newfunc/go");
    EXPECT_FALSE(g_CombatSystem->isFighting()) << "or no other fight could begin";
    EXPECT_FALSE(isWndShown("wndBalanceWin") || isWndShown("wndForce"));
    EXPECT_EQ(events, "");
}

TEST_F(AfterFight, FormationsAreNoAdviceWhileTheyAreLocked) {
    // The advice about formations unlocks somewhere between these two levels; the one about
    // collecting heroes is there at both.
    for (int level : {10, 18}) {
        auto role = *gameData<RoleBaseInfo>();
        role.Level = level;
        give(role);
        end({.stars = 0});
        EXPECT_EQ(driver.find("btnFormation") != nullptr, level == 18);
        EXPECT_TRUE(driver.find("btnHeroCollect"));
        driver.tap("btnReturn");
    }
}

TEST_F(AfterFight, TheBarRunsThroughEveryLevelGained) {
    // The short time leaves the bar still running when the counting starts.
    end({.levelsGained = 2}, 0.9);
    int fills = 0;
    Node& bar = *found<kxBalanceWinWnd>()->find("progressRoleExp");
    for (int frame = 0; frame < 90; ++frame) {
        double before = bar.percent();
        driver.frame();
        // A fall from above 90 to below 10 within one frame is the bar starting over, so two
        // gained levels make two falls.
        fills += before > 90 && bar.percent() < 10;
    }
    EXPECT_EQ(fills, 2);
    EXPECT_EQ(text("lbExpGained"), "经验值+240");
    EXPECT_TRUE(driver.find("award6")) << "experience takes no place";
}

// The first victory is hidden after 0.1 s, in the middle of its entrance, with its awards and
// heroes still due to appear. The second has neither awards nor a third hero, so anything left
// over would be seen.
TEST_F(AfterFight, NothingOfOneVictoryTurnsUpInTheNext) {
    end({}, 0.1);
    hide<kxBalanceWinWnd>();
    end({.combatType = COMBAT_TYPE_ARENA, .awards = "[]", .heroes = {heldHero(0), 0, 171}});
    for (const char* gone : {"hero3", "award1", "lbExpGained", "nodeStar"}) EXPECT_FALSE(driver.find(gone)) << gone;
    // Comparing the two as booleans demands that exactly one of them is shown.
    EXPECT_NE(!driver.find("balance_win/hero1"), !driver.find("balance_win/hero2")) << "one is not the player's";
    EXPECT_TRUE(driver.find("btnReturn"));
}

// The double drop of the trial runs for another 900 s. That of the force mode ended a second ago,
// and the elite mode has none, so only the trial is marked.
TEST_F(AfterFight, AwardsAreMarkedWhileTheirModeDropsDouble) {
    double now = kTimeHandler.getServerTime();
    give(OperateInfo{.DoubleDropList = {{{.StartTm = now - 9, .EndTm = now + 900}, EFuncType::TrialRoundKill},
                                        {{.StartTm = now - 9, .EndTm = now - 1}, EFuncType::Force}}});
    for (int combatType : {COMBAT_TYPE_TRIAL, COMBAT_TYPE_FORCE, COMBAT_TYPE_FORCEELITE}) {
        end({.combatType = combatType});
        EXPECT_EQ(driver.find("spriteDouble1") != nullptr, combatType == COMBAT_TYPE_TRIAL) << combatType;
        driver.tap("btnReturn");
    }
}

// ---- Statistics ----

TEST_F(AfterFight, StatisticsCountUpOnceAndOutliveTheBattle) {
    end({.combatType = COMBAT_TYPE_ARENA});
    // Taken while the battle still exists, because leaveBattle() follows before the last
    // comparison.
    FightStats stats = currentFightStats();
    std::string most = str(std::ceil(stats.most(&FighterStats::dealt)));
    driver.tap("btnDamageStat");
    driver.run(1);
    // The figures are still counting up after one second, so the highest cannot be there yet.
    EXPECT_FALSE(shows(most, "balance_data"));
    leaveBattle();
    driver.tap("tabs/heroes");
    driver.tap("tabs/data");
    // Coming back to the tab shows the final figure at once, with no time run since, and without
    // the battle it came from.
    EXPECT_TRUE(shows(most, "balance_data"));
    EXPECT_EQ(text("enemyPlayer/roleName"), "无双温侯");
}

// The figures grow over a fixed time: 0.8 s is about half of it, and 1.4 s is enough for the
// longest bar. The player's own level reads 30, while the enemy's side shows == in its place.
TEST_F(AfterFight, ARecordHidesTheEnemysLevelsAndToleratesMissingSides) {
    showBalanceAck(json(kArenaRecord).root());
    driver.run(0.8);
    EXPECT_EQ(percent("listLeft/bar1"), 50) << "half of the most is reached in half of the time";
    EXPECT_LT(percent("listRight/bar1"), 70);
    driver.run(0.6);
    EXPECT_EQ(percent("listRight/bar1"), 99);
    EXPECT_TRUE(shows("==", "listRight"));
    EXPECT_TRUE(shows("30", "listLeft"));
    EXPECT_EQ(text("result"), "战 败");

    // An empty list and an empty object both count as a side without fighters. No rows are made,
    // and the title names neither victory nor defeat.
    showBalanceAck(json(R"({"Self":[],"Enemy":{}})").root());
    EXPECT_FALSE(driver.find("tb_balance_data"));
    EXPECT_EQ(text("result"), "结 算");
}

// Below 1000 the decimals are cut off, so 999.9 gives 999. Above that one decimal is kept and
// rounded: 45678 gives 45.7k. The unit is chosen before the rounding, which is why 999960 becomes
// 1000.0k and not 1.0m.
TEST(Statistics, AttributesAreShortened) {
    std::pair<double, const char*> cases[] = {
        {999.9, "999"}, {1000, "1.0k"}, {45'678, "45.7k"}, {999'960, "1000.0k"}, {2'500'000, "2.5m"}};
    for (auto [value, text] : cases) EXPECT_EQ(kxBalanceHeroItem::formatPower(value), text);
}

}  // namespace
}  // namespace kx
