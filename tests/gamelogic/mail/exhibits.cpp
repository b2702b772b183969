/*
 * Shows the mailbox and single mails in the gallery. letter makes up a mail, and showMailbox
 * delivers a list of them like an answer of the server before it opens the window.
 */
#include "../friends/people.h"
#include "../gallery.h"
#include "gamelogic/mail/openers.h"

namespace kx {
namespace {
using namespace people;

Mail letter(int id, int attachments) {
    Mail mail{
        .MailId = id,
        .Title = attachments ? "竞技场排名奖励" : "休整公告",
        .SenderName = "军师",
        .Content = {"主公亲启：\\n此番竞技场排名第[color=0xA82A1C]%s[/color]。群雄环伺，不进则退，还望主公整军经武，"
                    "来日更上一层楼。\n\n军师敬上",
                    {"12"}},
        .ExpireTime = now() + 30000.0 * id};
    constexpr int kMoney[] = {2, 1, 15, 13, 32, 33, 34, 36, 19};
    // Starts at a place given by the id and wraps round the nine kinds: letter(9, 9) has each kind
    // once, in amounts from 50 to 450.
    for (int i = 0; i < attachments; ++i)
        mail.AwardList.push_back({EResourceType::Money, kMoney[(id + i) % 9], 50 * (i + 1)});
    return mail;
}

void showMailbox(int count) {
    MailList box;
    for (int id = 1; id <= count; ++id) {
        box.push_back(letter(id, id % 3));
        // The last three stay unread and unclaimed: of 200 these are 198 to 200.
        box.back().ReadState = box.back().AwardState = id < count - 2;
    }
    deliverAnswer(MSG_ID::GS_Mail_GetList_Ack, "MailList", box);
    showMailWnd();
}

const Exhibit kExhibits[] = {
    {"mail_list", [] { showMailbox(200); }},
    {"mail_list_empty", [] { showMailbox(0); }},
    {"mail_awards", [] { showMailContentWnd(letter(9, 9)); }},
    {"mail_text", [] { showMailContentWnd(letter(2, 0)); }},
};

}  // namespace
}  // namespace kx
