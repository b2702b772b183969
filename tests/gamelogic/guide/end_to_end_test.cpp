/*
 * Plays the tutorial from an empty device to its end, against a local server that can be told to
 * answer late, refuse, stay silent or close the connection. The tests move through the story with
 * followUntil(), which obeys the guide until a condition holds, and then disturb it and check that
 * the finger returns or lets the player go. Progress is read from the current level, from the
 * milestones reported and from the window in front. The shared helpers bring a player to the map,
 * to a later chapter or into a defeat.
 */
#include "follower.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/idle.h"
#include "gamecore/player/local_settings.h"
#include "gamecore/player/story.h"
#include "gamecore/player/trial.h"
#include "gamecore/tables/function_unlock.h"
#include "gamelogic/city/openers.h"
#include "gamelogic/guide/first_battle/first_combat.h"
#include "gamelogic/guide/prologue_wnds.h"
#include "gamelogic/login/role_create_wnd.h"
#include "gamelogic/story/openers.h"
#include "localserver/world/holdings.h"
#include "network/msg_fight.h"
#include "network/ws_msg_handler.h"

namespace kx {
namespace {

constexpr int kZhangfei = 2004, kMenghuo = 2010, kZhurong = 2013, kFazheng = 2008;

// The level the player has to win next, so 1002 means that 1001 has been won.
int currentLevel() { return kForceHandler.getCurForceLevelId(); }

class Tutorial : public Follower {
protected:
    // Skips the first battle and stops with the finger on the first city.
    void beginOnTheMap() {
        becomeNewcomer();
        // The guide of the first battle has to stop before its window is hidden, and the role is
        // then created directly. The guide takes over again on the map, where the finger marks the
        // end of this helper.
        g_Guide->stopCurGuideStep();
        hide<kxGuideFirstWnd>();
        open<kxRoleCreateWnd>();
        driver->run(1);
        nameRole();
        followUntil([this] { return driver->find("guide/btnFunc"); });
    }

    // Begins in the city with no guide running, strong enough for the first fight of every mode.
    void beginAsVeteran(int level, int chapter) {
        beginOnTheMap();
        // The id is read while the client still runs, because the changes below are made on the
        // server after end().
        std::int64_t role = g_Self.getPlayerId();
        end();
        commands::setLevel(role, level);
        commands::setChapter(role, chapter);
        for (int hero : {kZhurong, kMenghuo, 2001}) commands::give(role, {{EResourceType::Hero, hero, 1}});
        commands::edit(role, [level](Role& role) {
            Holdings holdings(role);
            // The loop runs over a copy of the list, since put() changes the stored heroes while
            // it goes on. The copy lives until the loop ends.
            for (int cell = 0; const auto& held : HeroList(role.read<HeroList>())) {
                HeldHero hero = *held;
                hero.HeroBaseInfo.Level = level;
                holdings.put(hero);
                // Heroes take every second cell: the first goes to cell 0, the second to 2, the
                // third to 4.
                role.record<BattleLayout>().Layout[2 * cell++] = heldKey(hero);
            }
            holdings.settle();
        });
        // The records were changed behind the client's back, so it must log in again to read them.
        restart();
        driver->run(1);
        closeAllBut("wndMain");
    }

    // Tampers with the fight from inside the condition, which is evaluated again and again until
    // the window of defeat is in front. It waits for round 1, when the battle has really begun,
    // and then takes all hit points from the left side, the player's.
    void loseTheNextFight() {
        followUntil([] {
            const Battle* battle = g_CombatSystem->battle();
            if (battle && battle->round.curRound > 0)
                for (kxHero* hero : battle->left.heros) hero->curHp = 0;
            return isInFront("wndBalanceLose");
        });
    }

    void learnWithAnswersAfter(double seconds, Size window) {
        constexpr double kLongest = 3600;
        // The window size must be set before the client starts in becomeNewcomer(). The delay is
        // set after it, so it slows the answers from there on.
        screen = window;
        becomeNewcomer();
        servers->game.trouble.delay = seconds;
        // The whole tutorial takes far longer than a single step, above all when each answer is
        // late, so the limit is raised to an hour.
        followUntil([] { return !g_Guide->isGuiding(); }, kLongest);
        servers->game.trouble = {};
        EXPECT_EQ(currentLevel(), 3002);
        EXPECT_TRUE(hasReached("mainlevel_start_3001"));
    }

