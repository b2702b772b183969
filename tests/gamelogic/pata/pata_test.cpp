/*
 * Climbs the tower against the local server, then tries its awkward moments with answers fed in by
 * hand. A won level is followed by a forward request that moves the player on; the tests watch who
 * sends it, and that a chest pays out whether or not its window is still open.
 */
#include "../boss/challenge_end_to_end.h"
#include "../story/in_story.h"
#include "gamecore/player/pata.h"
#include "gamelogic/pata/openers.h"
#include "network/msg_pata.h"

namespace kx {
namespace {

TEST_F(ChallengeEndToEnd, TheTowerIsClimbedPastAChest) {
    beginAsVeteran();
    // Two guards are beaten from level 2, which brings the player to the chest at level 4;
    // claiming it leads to 5.
    commands::edit(g_Self.getPlayerId(), [](Role& role) { role.record<PataInfo>().Level = 2; });
    comeBack();
    ASSERT_TRUE(gameData<NpcInfo>()) << "the city's shortcut shows the guard without asking for him";
    enterChallenge("btnPata");
    tapAndWait("pata/btnFight");
    ASSERT_TRUE(wins());
    tapAndWait("balance_win/btnNext");
    picture("tower_walk");
    ASSERT_TRUE(wins()) << "the next guard comes by himself";
    tapAndWait("balance_win/btnNext", 4);
    EXPECT_FALSE(driver->find("embattle")) << "a chest does not";

    std::int64_t diamonds = kMoneyHandler.count(EMoneyType::Diamond);
    tapAndWait("pata/btnFight2", 0.5);
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Diamond), diamonds) << "he has not reached it yet";
    driver->waitFor("pata/btnFight");
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Diamond), diamonds + 100);
    EXPECT_EQ(gameData<PataInfo>()->Level, 5);
    tapAndWait("pata/btnAdd");
    tapAndWait("buycombat/btnSure");
    // Two fights are used up and one has been bought, leaving 4 of 6.
    EXPECT_EQ(text("lbFightNum"), "今日挑战次数:4/6");
}

using Tower = story::InStory;

// The 7 coins stand both in the award list and in the data change. They must be counted once,
// giving 7 and not 14.
constexpr std::string_view kChest =
    R"({"PataInfo":{"Level":5,"DailyCount":5},"AwardList":[{"Type":1,"Id":17,"Count":7}],
    "DataChange":{"Money":{"Update":[{"Id":17,"Count":7}]}}})";

TEST_F(Tower, ClosingDuringTheChestAnimationKeepsTheAwardAndFreesInput) {
    // The negative value hides the window before the answer arrives; 0.5 hides it in the middle of
    // the animation.
    for (double closesAfter : {-1.0, 0.5}) {
        story::haveMoney(EMoneyType::Pata, 0);
        story::have(PataInfo{.Level = 4});
        kxBaseWnd& tower = showPataWnd();
        pass(1.5);
        if (closesAfter < 0) tower.hide();
        story::answer(MSG_ID::GS_Pata_AwardLevel_Ack, kChest);
        pass(closesAfter);
        tower.hide();
        EXPECT_EQ(kMoneyHandler.count(EMoneyType::Pata), 7) << closesAfter;
        EXPECT_FALSE(blocked()) << closesAfter;
    }
}

TEST_F(Tower, AMissingForwardRequestIsSentAtEachOpening) {
    story::have(PataInfo{.Level = 2});
    showPataWnd().hide();
    // The level is won but the player has not moved on, and this becomes known while the window is
    // closed. The next opening has to make up for it.
    story::have(PataInfo{.Level = 3, .Pass = ECommonState::YES});
    pass(0.1);
    showPataWnd();
    EXPECT_TRUE(isAwaited<GS_Pata_Forward_Req>());
}

TEST_F(Tower, AReconnectionDuringABattleLeavesTheClimbToTheVictoryWindow) {
    story::have(PataInfo{.Level = 3});
    kxBaseWnd& tower = showPataWnd();
    for (bool inBattle : {true, false}) {
        // A hidden tower stands for a battle in progress. The update may then refresh the player
        // list, but moving on is left to the victory window; a visible tower must ask for it
        // itself.
        tower.setVisible(!inBattle);
        story::have(PataInfo{.Level = 4, .Pass = ECommonState::YES});
        pass(0.1);
        sendEvent(Event_Update_GameData);
        EXPECT_EQ(sent, inBattle ? "gs.pata.playerlist {}" : "gs.pata.forward {}");
    }
}

}  // namespace
}  // namespace kx
