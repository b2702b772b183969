/*
 * Drives the story windows without a server: a test puts game records in place, opens a window,
 * lets time pass for its animations and taps its controls. A tap yields the request it sent, or an
 * empty string when it sent none, and a refusal shows in the toast or as another window. Answers
 * are fed in with answer(), so what follows a request is checked in the same run. Records that a
 * test does not set itself match those of setState.
 */
#include "../battle/around.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/hero_art.h"
#include "gamelogic/story/sweep_wnd.h"
#include "in_story.h"
#include "platform/sys/sound.h"
#include "platform/ui/bar.h"

namespace kx::story {
namespace {

using StoryWindows = InStory;
using enum ECommonState;

TEST_F(StoryWindows, TheListShowsInFullWhatCanStillBeWon) {
    showForceLevelWnd(3);
    pass(0.1);
    // One entry for each of the levels 1 to 8. A level won with three stars, as 3002 in setState,
    // offers the sweep; one with two, as 3004, or still to be won, as 3006, offers the fight.
    const char* buttons[] = {"", "扫 荡", "", "挑 战", "", "挑 战", "", ""};
    for (int i = 1; i <= 8; ++i) {
        auto* fight = dynamic_cast<Button*>(driver.find(str("tb_force_level#", i, "/btnFight")));
        // A row without the button gives a null pointer, which the comparison takes as an empty
        // title.
        EXPECT_EQ(fight ? fight->title().text() : "", buttons[i - 1]) << i;
    }
    tap("tb_force_level#6/btnFight");  // it has been scrolled into sight
    EXPECT_TRUE(driver.find("level/hint") && !driver.find("level/sweepOnce"));
    tap("level/close");

    std::string heard;
    sound().setListener([&](const std::string& path) { heard = path; });
    tap("force_level/btnTouch");
    // The listener refers to the local string, so it has to be gone before the test returns.
    sound().setListener({});
    int hero = kxForceTable.getRecord(3)->showAvatar;
    EXPECT_EQ(heard, kxHeroAvatarTable.getAvatarSoundPath(hero, EAvatarSoundType::Click));
}

// One fight or sweep costs 5 stamina, so 4 is refused and 5 passes; ten sweeps cost 50, so 49
// still pays for a single one but not for the ten.
TEST_F(StoryWindows, StaminaIsSoldBeforeAnythingIsSent) {
    struct {
        int stamina;
        const char *button, *request;
    } cases[] = {{4, "btnFight", ""},  {5, "btnFight", R"(gs.force.fightpreview {"LevelId":3002})"},
                 {4, "sweepOnce", ""}, {49, "sweepOnce", R"(gs.force.saodang {"LevelId":3002,"Count":1})"},
                 {49, "sweepTen", ""}, {50, "sweepTen", R"(gs.force.saodang {"LevelId":3002,"Count":10})"}};
    showLevelWnd(*kxForceLevelTable.getRecord(3002));
    pass(0.3);
    for (auto [stamina, button, request] : cases) {
        // The window stays open through all the cases, so the button has to go by the stamina held
        // at the tap and not by what was held on opening.
        haveMoney(EMoneyType::Tili, stamina);
        EXPECT_EQ(tap(button), request) << stamina << button;
        // Nothing sent means that the offer to buy stamina has opened; it is closed so that the
        // next case can reach the buttons below.
        if (!*request) tap("goldentouch/close");
    }
}

TEST_F(StoryWindows, SweepsAreRevealedBeforeTheWindowCanBeLeft) {
    const std::vector<Award> three(3, {EResourceType::Money, 1, 5});
    haveMoney(EMoneyType::Tili, 49);
    open<kxLevelSweepWnd>(3002, std::vector(12, three));
    // The sum is 2 + 17 * 0.05 = 2.85 s: after 2.7 s the close button must still be missing, and
    // after 3.0 s it must be there.
    pass(2.7);  // ten rows of 0.2 s, nine pauses and eight moves of 0.05 s
    EXPECT_FALSE(driver.find("level_sweep/close"));
    pass(0.3);
    EXPECT_EQ(text("lbAwardTitle"), "第10次扫荡");
    // The price of ten more sweeps, 10 * 5, over the 49 that are held.
    EXPECT_EQ(text("lbTiliTen"), "50/49");

    // With no awards there is nothing to reveal, so the window can be closed almost at once.
    open<kxLevelSweepWnd>(3002, std::vector<std::vector<Award>>());
    pass(0.1);
    tap("level_sweep/close");
}

// The second chapter of setState has 3 + 2 = 5 of 6 stars. Its boxes are in the states END, YES
// and NO, which show as a stamp, a button to take and a lock.
TEST_F(StoryWindows, ABoxIsClaimedByItsStars) {
    showForceAwardWnd(2);
    pass(0.3);
    EXPECT_EQ(text("box3/lbStars"), "5/6");
    EXPECT_TRUE(driver.find("box1/stamp") && !driver.find("box1/take"));
    EXPECT_TRUE(driver.find("box3/lock") && !driver.find("box3/take"));
    EXPECT_EQ(tap("box2/take"), R"(gs.force.levelaward {"ForceId":2,"Index":2})");
}

TEST_F(StoryWindows, TargetsAreClaimedInTheirOrder) {
    have(ForceInfo{.LevelId = 3007, .ForceCount = {15, {4, 15, YES}}});
    showForceTargetWnd();
    pass(0.6);
    EXPECT_NEAR(static_cast<Bar*>(driver.find("force_target/bar"))->percent(), 71.875, 1e-6);
    EXPECT_TRUE(driver.find("target3/lock"));
    EXPECT_EQ(tap("target3/btnAwards"), "");
    EXPECT_EQ(toast, "通关3-8可领取此奖励");
    EXPECT_EQ(tap("target2/btnAwards"), "");
    EXPECT_EQ(toast, "请先领取前置章节奖励");
    // The place is noted while the button is there, since the claim replaces it and a later tap
    // goes to the same point.
    Point first = driver.place("target1/btnAwards");
    EXPECT_EQ(tap("target1/btnAwards"), "gs.force.targetaward {}");

    const char* next = R"({"ForceInfo":{"LevelId":3007,
        "ForceCount":{"PassTotal":15,"TargetAward":{"Target":8,"Reach":15}}}})";
    answer(MSG_ID::GS_Force_TargetAward_Ack, next);
    pass(0.6);
    EXPECT_TRUE(driver.find("target1/claimed") && driver.find("target2/glow"));
    // A tap where the claimed button was must not close the window, while one outside it does.
    for (auto [at, stays] : {std::pair(first, true), {Point{100, 100}, false}}) {
        driver.tapAt(at);
        pass(0.7);
        EXPECT_EQ(!!driver.find("force_target"), stays);
    }
    // The same answer comes again after the window has closed, and handling it must not leave the
    // touches blocked.
    answer(MSG_ID::GS_Force_TargetAward_Ack, next);
    EXPECT_FALSE(blocked()) << "a hidden window keeps no touches from others";
}

