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
    EXPECT_EQ(order, (std::vector<std::int64_t>{2, 1, 4, 3}));
    kMailHandler.deleteMailList({1, 2});
    EXPECT_TRUE(kMailHandler.hasRedPoint());
}

TEST_F(Mailbox, ATextGoesOnlyToTheMailThatItWasAskedFor) {
    deliverAnswer(MSG_ID::GS_Mail_GetList_Ack, "MailList", std::vector<Mail>{{.MailId = 1}, {.MailId = 2}});
    readMail(1);
    readMail(2);
    EXPECT_EQ(sent, R"(gs.mail.read {"MailId":1})");
    for (const char* text : {"first", "doubled"})
        answer(MSG_ID::GS_Mail_Read_Ack, str(R"({"Content":{"Content":{"Label":")", text, "\"}}}"));
    EXPECT_EQ(kMailHandler.find(1)->Content.Label, "first");
    EXPECT_FALSE(kMailHandler.find(2)->hasContent());
    driver.waitFor("mail_content/layerSystem");
}

}  // namespace
}  // namespace kx
