/*
 * Checks the idle expedition's windows, its moving display and the rules behind them without a
 * server. Tests set the progress, open the main window through enter and use tap to get the
 * request that a control sends. Server answers are written by hand, and the driver moves time on
 * so that fights, charges and gains can run. Some rules are asked of the handler directly, with no
 * window open.
 */
#include "../in_game.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/combat/mode.h"
#include "gamecore/player/formation.h"
#include "gamecore/tables/idle.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/battle/fight_routing.h"
#include "gamelogic/idle/idle_force_wnd.h"
#include "gamelogic/idle/openers.h"
#include "gamelogic/shared/input_block.h"
#include "idle_state.h"
#include "platform/sys/store.h"

namespace kx {
namespace {
using namespace idle;

class IdleWindows : public InGame {
protected:
    IdleWindows() {
        // Clears what the idle windows remembered in earlier tests, such as a chapter already
        // presented. The loop walks over a copy of the entries, because set changes the store
        // meanwhile.
        for (const auto& [key, value] : Store::Entries(store().all()))
            if (key.find("_idle_") != key.npos) store().set(key, "");
    }
    // Answers the player list at once, so that the wait for it does not block the first tap. It
    // can be called again in a test to enter the window anew.
    kxIdleForceWnd& enter() {
        auto& wnd = open<kxIdleForceWnd>();
        answer(MSG_ID::GS_Idle_PlayerList_Ack, R"({"PlayerList":[]})");
        driver.run(0.2);
        return wnd;
    }
    // Returns only the request caused by this tap, or an empty string. The handler is restarted
    // after the tap, because no answer will come to end the wait.
    std::string tap(std::string_view control) {
        sent.clear();
        driver.tap(control);
        g_WsMsgHandler.start();
        driver.run(0.5);
        return sent;
    }
    // A missing label gives a text that no case expects, so the check fails with a message instead
    // of reading through a null pointer.
    std::string text(std::string_view label) {
        auto* found = dynamic_cast<Label*>(driver.find(label));
        return found ? found->text() : "(not shown)";
    }
    static void grantFastGain(int used) {
        answer(MSG_ID::GS_Idle_FastGain_Ack,
               str(R"({"IdleInfo":{"LevelId":1003,"FastGain":)", used, R"(},"AwardList":)", toJson(gains()), '}'));
    }
};

// Without a listing, the award of chapter 4 is ready after level 4016 even though the player's
// level is only 24. After 6016 all six chapters count as passed, but the sixth award is ready only
// when the server lists it.
TEST_F(IdleWindows, FirstPassAwardsFollowProgressUnlessTheServerListsThem) {
    using enum ECommonState;
    struct {
        int passed;
        std::vector<IdleChapterState> listed;
        int chapter;
        ECommonState state;
        int passedChapters;
    } cases[] = {{0, {}, 1, NO, 0},     {1007, {}, 1, NO, 0},
                 {4016, {}, 4, YES, 4}, {2001, {{1, END}}, 1, END, 1},
                 {6016, {}, 6, NO, 6},  {6016, {{6, YES}}, 6, YES, 6}};
    for (auto& one : cases) {
        setState(one.passed, 0, 0, one.listed);
        setPlayerLevel(one.passed == 4016 ? 24 : 40);
        EXPECT_EQ(kIdleHandler.getFirstAwardState(one.chapter), one.state) << one.passed;
        EXPECT_EQ(kIdleHandler.passedChapters(), one.passedChapters) << one.passed;
    }
    setState(2001);
    EXPECT_TRUE(kIdleHandler.hasRedPoint());
    // Before the feature is unlocked no red point may show.
    story::setNewcomerState();
    EXPECT_FALSE(kIdleHandler.hasRedPoint()) << "locked";
}

TEST_F(IdleWindows, WavesOfTwoThreeAndFiveFallAndTheGroundStopsDuringFights) {
    setState(1003);
    kxIdleSystem& display = enter().display();
    std::vector<std::size_t> waves;
    bool rested = false, dropped = false;
    // Allows at most 3600 frames, two minutes at 30 frames a second, and stops at the fourth wave.
    for (int frame = 0, first = 0; frame < 30 * 120 && waves.size() < 4; ++frame) {
        auto& enemies = display.rightPlayer().heros;
        // A new first enemy marks a new wave. As first starts at 0, the opening wave is counted
        // too.
        if (std::exchange(first, enemies.front()->gid()) != enemies.front()->gid()) waves.push_back(enemies.size());
        if (display.isAllNpcInFight()) rested |= display.groundSpeed() == 0;
        dropped |= display.batchGold().count() > 0;
        driver.frame();
    }
    // The sizes start over after the wave of five. The loop ends as the fourth wave appears, when
    // the ground is moving again.
    EXPECT_EQ(waves, (std::vector<std::size_t>{2, 3, 5, 2}));
    EXPECT_TRUE(rested && dropped);
    EXPECT_EQ(display.groundSpeed(), IDLE_SCENE_MOVE_SPEED);
}

TEST_F(IdleWindows, TheFormationIsDrawnOverEnemiesOfEveryLane) {
    setState(1003);
    kxIdleSystem& display = enter().display();
    driver.waitFor("the enemies", [&] { return display.isAllNpcInFight(); });
    // Compares every pair, so even the hero drawn lowest must be above the enemy drawn highest.
    for (auto& hero : display.leftPlayer().heros)
        for (auto& enemy : display.rightPlayer().heros) EXPECT_GT(hero->puppet().order(), enemy->puppet().order());
}

TEST_F(IdleWindows, TheDisplayRestartsOnlyWhenTheHeroesChangeEvenDuringTheirEntrance) {
    setState(1003);
    kFormation.slots = {2001, 2002};
    kxIdleSystem& display = enter().display();
    int first = display.leftPlayer().heros.front()->gid();
    // The same heroes in other slots, with a gap between them, are no change. The unchanged gid
    // proves that the fighters were not made again.
    kFormation.slots = {2002, 0, 2001};
    enter();
    EXPECT_EQ(display.leftPlayer().heros.front()->gid(), first);

    // Seven slots are filled but only five fighters may appear. Two events and another entry
    // follow at once, while the heroes are still coming in.
    kFormation.slots = {2001, 2009, 2002, 2004, 2014, 2007, 3008};
    sendEvent(Event_Update_Formation);
    sendEvent(Event_Update_Formation);
    enter();
    ASSERT_EQ(display.leftPlayer().heros.size(), 5u);
    EXPECT_EQ(display.leftPlayer().heros[3]->row().attackRange, 1) << "melee heroes come first";
    driver.run(2);
    EXPECT_EQ(display.state(), IdleState::Fight);
}

TEST_F(IdleWindows, AFastGainIsShownAfterItsChargeHoweverThatEnds) {
    enum Case { Played, Doubled, NoHeroes, HiddenMeanwhile, ClosedBefore };
    // A fast gain's answer is held back while its charge is played. After 2 seconds the input is
    // still blocked and the count is still 0; 0.8 seconds later it is applied. A second answer, an
    // empty formation or hiding the window must not lose it, and with the window closed beforehand
    // it needs no charge.
    for (Case one : {Played, Doubled, NoHeroes, HiddenMeanwhile, ClosedBefore}) {
        SCOPED_TRACE(one);
        setState(1003);
        kFormation.slots = {one == NoHeroes ? 0 : 2001};
        auto& wnd = enter();
        if (one == ClosedBefore) wnd.hide();
        grantFastGain(1);
        if (one != ClosedBefore) {
            driver.run(2);
            EXPECT_TRUE(kxModelWnd::isBlocking() && !driver.find("idle_fastaward"));
            EXPECT_EQ(kIdleHandler.info().FastGain, 0);
        }
        // The second answer arrives during the first one's charge, and the later count of 2 must
        // remain.
        if (one == Doubled) grantFastGain(2);
        if (one == HiddenMeanwhile) wnd.hide();
        driver.run(0.8);
        EXPECT_FALSE(kxModelWnd::isBlocking());
        EXPECT_EQ(kIdleHandler.info().FastGain, one == Doubled ? 2 : 1);
        // Closes the award so that the next case does not find it still open.
        tap("idle_fastaward/close");
    }
}

TEST_F(IdleWindows, AFastGainNeedsAUseAndItsDiamonds) {
    int allowed = kIdleHandler.fastGains().allowed;
    // The first use is free and the second costs 20, so 19 diamonds send nothing. Once the allowed
    // number is used up, even 999 diamonds do not help.
    struct {
        int used, diamonds;
        const char* price;
        bool asks;
    } cases[] = {{0, 0, "0", true}, {1, 20, "20", true}, {allowed, 999, "50", false}, {1, 19, "20", false}};
    for (auto& one : cases) {
        setState(1003, 0, one.used);
        haveMoney(EMoneyType::Diamond, one.diamonds);
        showIdleFast();
        driver.run(0.3);
        EXPECT_EQ(text("lbPrice"), one.price);
        EXPECT_EQ(tap("btnUse").starts_with("gs.idle.fastgain"), one.asks) << one.used << ' ' << one.diamonds;
    }
}

TEST_F(IdleWindows, GainsAreCollectedFromAMinuteOnAlsoByClosing) {
    setState(0);
    enter();
    EXPECT_EQ(tap("btnAward"), "");
    // At 56 seconds closing sends nothing. The next 5 seconds carry the gains past the minute, and
    // then closing collects them.
    setState(1003, 56);
    showIdleAward();
    EXPECT_EQ(tap("idle_award/close"), "");
    showIdleAward();
    driver.run(5);
    EXPECT_EQ(tap("idle_award/close"), "gs.idle.getgain {}");
    // 50000 seconds are almost 14 hours, but the displayed time stops at 12.
    setState(1003, 50000);
    showIdleAward();
    EXPECT_EQ(text("idle_award/lbTime"), "12:00:00");
}

TEST_F(IdleWindows, CollectedCoinsArriveAndTheirStarsFade) {
    setState(1003);
    int arrived = 0;
    auto coins = make<kxBatchGold>(CoinTargets{.onArrival = [&](EMoneyType) { ++arrived; }});
    coins->emitGold();
    std::size_t mostStars = 0;
    for (int frame = 0; frame < 30 * 6; ++frame) {
        // The coins are updated by hand for 6 seconds, apart from any window, so nothing else can
        // move or remove them.
        coins->update(1 / 30.);
        mostStars = std::max(mostStars, coins->stars().count());
    }
    EXPECT_EQ(arrived, 100);
    EXPECT_GT(mostStars, 0u);
    // Both sums must be zero: no coin is left under way and no star remains unfaded.
    EXPECT_EQ(coins->count() + coins->stars().count(), 0u);
}

TEST_F(IdleWindows, ALockedChapterWaitsForTheLevelAndIsThenPresentedOnce) {
    setState(4016);
    setPlayerLevel(24);
    enter();
    EXPECT_FALSE(driver.find("btnBoss"));
    // At level 24 the button only gives a bubble. At 25 the same button presents the chapter.
    tap("btnGoto");
    EXPECT_TRUE(driver.find("bubble"));
    setPlayerLevel(25);
    tap("btnGoto");
    EXPECT_EQ(text("show_newchapter/name"), kxIdleChapterTable.getRecordName(5));
    driver.waitFor("talk/btnTouch");
    while (driver.find("talk/btnTouch")) tap("talk/btnTouch");
    // Entering again must find the presentation remembered, so neither the chapter nor its talk
    // returns.
    enter();
    EXPECT_FALSE(driver.find("show_newchapter") || driver.find("talk"));
    EXPECT_TRUE(driver.find("btnBoss"));
}

// The next level is offered only if the one just fought is the furthest passed and is not the
// last. After 2003 with 2004 already passed, or after 6016, nothing new is left.
TEST_F(IdleWindows, AVictoryLeadsOnWhileANewLevelIsLeft) {
    struct {
        int fought, passed;
        bool leadsOn;
    } cases[] = {{2003, 2003, true}, {2003, 2004, false}, {6015, 6015, true}, {6016, 6016, false}};
    for (auto& one : cases) {
        setState(one.passed);
        // The routing takes the fought level from the data of the fight's ready answer, so just
        // that field is supplied.
        g_CombatSystem->combatData.fightReadyAckData = *JsonDoc::parse(str(R"({"LevelId":)", one.fought, '}'));
        EXPECT_EQ(fightRouting(COMBAT_TYPE_IDLE).hasNext(), one.leadsOn) << one.fought;
    }
}

TEST_F(IdleWindows, AbsurdAnswersDoNoHarm) {
    // Each of the two bodies is sent as each of the six answers, so a message also meets fields
    // meant for another one.
    setState(1003);
    enter();
    for (const char* json : {"{}", R"({"LevelId":77,"IdleInfo":{"LevelId":77,"FastGain":-4},"PlayerList":[{}]})"})
        for (MSG_ID id :
             {MSG_ID::GS_Idle_Data_Ack, MSG_ID::GS_Idle_PlayerList_Ack, MSG_ID::GS_Idle_GetGain_Ack,
              MSG_ID::GS_Idle_PassChapterAward_Ack, MSG_ID::GS_Idle_FightPreview_Ack, MSG_ID::GS_Idle_FastGain_Ack})
            answer(id, json);
    driver.run(3);
    // The progress now names a level that no table row has. The boss button must then neither open
    // a window nor leave the input blocked.
    enter().onBoss();
    driver.run(1);
    EXPECT_FALSE(kxModelWnd::isBlocking() || driver.find("embattle") || driver.find("error_dialog"));
    // The complaint about level 77 is expected. It is taken out here because the fixture fails a
    // test that ends with any complaint.
    EXPECT_NE(std::exchange(complaints, "").find("there is no idle level 77"), std::string::npos);
}

}  // namespace
}  // namespace kx
