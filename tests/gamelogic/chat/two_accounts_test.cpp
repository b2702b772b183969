/*
 * Plays two accounts against each other on the local server: the driven client is operated by taps
 * and typing, the other sends requests through SecondAccount. Each step lets one side act and then
 * checks what the other side sees. The four parts run in a fixed order within a single test,
 * because each builds on what the one before left behind: the shielding from the chat is lifted
 * among the friends, and the guild founded in the third part changes its leader in the fourth.
 */
#include "../boss/challenge_end_to_end.h"
#include "gamecore/player/chat.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/friends.h"
#include "gamecore/player/legion.h"
#include "network/msg_chat.h"
#include "network/msg_friends.h"
#include "network/msg_legion.h"
#include "second_account.h"

namespace kx {
namespace {

struct TwoAccounts : ChallengeEndToEnd {
    // Waits for the content and not just for the control, since a label can be on screen before
    // the server's data has reached it.
    void waitForText(std::string_view label, const std::string& expected) {
        driver->waitFor(str(label, " reading ", expected), [&] { return text(label) == expected; });
    }
    void writesInChat(SecondAccount& other);
    void becomesAFriend(SecondAccount& other);
    void joinsTheGuildAndIsRemoved(SecondAccount& other);
    void takesOverTheGuild(SecondAccount& other);
};

void TwoAccounts::writesInChat(SecondAccount& other) {
    // Sent before the chat is opened, so the line must already be there when the server tab is
    // shown.
    other.ask(CS_Chat_Send_Req{EChatType::EServer, "本服有人吗#009"});
    tapAndWait("chatBar/chat");
    tapAndWait("tabServer");
    waitForText("chatline/roleName", "云长");

    driver->type("bottomBar/input", "在此Hello");
    tapAndWait("bottomBar/btnFace");
    tapAndWait("btnPick#7");
    driver->tapAt({1400, 360});
    tapAndWait("bottomBar/btnSend");
    // The other side receives the typed Hello with a small h, and the face picked as number 7 as
    // the code #007.
    driver->waitFor("the reply", [&] { return other.hasHeard(MSG_ID::CS_Chat_Receive_Ntf, "在此hello#007"); });
    // His line and the reply: the player's own message is in the list as well.
    EXPECT_EQ(kChatHandler.getChatDatasByType(EChatType::EServer).size(), 2u);
    picture("two_accounts_1_chat");

    // ask() lets the client run on after the answer, so the message has arrived when the red point
    // is checked. Opening the private tab then clears the point.
    other.ask(CS_Chat_Send_Req{EChatType::EPrivate, "借一步说话", g_Self.getPlayerId()});
    EXPECT_TRUE(kChatHandler.hasRedPoint());
    tapAndWait("tabPrivate", 2);
    EXPECT_EQ(text("chatline_object/roleName"), "云长");
    EXPECT_FALSE(kChatHandler.hasRedPoint());
    driver->type("private/input", "请讲");
    tapAndWait("private/btnSend");
    driver->waitFor("the private reply", [&] { return other.hasHeard(MSG_ID::CS_Chat_Receive_Ntf, "请讲"); });

    tapAndWait("other/btnHead");
    tapAndWait("tip_player/shield");
    tapAndWait("tip_player/close");
    other.ask(CS_Chat_Send_Req{EChatType::EPrivate, "听不见了", g_Self.getPlayerId()});
    // Still his first message and the reply; what he wrote after being shielded has not been
    // added.
    EXPECT_EQ(kChatHandler.getPrivateChatData(other.id).size(), 2u);
    tapAndWait("chat/close");
}

void TwoAccounts::becomesAFriend(SecondAccount& other) {
    other.ask(GS_Friends_Apply_Req{g_Self.getPlayerId()});
    tapAndWait("friendApply");
    waitForText("tb_friendreq_item#1/roleName", "云长");
    tapAndWait("btnAgree#1");
    tapAndWait("tab4");
    tapAndWait("btnShield");
    // The shielding set in writesInChat has to be gone before the two go on as friends.
    EXPECT_TRUE(kChatHandler.blockedHere().empty());

    tapAndWait("tab1");
    EXPECT_EQ(text("tb_friend/lbLogin"), "在线");
    // There is nothing to collect until he has sent his gift, which the next request does.
    EXPECT_FALSE(driver->find("btnMe"));
    other.ask(GS_Friends_ActionGive_Req{g_Self.getPlayerId()});
    picture("two_accounts_2_gift");
    tapAndWait("btnMe");
    waitForText("lbGainCount", "1/20");
    tapAndWait("friend/close");
}

void TwoAccounts::joinsTheGuildAndIsRemoved(SecondAccount& other) {
    // Given ahead of the founding, with time for the client to hear of it.
    commands::give(g_Self.getPlayerId(), {money(EMoneyType::Diamond, 3000)});
    driver->run(2);
    kxLinkHelper::execLink("legion");
    driver->run(2);
    tapAndWait("legion_have_nojoin/btnCreate");
    driver->type("editName", "汉室复兴");
    driver->tap("btnConfirm1");
    tapAndWait("legion_create/btnCreate", 3);
    tapAndWait("legion/btnHall");
    tapAndWait("btnManage");
    tapAndWait("btnRefuseAll");  // the bots who apply to every founder

    // The guild's id comes from the driven client's data, since the other account has not joined
    // yet.
    other.ask(GS_Legion_Apply_Req{kLegionHandler.legionInfo().LegionId});
    waitForText("legion_have_join/roleName", "云长");
    tapAndWait("btnPass");
    tapAndWait("btnMember");
    waitForText("tb_legionmemitem#2/roleName", "云长");
    picture("two_accounts_3_guild");
    other.ask(CS_Chat_Send_Req{EChatType::ELegion, "多谢收留"});
    EXPECT_EQ(kChatHandler.getChatDatasByType(EChatType::ELegion).size(), 1u);

    tapAndWait("tb_legionmemitem#2");
    tapAndWait("btnKick");
    tapAndWait("messagebox/confirm");
    EXPECT_FALSE(driver->find("tb_legionmemitem#2"));
    // Asks anew after the removal. ask() has dropped any earlier answer of this kind, so the 0
    // found below comes from the server's present view of him.
    other.ask(GS_Legion_Data_Req{});
    EXPECT_TRUE(other.hasHeard(MSG_ID::GS_Legion_Data_Ack, R"("LegionId":0)"));
}

// Whoever has founded it then leaves, and applies to him.
void TwoAccounts::takesOverTheGuild(SecondAccount& other) {
    tapAndWait("btnManage");
    // He was removed in the part before, so he has to apply a second time.
    other.ask(GS_Legion_Apply_Req{kLegionHandler.legionInfo().LegionId});
    waitForText("legion_have_join/roleName", "云长");
    tapAndWait("btnPassAll");
    tapAndWait("btnMember");
    tapAndWait("tb_legionmemitem#2");
    tapAndWait("legionmeminfo/btnManage");
    tapAndWait("legion_manage/btnLeader");
    // Handing over the leadership leaves the founder with no office of his own.
    EXPECT_FALSE(kLegionHandler.isOfficer());
    tapAndWait("btnInfo");
    tapAndWait("btnQuit");
    tapAndWait("btnYes");
    // The line he wrote in the guild chat is still there after the player has quit.
    EXPECT_EQ(kChatHandler.getChatDatasByType(EChatType::ELegion).size(), 1u);

    kxLinkHelper::execLink("legion");
    driver->run(2);
    driver->type("editSearch", "汉室");
    tapAndWait("btnSearch");
    tapAndWait("tb_legionitem");
    tapAndWait("btnReq");
    tapAndWait("btnClear");
    tapAndWait("btnReq");
    EXPECT_EQ(text("lbPage"), "1/2") << "the recommendations are back";
    picture("two_accounts_4_applied");
    // The roles are now reversed: the other account leads the guild and admits the player, whose
    // window must change to the guild's own without a further tap.
    other.ask(GS_Legion_ApplyPass_Req{g_Self.getPlayerId()});
    waitForText("legion/lbLegionName", "汉室复兴");
}

TEST_F(TwoAccounts, MeetInTheChatAsFriendsAndInAGuild) {
    beginAsVeteran();
    SecondAccount other(*driver, "云长");
    // The new role is brought to the player's level before the two meet.
    commands::setLevel(other.id, g_Self.getLevel());
    writesInChat(other);
    becomesAFriend(other);
    joinsTheGuildAndIsRemoved(other);
    takesOverTheGuild(other);
}

}  // namespace
}  // namespace kx
