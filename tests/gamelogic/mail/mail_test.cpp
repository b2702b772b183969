/*
 * Hands made-up server answers to the mail model and checks what it keeps: the order of the list
 * and its red point, which mail a text goes to, and the old list when a new one is malformed. Each
 * test first delivers a list on which the later steps build.
 */
#include "../friends/people.h"
#include "../in_game.h"
#include "gamelogic/mail/openers.h"

namespace kx {
namespace {
using namespace people;

using Mailbox = InGame;

TEST_F(Mailbox, PendingMailComesFirstAndAClaimedButUnreadOneStillNeedsAttention) {
    const std::vector<Award> gold{{EResourceType::Money, 1, 5}};
    deliverAnswer(MSG_ID::GS_Mail_GetList_Ack, "MailList",
                  std::vector<Mail>{{.MailId = 1, .AwardList = gold, .ReadState = 1},
                                    {.MailId = 2},
                                    {.MailId = 3, .ReadState = 1},
                                    {.MailId = 4, .AwardList = gold, .AwardState = 1}});
    std::vector<std::int64_t> order;
    for (const Mail& mail : kMailHandler.getMailList(EMailLevel::Common)) order.push_back(mail.MailId);
    // Mail 2 is unread and 1 still has its gold, 4 is claimed but unread, and 3 is done with.
    EXPECT_EQ(order, (std::vector<std::int64_t>{2, 1, 4, 3}));
    // Leaves 4 and 3, so that the red point can only come from the unread 4.
    deliverAnswer(MSG_ID::GS_Mail_Delete_Ack, "IdList", std::vector{1, 2});
    EXPECT_TRUE(kMailHandler.hasRedPoint());
}

TEST_F(Mailbox, ATextGoesToTheMailThatItWasAskedForAlsoAfterARefusal) {
    deliverAnswer(MSG_ID::GS_Mail_GetList_Ack, "MailList",
                  std::vector<Mail>{{.MailId = 1}, {.MailId = 2}, {.MailId = 3}});
    for (int id : {1, 2, 3}) readMail(id);
    auto receive = [](MSG_ID id, std::string_view json) { receiveFrame(packFrame(id, json, 3, g_Login.appsecret)); };
    // The answers name no mail and are matched by the order of the requests: the refusal uses up
    // that of mail 1, and "unasked" finds none left.
    receive(MSG_ID::ErrorCode_Ack, str(R"({"ReqMsgId":)", int(MSG_ID::GS_Mail_Read_Req), '}'));
    complaints.clear();  // the refusal
    for (const char* text : {"second", "third", "unasked"})
        receive(MSG_ID::GS_Mail_Read_Ack, str(R"({"Content":{"Content":{"Label":")", text, "\"}}}"));
    EXPECT_FALSE(kMailHandler.find(1)->hasContent());
    EXPECT_EQ(kMailHandler.find(2)->Content.Label, "second");
    EXPECT_EQ(kMailHandler.find(3)->Content.Label, "third");
    driver.waitFor("mail_content/layerSystem");
}

TEST_F(Mailbox, AnAnswerWithoutAProperListKeepsTheMails) {
    deliverAnswer(MSG_ID::GS_Mail_GetList_Ack, "MailList", std::vector<Mail>{{.MailId = 1}});
    deliverAnswer(MSG_ID::GS_Mail_GetList_Ack, "MailList", 7);
    EXPECT_TRUE(kMailHandler.find(1));
    // Takes the complaint out, so that an expected one does not remain.
    EXPECT_NE(std::exchange(complaints, "").find("MailList"), std::string::npos);
}

}  // namespace
}  // namespace kx