    // Starts the fourth chapter's step and has the server refuse the first level's line-up, which frees the player.
    void refuseTheLineUpOfChapter4() {
        allow("");
        beginAsVeteran(30, 4);
        ASSERT_TRUE(execGuide(GUIDE_STEP_CHAPTER4));
        followUntil([this] { return isInFront("wndForceLevel") && driver->find("guide/btnFunc"); });
        // Only the answer to this one tap is refused. Running one second past the guide's patience
        // makes it give the step up, and the trouble is cleared afterwards so that later requests
        // succeed.
        servers->game.trouble = {.refusal = static_cast<int>(EErrorCode::NotPossible)};
        driver->tap("guide/btnFunc");
        driver->run(GuideScript::kPatience + 1);
        servers->game.trouble = {};
        // The two checks belong together: the step still counts as running, but its finger is
        // gone. The tests that call this start from that state.
        ASSERT_TRUE(g_Guide->isGuiding());
        ASSERT_FALSE(driver->find("guide"));
    }
};

TEST_F(Tutorial, LeadsFromAnEmptyMachineToTheThirdChapter) {
    album = "first";
    becomeNewcomer();
    // Stops right at the end of the first battle, while its battle object still exists, to compare
    // exact hit points. They hold only as long as this fight runs the same way each time.
    followUntil([this] { return driver->find("first_battle_end"); });
    Battle& battle = *g_CombatSystem->battle();
    EXPECT_EQ(kxFirstCombat::unit(battle, kxFirstCombat::Boss).curHp, 9'280'004);
    EXPECT_EQ(kxFirstCombat::unit(battle, kxFirstCombat::Shuijing).curHp, 200'000);
    EXPECT_EQ(kxFirstCombat::unit(battle, kxFirstCombat::Zuoci).curHp, 200'000);
    EXPECT_EQ(kxFirstCombat::unit(battle, kxFirstCombat::Yuji).curHp, 1'200'000);

    followToTheEnd();
    EXPECT_EQ(currentLevel(), 3002);
    // Comparing whole vectors also fixes the order, so a milestone that is missing, reported twice
    // or out of turn fails here.
    EXPECT_EQ(milestones(), (std::vector<std::string>{"first_battle_start",   "first_battle_end",
                                                      "login_world_map_1",    "mainlevel_start_1001",
                                                      "mainlevel_start_1002", "hero_zhurong",
                                                      "mainlevel_start_1003", "mainlevel_start_1004",
                                                      "login_world_map_2",    "login_bar",
                                                      "bar_hero_1",           "login_maincity_1",
                                                      "login_hero_list",      "hero_upgrade",
                                                      "login_formation",      "login_world_map_3",
                                                      "mainlevel_start_2001", "mainlevel_start_2002",
                                                      "mainlevel_start_2003", "mainlevel_start_2004",
                                                      "login_maincity_2",     "hero_wear_equip",
                                                      "hero_equip_upgrade",   "login_world_map_4",
                                                      "mainlevel_start_3001"}));
    EXPECT_TRUE(g_Guide->godTaught);
    EXPECT_TRUE(g_CombatSystem->isAutoCombat());
    for (int hero : {kZhangfei, kZhurong, kMenghuo}) {
        ASSERT_TRUE(kFormation.isWorking(hero)) << hero;
        EXPECT_EQ(kHeroHandler.find(hero)->HeroBaseInfo.Level, 4) << hero;
    }
    for (int hero : {kZhurong, kMenghuo})
        for (EEquipType slot : {EEquipType::Weapon, EEquipType::Mount, EEquipType::Cloak}) {
            auto piece = kHeroHandler.getHeroEquipByPos(hero, slot);
            // A slot without a piece counts as level 0, so it fails the check instead of being
            // dereferenced.
            EXPECT_GT(piece ? piece->Level : 0, 4) << hero << ", slot " << static_cast<int>(slot);
        }
}

// The two tests use different delays and also different shapes of screen, 4:3 here and a very wide
// one below, so the finger has to find its buttons on both.
TEST_F(Tutorial, WaitsForSlowServers) { learnWithAnswersAfter(3, {1280, 960}); }
TEST_F(Tutorial, WaitsForVerySlowServers) { learnWithAnswersAfter(8, {2340, 1080}); }

TEST_F(Tutorial, GoesOnAfterARestartAtEachMilestone) {
    becomeNewcomer();
    while (g_Guide->isGuiding()) {
        // The lambda is made anew in each pass, so known holds the number of milestones at the
        // start of that pass. The wait ends with the next one, or with the end of the guide when
        // none is left.
        followUntil([known = milestones().size()] { return milestones().size() > known || !g_Guide->isGuiding(); });
        if (!g_Guide->isGuiding()) break;
        restart();
        // Without a name the role has not been created yet, so the client must begin again with
        // the first window instead of the map.
        if (g_Self.getName().empty()) driver->waitFor("guide_first");  // the story begins anew
        EXPECT_TRUE(g_Guide->isGuiding());
    }
    EXPECT_EQ(currentLevel(), 3002);
    EXPECT_EQ(kFormation.getWorkingHeroCount(), 3);
}

TEST_F(Tutorial, OnlyTheFingerTakesTouches) {
    beginOnTheMap();
    // The chest lies away from the finger. The tap must bring up only the shadow that points back
    // to the finger, which is gone within a second, and the map must stay in front.
    driver->tapAt(driver->place("chest1/box"));
    EXPECT_TRUE(driver->find("guide/layerShadow"));
    driver->run(1);
    EXPECT_FALSE(driver->find("guide/layerShadow"));
    EXPECT_TRUE(isInFront("wndForce"));
}

TEST_F(Tutorial, AWideButtonIsTappedAtItsEndsToo) {
    beginOnTheMap();
    followUntil([this] { return isInFront("wndEmbattle") && driver->find("guide/btnFunc"); });
    Node* fight = driver->find("embattle/btnFight");
    // Two units from the left edge at half height is still on the button but far from its middle,
    // where the finger points.
    tapScreen(fight->screenPoint({2, fight->size().height / 2}));
    driver->waitFor("the fight", [this] { return !isInFront("wndEmbattle"); });
}

TEST_F(Tutorial, ASecondTapInTheSameFrameDoesNotGetPastTheFinger) {
    beginOnTheMap();
    followUntil([this] { return isInFront("wndEmbattle") && driver->find("guide/btnFunc"); });
    Point close = driver->place("embattle/close");
    // Both taps go in with no frame between them. The first ends the finger's hold, and the second
    // must not reach the button that closes the window before the guide has gone on.
    tapScreen(driver->place("guide/btnFunc"));
    tapScreen(close);
    EXPECT_TRUE(isInFront("wndEmbattle"));
}

TEST_F(Tutorial, OneVeryLongFrameDoesNotBreakOffALesson) {
    beginOnTheMap();
    followUntil([this] { return isInFront("wndEmbattle") && driver->find("guide/btnFunc"); });
    tapScreen(driver->place("guide/btnFunc"));
    // One update reports twice the guide's patience at once, as after a long stall. The time since
    // the tap must not be taken as proof that the step has failed.
    g_Guide->update(2 * GuideScript::kPatience);
    EXPECT_TRUE(isInFront("wndEmbattle")) << "a new try would have returned to the map";
}

TEST_F(Tutorial, AsksAgainAfterARefusalAndLetsGoWhenNothingHelps) {
    allow("");
    beginOnTheMap();
    // Refuses the answer to one tap of the finger and waits until the guide either points again or
    // gives up. The refusal is lifted before the next try, so each call costs exactly one attempt.
    // The window must stay in front in both cases.
    auto refuseIn = [this](std::string_view window) {
        followUntil([=, this] { return isInFront(window) && driver->find("guide/btnFunc"); });
        servers->game.trouble = {.refusal = static_cast<int>(EErrorCode::NotPossible)};
        driver->tap("guide/btnFunc");
        driver->run(0.5);
        servers->game.trouble = {};
        driver->waitFor("the next try", [this] { return driver->find("guide/btnFunc") || !g_Guide->isGuiding(); }, 3.5);
        EXPECT_TRUE(isInFront(window));
    };
    // A single refusal is overcome, here and in the bar, and the story goes on. The success
    // between also means that the three refusals below count from the start: the third one in a
    // row ends the guide.
    refuseIn("wndEmbattle");
    followUntil([] { return currentLevel() == 2001; });
    refuseIn("wndBar");
    followUntil([] { return kHeroHandler.find(kMenghuo) != nullptr; });

    for (int tries = 0; tries < 3; ++tries) refuseIn("wndEmbattle");
    EXPECT_FALSE(g_Guide->isGuiding());
    EXPECT_FALSE(driver->find("guide"));
}

TEST_F(Tutorial, LeavesTheQuestionAfterALostConnectionToThePlayer) {
    allow("");
    beginOnTheMap();
    g_WsMsgHandler.giveUp();
    // Nobody answers the question about the connection for twice the guide's patience. The finger
    // must neither cover it nor press its button, so the tap on retry comes from the test.
    driver->run(2 * GuideScript::kPatience);
    driver->tap("wsconnectwait/retry");
    followUntil([] { return currentLevel() == 1002; });
    EXPECT_TRUE(g_Guide->isGuiding());
}

// What the finger has asked for does not come when the connection is lost.
TEST_F(Tutorial, GoesOnSoonAfterALostConnection) {
    allow("");
    beginOnTheMap();
    auto loseTheAnswerAt = [this](std::string_view window, int level) {
        SCOPED_TRACE(window);
        // The level is part of the condition because the story visits the same window more than
        // once: wndHeroEquipDetail comes up at 2001 and again at 3001.
        followUntil(
            [=, this] { return currentLevel() == level && isInFront(window) && driver->find("guide/btnFunc"); });
        // The server stays silent after the tap, so the client must notice the loss by itself. Its
        // answers are switched on again after 11 seconds, and the test goes on only when the link
        // is ready.
        servers->game.trouble.silent = true;
        driver->tap("guide/btnFunc");
        driver->run(11);
        servers->game.trouble = {};
        driver->waitFor("the connection", [] { return g_WsMsgHandler.link() == Link::Ready; });
        driver->run(2.5);
        // The hero may have been granted although the answer got lost, and then the card is shown
        // after the reconnection. It has to be dismissed before the guide can continue.
        if (driver->find("bar_herocard")) {
            driver->tap("bar_herocard/btnContinue");
            driver->run(2.5);
        }
        // The story may go on with a talk instead of a finger, so either one counts as being back.
        EXPECT_TRUE(driver->find("guide/btnFunc") || isInFront("wndGuideTalk"));
    };
    // The calls follow the order of the story. followUntil() only moves forward, so a call put in
    // the wrong place would wait for a window already passed.
    loseTheAnswerAt("wndEmbattle", 1002);
    loseTheAnswerAt("wndForceLevel", 1003);  // the box that holds a hero
    loseTheAnswerAt("wndBar", 2001);
    loseTheAnswerAt("wndHeroEquipDetail", 2001);
    loseTheAnswerAt("wndForceAward", 3001);
    EXPECT_TRUE(isInFront("wndForceLevel"));
    loseTheAnswerAt("wndEquipSelect", 3001);
    followUntil([this] { return driver->find("upgrade"); });
    loseTheAnswerAt("wndHeroEquipDetail", 3001);
    followToTheEnd();
    EXPECT_EQ(currentLevel(), 3002);
    auto mount = kHeroHandler.getHeroEquipByPos(kMenghuo, EEquipType::Mount);
    EXPECT_GT(mount ? mount->Level : 0, 4) << "the lesson has gone on";
}

TEST_F(Tutorial, DoesNotCountLostConnectionsAsTries) {
    allow("");
    beginOnTheMap();
    // Four losses are one more than the three failures after which the guide lets go, so it would
    // have ended if they counted.
    for (int losses = 0; losses < 4; ++losses) {
        followUntil([this] { return isInFront("wndEmbattle") && driver->find("guide/btnFunc"); });
        servers->game.trouble.closing = true;
        driver->tap("guide/btnFunc");
        // The trouble is cleared only after the link has gone down. Clearing it earlier could let
        // the request through, and later the reconnection would be closed too.
        driver->waitFor("the loss", [] { return g_WsMsgHandler.link() != Link::Ready; });
        servers->game.trouble = {};
        driver->waitFor("the connection", [] { return g_WsMsgHandler.link() == Link::Ready; });
        driver->waitFor("the finger", [this] { return driver->find("guide/btnFunc"); });
        EXPECT_TRUE(isInFront("wndEmbattle"));
    }
    followUntil([] { return currentLevel() == 1002; });
    EXPECT_TRUE(g_Guide->isGuiding());
}

TEST_F(Tutorial, LetsGoAfterThreeLostFights) {
    beginOnTheMap();
    int defeats = 0;
    // The limit of 5 keeps the loop finite if the guide holds on. It stops by itself after the
    // third defeat, and the tap below shows that the window of defeat then belongs to the player.
    for (; g_Guide->isGuiding() && defeats < 5; ++defeats) {
        loseTheNextFight();
        followUntil([] { return !isInFront("wndBalanceLose") || !g_Guide->isGuiding(); });
    }
    EXPECT_EQ(defeats, 3);
    driver->tap("balance_lose/btnReturn");
}

TEST_F(Tutorial, AfterADefeatThePlayerIsFreeUntilHeFightsAgain) {
    beginOnTheMap();
    followUntil([] { return currentLevel() == 1004; });
    loseTheNextFight();
    // After the guide's full patience there is still no finger, though the guide counts as
    // running: it waits for the player's next fight.
    driver->run(GuideScript::kPatience);
    EXPECT_TRUE(g_Guide->isGuiding());
    EXPECT_FALSE(driver->find("guide"));

    // He looks around, and leaves each window on another tab than the finger expects. Then he finds his own way into an
    // old level. There the finger is back, and its victory leads it to the level he lost.
    for (const char* control :
         {"balance_lose/btnReturn", "force_level/close", "menuCity", "hero", "itemsHero#1/btnTouch", "Skill",
          "heroEquipDetail/close", "herolist/close", "force", "force/btnMainTouch", "force/btnEnter",
          "tb_force_level#2/btnFight", "level/btnFight"}) {
        driver->waitFor(control);
        driver->tap(control);
        driver->run(2);
    }
    driver->waitFor("the finger", [this] { return isInFront("wndEmbattle") && driver->find("guide/btnFunc"); });
    followUntil([] { return isInFront("wndBalanceWin"); });
    followUntil([] { return isInFront("wndForce"); });
    // Winning the old level again brings no progress, so the level to win is still the one he
    // lost.
    EXPECT_EQ(currentLevel(), 1004);

    // The flag was set before the defeat or may have been, so it is cleared here. Only a lesson
    // given from now on can set it again.
    g_Guide->godTaught = false;
    followUntil([] { return currentLevel() == 2001; });
    EXPECT_TRUE(g_Guide->godTaught) << "the lost level still has its lesson";
    followToTheEnd();
    EXPECT_EQ(currentLevel(), 3002);
    EXPECT_EQ(kHeroHandler.find(kZhangfei)->HeroBaseInfo.Level, 4);
}

TEST_F(Tutorial, ADefeatOnEachLevelKeepsNobodyFromItsEnd) {
    beginOnTheMap();
    // The next level is read from the game rather than counted, since numbers jump between
    // chapters, from 1004 to 2001 and from 2004 to 3001.
    for (int level = 1001; level != 3002; level = currentLevel()) {
        SCOPED_TRACE(level);
        loseTheNextFight();
        // On the first two levels the guide itself leads back from the defeat. From 1003 on the
        // test has to ask for the new fight.
        if (level > 1002) driver->tap("balance_lose/btnRetry");
        followUntil([level] { return currentLevel() != level; });
    }
    EXPECT_EQ(kFormation.getWorkingHeroCount(), 3);
}

TEST_F(Tutorial, EveryAccountOfADeviceHasItsOwn) {
    becomeNewcomer();
    followUntil([] { return currentLevel() == 1002; });
    // The client starts again on the same device and switches to a new visitor account. Progress
    // kept for the device instead of the account would let this one skip the story.
    start();
    closeNotices();
    driver->tap("controls/account");
    driver->tap("center/changeAccount");
    driver->tap("login/fastLogin");
    registerAsVisitor();
    closeNotices();
    enter();
    driver->waitFor("guide_first");
    followUntil([] { return currentLevel() == 1002; });
    EXPECT_EQ(milestones(), (std::vector<std::string>{"login_world_map_1", "mainlevel_start_1001"}))
        << "the device has reported the first battle";
}

TEST_F(Tutorial, TheFourthChapterBringsFazheng) {
    beginAsVeteran(9, 4);
    // Everything the lesson makes the player spend: fragments to compose the hero, a piece of
    // equipment, souls and experience to raise him, and five each of the items 4030201 to 4030204.
    // Without enough of them a step couldn't be carried out.
    std::vector<Award> needs{{EResourceType::HeroFrag, kFazheng, 80},
                             {EResourceType::Equip, 2020302, 1},
                             money(EMoneyType::HeroSoul, 10000),
                             money(EMoneyType::HeroExp, 500)};
    for (int soul = 4030201; soul <= 4030204; ++soul) needs.push_back({EResourceType::Item, soul, 5});
    commands::give(g_Self.getPlayerId(), needs);
    driver->run(1);
    album = "chapter4";
    ASSERT_TRUE(execGuide(GUIDE_STEP_CHAPTER4));

    // A touch that a pop-up gets, since it has just come up, is not taken for the lesson's.
    followUntil([this] { return hasReached("hero_fz_quality") && driver->find("guide/btnFunc"); });
    driver->run(0.5);
    Point finger = driver->place("guide/btnFunc");
    // The pop-up opens between the start and the end of the touch. The guide must not count this
    // touch as its own tap, and once the pop-up is dismissed the finger has to be back within two
    // seconds.
    stage().touches().began(1, finger);
    showHeroStarUpWnd(EChenggongType::Phase, kFazheng);
    stage().touches().ended(1, finger);
    driver->run(2);
    driver->tap("show_starup/touch");
    driver->waitFor("the finger", [this] { return driver->find("guide/btnFunc"); }, 2);

    followToTheEnd();
    ASSERT_TRUE(kFormation.isWorking(kFazheng));
    EXPECT_EQ(kHeroHandler.find(kFazheng)->HeroBaseInfo.QualityLevel, 5);
    EXPECT_EQ(gameData<BattleLayout>()->ZhanweiId, 4);
    // The lesson ends at the first level of the chapter, and the battle that follows must come up
    // without the finger.
    driver->waitFor("the unguided battle", [] { return isInFront("wndCombat"); });
    for (const char* milestone :
         {"login_maincity_3", "hero_fz_compose", "hero_fz_upgrade", "hero_fz_quality", "hero_fz_wear_equip",
          "hero_fz_equip_upgrade", "fast_zhanwei", "change_zhanwei", "mainlevel_start_4001"})
        EXPECT_TRUE(hasReached(milestone)) << milestone;
}

TEST_F(Tutorial, AfterARefusalInChapter4ABattleTeachesSkippingAndLeadsToTheNextLevel) {
    refuseTheLineUpOfChapter4();
    // The finger is gone after the refusal, so the request is sent directly, as if the player had
    // found his own way into the fight. The guide has to join in again from there.
    send(GS_Force_FightStart_Req{.LevelId = 4001});
    followUntil([] { return isInFront("wndGuideTalk"); }, 60);  // the talk on skipping, after the level's own
    followToTheEnd();
    driver->waitFor("the next battle", [] { return currentLevel() == 4002 && isInFront("wndCombat"); });
}

TEST_F(Tutorial, AfterARefusalInChapter4ItsLastVictoryLeadsToTheBoxes) {
    refuseTheLineUpOfChapter4();
    // With chapter 5 reached, all of chapter 4 counts as won, so the fight at 4002 must lead to
    // the end of the lesson and not to another level.
    commands::setChapter(g_Self.getPlayerId(), 5);
    driver->run(1);
    send(GS_Force_FightStart_Req{.LevelId = 4002});
    // Both windows are asked for, because the talk must stand in front of the level list and not
    // over the battle or the map.
    followUntil([] { return isInFront("wndGuideTalk") && isWndShown("wndForceLevel"); });
    EXPECT_FALSE(kForceHandler.hasForceAwardNotify(4));
    followToTheEnd();
    driver->tap("menuCity");
    driver->waitFor("what the story has opened", [this] { return driver->find("show_newfunc"); });
}

TEST_F(Tutorial, TheFourthStepWaitsForAVictoryWhenItBeginsInChapter3) {
    beginAsVeteran(30, 3);
    followToTheEnd();
    ASSERT_EQ(currentLevel(), 3002);
    closeAllBut("wndMain");
    ASSERT_TRUE(execGuide(GUIDE_STEP_LEVEL004));
    // The step has begun, but chapter 3 isn't finished, so no finger may appear during the guide's
    // whole patience. The fight at 3002 then sets it going, through 3008 and on to 4001.
    driver->run(GuideScript::kPatience);
    EXPECT_FALSE(driver->find("guide"));
    send(GS_Force_FightStart_Req{.LevelId = 3002});
    followToTheEnd();
    EXPECT_EQ(currentLevel(), 4001);
    for (int level = 3003; level <= 3008; ++level) EXPECT_TRUE(hasReached(str("mainlevel_start_", level))) << level;
}

TEST_F(Tutorial, ASecondFunctionOfAChapterWaitsUntilTheFirstHasBeenShown) {
    beginAsVeteran(12, 4);
    // The chapter's own announcement is marked as seen, so that it doesn't come before the two
    // functions that are tested here.
    kSetHandler.chapterShow(4).see();
    for (EFuncType function : {EFuncType::Visit, EFuncType::Idle})
        store().set(kSetHandler.newFunction(function).key, "");
    showForceWnd();
    // The guide for the first function starts and leads into its window. The second announcement
    // has to wait until that window is closed and the city is in front.
    followUntil([] { return g_Guide->hasStarted(GUIDE_STEP_VISIT); });
    followUntil([] { return isInFront("wndVisitWnd"); });
    driver->run(1);
    EXPECT_FALSE(driver->find("show_newfunc")) << "the window of the first would cover it";
    closeAllBut("wndMain");
    driver->run(1);
    EXPECT_TRUE(driver->find("show_newfunc"));
}

TEST_F(Tutorial, EachAnnouncedFunctionIsShownToThePlayer) {
    // For each function, the number of times the finger must point and the window in which its
    // lesson ends. A changed step in a lesson changes its number here.
    const struct {
        EFuncType function;
        int fingers;
        const char* endsIn;
    } kCases[] = {
        {EFuncType::ForceElite, 2, "wndForceElite"},
        {EFuncType::Visit, 2, "wndVisitWnd"},
        {EFuncType::WorldBoss, 2, "wndWorldBoss"},
        {EFuncType::Rank, 1, "wndRank"},
        {EFuncType::TrialRoundKill, 5, "wndTrial"},
        {EFuncType::Pata, 4, "wndPata"},
        {EFuncType::Bgz, 4, "wndBgz"},
        {EFuncType::Idle, 10, "wndEmbattle"},
        {EFuncType::DailyTask, 1, "wndTask"},
        {EFuncType::Peerage, 9, "wndCampaignMap"},
    };
    beginAsVeteran(41, 7);
    album = "function";
    for (auto [function, expected, endsIn] : kCases) {
        SCOPED_TRACE(endsIn);
        closeAllBut("wndMain");
        showForceWnd();  // from the map, too, the finger leads through the city
        ASSERT_TRUE(checkShowNewFuncWnd(*kxFunctionUnlockTable.getRecord(function)));
        // The count is reset after the announcement is up and before the guide starts, so it
        // covers only the lesson of this function.
        fingers = 0;
        followUntil([] { return g_Guide->isGuiding(); }, 10);
        // Only one guide runs at a time, and a second one is refused instead of replacing it.
        EXPECT_FALSE(execFunctionGuide(EFuncType::Rank)) << "while another one runs";
        followToTheEnd();
        EXPECT_EQ(fingers, expected);
        driver->waitFor(endsIn, [endsIn = endsIn] { return isWndShown(endsIn); });
    }
    // The functions were taught in the loop above, and by now there is nothing left for these two
    // to show, so starting them again must be refused.
    EXPECT_FALSE(execFunctionGuide(EFuncType::TrialRoundKill)) << "the first level is passed";
    EXPECT_FALSE(execFunctionGuide(EFuncType::Idle));
}

}  // namespace
}  // namespace kx