TEST_F(StoryWindows, EliteChaptersTurnAsFarAsTheyAreOpen) {
    setEliteState(2005);
    // This has to follow setEliteState, which puts the story at 8007 itself.
    setState(3001);  // the third elite chapter waits for the fourth of the story
    showForceEliteWnd();
    pass(1.2);
    EXPECT_EQ(text("forceelite/title"), "第二章");
    tap("btnRight");
    EXPECT_EQ(toast, "通过主线第4章解锁");
    EXPECT_TRUE(driver.find("btnLeft/dot") && !driver.find("btnRight/dot"));

    // The story is at 8007 again, so it is now the unfinished second chapter that keeps the third
    // one shut.
    setEliteState();
    sendEvent(Event_Update_ForceElite);
    tap("btnRight");
    EXPECT_EQ(toast, "通过本章节后开启");
    tap("level5/btnTouch");
    EXPECT_EQ(toast, "请先通过前置关卡");
    EXPECT_EQ(tap("chest2/box"), R"(gs.forceelite.levelaward {"ForceId":2,"Index":2})");
    // The record is held as const, so a changed copy takes its place.
    ForceEliteInfo info = *gameData<ForceEliteInfo>();
    info.ForceEliteList[1].ForceEliteAward[1].State = ECommonState::END;
    have(info);
    tap("chest2/box", 1);
    EXPECT_FALSE(driver.find("online_award")) << "a double tap";
    // A claimed box and one not yet earned both send nothing and open a preview instead.
    for (const char* chest : {"chest2/box", "chest3/box"}) {
        EXPECT_EQ(tap(chest), "");
        tap("online_award/close");
    }
    tap("btnLeft");
    EXPECT_FALSE(driver.find("btnLeft") || driver.find("pointer"));
}

