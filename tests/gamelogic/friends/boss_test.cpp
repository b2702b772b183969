/*
 * Tests the friend boss windows with made-up server answers. Bosses are placed through
 * bossStaying, taps return the request that they sent, and the last test follows the flag for new
 * bosses across repeated lists.
 */
#include "../story/in_story.h"
#include "gamelogic/friends/openers.h"

namespace kx {
namespace {

using FriendBosses = story::InStory;

// The end of the stay is reckoned from the server's clock at the moment of the call, so a boss
// should be made just before it is used.
FriendBossInfo bossStaying(std::int64_t bid, double seconds) {
    return {bid, 4017, 1, 36, 0, 172'800, kTimeHandler.getServerTime() + seconds};
}

// The first boss stays only 3 seconds, so its time runs out around the closing of its window. The
// ranking request must then carry Bid 2, with nothing left of boss 1.
TEST_F(FriendBosses, OneOpensAfterAnotherHasLeft) {
    showFriendBossWnd(bossStaying(1, 3));
    pass(1.5);
    tap("friendboss/close", 4);
    EXPECT_FALSE(driver.find("friendboss"));
    showFriendBossWnd(bossStaying(2, 900));
    pass(1.5);
    EXPECT_EQ(tap("friendboss/btnRank"), R"(gs.friendsboss.ranklist {"Bid":2})");
}

// The boss is marked as beaten, yet the button must still send its request: the window does not
// refuse by itself.
TEST_F(FriendBosses, TheServerDecidesWhetherOneCanBeFought) {
    story::have(FriendBossSelfInfo{.CombatCount = 15, .DailyCount = 15});
    FriendBossInfo beaten = bossStaying(1, 900);
    beaten.PassState = ECommonState::YES;
    showFriendBossWnd(beaten);
    pass(1.5);
    EXPECT_EQ(text("friendboss/lbAttempts"), "攻击次数：3/3");
    EXPECT_EQ(tap("friendboss/btnFight"), R"(gs.friendsboss.fightpreview {"Bid":1})");
}

TEST_F(FriendBosses, OnlyANewOneGetsARedDot) {
    auto sync = [](std::int64_t last) {
        FriendBossList list;
        for (std::int64_t bid = 1; bid <= last; ++bid) list.push_back({{.RoleId = 900'001}, bossStaying(bid, 900)});
        story::answer(MSG_ID::GS_FriendsBoss_Data_Ack, str("{\"SelfInfo\":{},\"BossList\":", toJson(list), '}'));
        // Reading the flag also resets it, so each call reports only what its own answer raised.
        // The second sync(1) gives false because boss 1 is already known, and sync(2) gives true
        // because of boss 2.
        return std::exchange(kFriendHandler.haveNewFriendBoss, false);
    };
    EXPECT_TRUE(sync(1));
    EXPECT_FALSE(sync(1)) << "a reconnection fetches the list again";
    EXPECT_TRUE(sync(2));
}

}  // namespace
}  // namespace kx
