/*
 * Plays the friends feature against the local server: applications, gifts, a duel, a boss beaten
 * by fighting and sweeping, and its award by mail. The steps build on each other, as the gifts
 * need the accepted friends and the mail needs the beaten boss. A second test checks that a
 * refreshed friends list leaves a finger on the screen in control of what it touches.
 */
#include "../boss/challenge_end_to_end.h"
#include "gamecore/player/friends.h"
#include "gamecore/player/mail.h"

namespace kx {
namespace {

using FriendsEndToEnd = ChallengeEndToEnd;

TEST_F(FriendsEndToEnd, FriendsExchangeGiftsDuelAndBeatABossWhoseAwardComesByMail) {
    beginAsVeteran();
    auto points = [] { return kMoneyHandler.count(EMoneyType::Friendly); };
    std::int64_t before = points();
    tapAndWait("growth/friend");
    tapAndWait("tab2");
    tapAndWait("btnAdd#1");
    tapAndWait("tab3");
    tapAndWait("btnRefuse#1");
    tapAndWait("btnAgreeAll");
    tapAndWait("tab1");
    EXPECT_EQ(text("lbFriendCount"), "2/30");
    tapAndWait("btnGiveAll", 3);
    // With two friends on the list, giving to all must add exactly 10 points.
    EXPECT_EQ(points(), before + 10);
    EXPECT_FALSE(kFriendHandler.hasRedPoint());

    tapAndWait("tb_friend#1/head");
    tapAndWait("tip_player/friendFight");
    // The outcome of the duel is not fixed, so the return button is taken from whichever result
    // window appears.
    tapAndWait(wins() ? "balance_win/btnReturn" : "balance_lose/btnReturn", 2);
    picture("friends_1_after_duel");
    tapAndWait("tip_player/close");
    tapAndWait("friend/close");

    EXPECT_TRUE(kFriendHandler.haveNewFriendBoss);
    tapAndWait("friendBoss");
    tapAndWait("tb_friendboss/touch", 2);
    tapAndWait("friendboss/btnFight");
    tapFight();
    driver->waitFor("worldboss_balance", 400);
    picture("friends_2_boss_result");
    driver->tapAt({60, 360});
    driver->run(2);
    EXPECT_EQ(text("friendboss/lbAttempts"), "攻击次数：2/3");
    tapAndWait("friendboss/btnRank");
    EXPECT_TRUE(driver->find("tb_friendboss_rank#2"));
    tapAndWait("friendboss_rank/close");
    // The limit of six sweeps ends the loop even if the boss never falls; the assertion below then
    // fails instead of the test running on forever.
    for (int sweeps = 0; sweeps < 6 && kFriendHandler.curBossInfo->PassState == ECommonState::NO; ++sweeps) {
        tapAndWait("friendboss/btnSweep", 3);
        if (driver->find("buycombat")) tapAndWait("buycombat/btnSure");  // an elite boss takes bought attacks
    }
    picture("friends_3_boss_beaten");
    ASSERT_EQ(kFriendHandler.curBossInfo->PassState, ECommonState::YES);

    // After coming back, the friends and the mail are what the server kept, not what the client
    // remembered.
    comeBack();
    driver->waitFor("the mail", [] { return kMailHandler.hasRedPoint(); });
    EXPECT_EQ(kFriendHandler.friends().size(), 2u);
    // The gifts have changed the points since the first reading, so they are read again to see the
    // mail's share alone.
    before = points();
    tapAndWait("events/mail");
    tapAndWait("btnRead");
    tapAndWait("layerAward/btnDelete");  // refused: the attachments are still there
    tapAndWait("btnGet", 3);
    EXPECT_GT(points(), before);
    tapAndWait("btnRead");
    tapAndWait("layerAward/btnDelete");
    EXPECT_EQ(text("maillist/lbCount"), "0/0");
}

TEST_F(FriendsEndToEnd, NewsOfAFriendTakeNoTouchAway) {
    beginAsVeteran();
    // The counter is declared before the listener and so outlives it, which matters because the
    // handler refers to it.
    int lists = 0;
    auto listener = make<Node>();
    registerEvent(*listener, Event_FriendsReferesh, [&] { ++lists; });
    // The touch begins before the news is sent and is never ended, so the refresh arrives while it
    // is held. A rebuilt list that dropped the touched node would leave the touch without a claim.
    stage().touches().began(1, {740, 300});
    commands::edit(g_Self.getPlayerId(), [](Role& player) { player.sync(MSG_ID::GS_Friends_List_Req); });
    driver->waitFor("the news", [&] { return lists > 0; });
    EXPECT_FALSE(stage().touches().claims(1).empty());
}

}  // namespace
}  // namespace kx