TEST_F(StoryWindows, AWonEliteChapterLeadsToTheNextWhoseFirstLevelOpens) {
    setEliteState(1004);
    showForceEliteWnd();
    pass(1.2);
    endFight({.combatType = COMBAT_TYPE_FORCEELITE, .level = 1005});
    answer(MSG_ID::GS_ForceElite_FightResult_Ack, R"({"ForceEliteInfo":{"LevelId":1005},"ResultInfo":{"Result":3}})");
    // The flag stays up while the first chapter shows, and is down once the second has opened with
    // the pointer on its first level.
    EXPECT_TRUE(kForceEliteHandler.resultNewLevel) << "it is not in the chapter that shows";
    g_CombatLinks.showBalance(Balance::Standard);  // with the result that the answer has stored
    pass(3);
    tap("balance_win/btnNext");
    EXPECT_EQ(text("forceelite/title"), "第二章");
    EXPECT_FALSE(kForceEliteHandler.resultNewLevel);
    EXPECT_TRUE(driver.find("level1/pointer"));
}

// An elite fight costs 20 stamina. With 19 and no fights left, the fight and the single sweep ask
// for stamina first, but the full sweep asks for more fights first. After 2 of 5 fights it sweeps
// the remaining 3 for 60, so 59 is refused.
TEST_F(StoryWindows, AnEliteLevelRefusesInTheOrderOfItsButton) {
    struct {
        int stamina, fought, bought;
        const char* button;
        std::string leadsTo;
    } cases[] = {{30, 2, 0, "sweepOnce", R"(gs.forceelite.saodang {"LevelId":2002,"Count":1})"},
                 {60, 2, 0, "sweepAll", R"(gs.forceelite.saodang {"LevelId":2002,"Count":3})"},
                 {59, 2, 0, "sweepAll", "goldentouch"},
                 {19, 5, 0, "btnFight", "goldentouch"},
                 {19, 5, 0, "sweepOnce", "goldentouch"},
                 {19, 5, 0, "sweepAll", "buycombat"},
                 {20, 5, 0, "btnFight", "buycombat"},
                 {20, 5, 99, "add", "今日购买已达上限"}};
    for (auto& [stamina, fought, bought, button, leadsTo] : cases) {
        have(ForceEliteInfo{.LevelId = 2003, .ForceEliteLevelList = {{2002, 5, fought, bought}}});
        haveMoney(EMoneyType::Tili, stamina);
        showForceEliteDetailWnd(*kxForceEliteLevelTable.getRecord(2002));
        EXPECT_EQ(text("uses"), str("今日剩余次数：", 5 - fought, "/5"));
        std::string outcome = tap(button);
        // Request, toast and opened windows are joined into one string, so a tap that both sends
        // and refuses fails the comparison.
        outcome += toast;
        for (const char* window : {"goldentouch", "buycombat"}) {
            if (!driver.find(window)) continue;
            outcome += window;
            tap(str(window, "/close"));
        }
        EXPECT_EQ(outcome, leadsTo) << stamina << ' ' << button;
    }
}

}  // namespace
}  // namespace kx::story
