#include "../boss/challenge_end_to_end.h"
#include "gamecore/player/chat.h"
#include "gamecore/player/friends.h"
#include "network/msg_chat.h"
#include "network/msg_friends.h"
#include "platform/ui/edit_box.h"
#include "second_account.h"

namespace kx {
namespace {

struct TwoAccounts : ChallengeEndToEnd {
    void waitForText(std::string_view label, const std::string& expected) {
        driver->waitFor(str(label, " reading ", expected), [&] { return text(label) == expected; });
    }
    void writesInChat(SecondAccount& other);
    void becomesAFriend(SecondAccount& other);
};

void TwoAccounts::writesInChat(SecondAccount& other) {
    other.ask(CS_Chat_Send_Req{EChatType::EServer, "本服有人吗#009"});
    tapAndWait("chatBar/chat");
    tapAndWait("tabServer");
    waitForText("chatline/roleName", "云长");

    driver->type("bottomBar/input", "在此Hello");
    tapAndWait("bottomBar/btnFace");
    tapAndWait("btnPick#7");
    driver->tapAt({1400, 360});
    tapAndWait("bottomBar/btnSend");
    driver->waitFor("the reply", [&] { return other.hasHeard(MSG_ID::CS_Chat_Receive_Ntf, "在此hello#007"); });
    EXPECT_EQ(kChatHandler.getChatDatasByType(EChatType::EServer).size(), 2u);
    picture("two_accounts_1_chat");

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
    EXPECT_TRUE(kChatHandler.blockedHere().empty());

    tapAndWait("tab1");
    EXPECT_EQ(text("tb_friend/lbLogin"), "在线");
    EXPECT_FALSE(driver->find("btnMe"));
    other.ask(GS_Friends_ActionGive_Req{g_Self.getPlayerId()});
    picture("two_accounts_2_gift");
    tapAndWait("btnMe");
    waitForText("lbGainCount", "1/20");
    tapAndWait("friend/close");
}

TEST_F(TwoAccounts, MeetInTheChatAndAsFriends) {
    beginAsVeteran();
    SecondAccount other(*driver, "云长");
    writesInChat(other);
    becomesAFriend(other);
}

}  // namespace
}  // namespace kx
