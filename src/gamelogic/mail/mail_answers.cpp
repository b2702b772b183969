// The mail's answers, link key and city entry.
#include "gamecore/player/destinations.h"
#include "gamecore/player/red_points.h"
#include "gamelogic/city/entries.h"
#include "gamelogic/mail/openers.h"
#include "network/answer.h"
#include "network/msg_mail.h"

namespace kx {
namespace {

void editMail(std::int64_t id, const std::function<void(Mail&)>& edit) {
    // An unknown id leaves the data untouched, and the search below relies on this check when it
    // dereferences its result.
    if (!kMailHandler.find(id)) return;
    editGameData<MailList>([&](MailList& mails) { edit(*std::ranges::find(mails, id, &Mail::MailId)); });
}

// The answer does not name the mail.
void takeContent(const Answer& answer) {
    if (!answer["Content"].isObject()) return;
    std::int64_t id = answer.asked<GS_Mail_Read_Req>().MailId;
    editMail(id, [&](Mail& mail) {
        mail.ReadState = 1;
        // Emptied before reading, so that nothing of an earlier text can remain.
        mail.Content = {};
        readJson(answer["Content"]["Content"], mail.Content);
    });
    // Looked up again to show the edited mail; if it has gone meanwhile, no window opens.
    if (auto mail = kMailHandler.find(id)) showMailContentWnd(*mail);
}

void takeState(const Answer& answer) {
    auto received = answer.get<Mail>("Mail");
    // Copies three fields and leaves the others, such as the text, as they are held.
    editMail(received.MailId, [&](Mail& mail) {
        mail.ReadState = received.ReadState;
        mail.AwardState = received.AwardState;
        mail.ExpireTime = received.ExpireTime;
    });
}

void dropMails(const Answer& answer) {
    // Without an IdList the vector is empty and no mail is dropped.
    auto ids = answer.get<std::vector<std::int64_t>>("IdList");
    editGameData<MailList>([&](MailList& mails) {
        std::erase_if(mails, [&](const Mail& mail) { return std::ranges::count(ids, mail.MailId) > 0; });
    });
}

void closeMail(const Answer&) { hideMailContentWnd(); }

const Destination kMailbox({"mail"}, showMailWnd);
const CityEntry kEntry("mail", {.due = [] { return kRedPointHandler.hasRedPoint(ERedPointType::Mail); }});

}  // namespace

// Steps run from left to right, so a claimed mail has its new state before its window hides.
ANSWER(GS_Mail_GetList_Ack, store<MailList>)
ANSWER(GS_Mail_Read_Ack, takeContent)
ANSWER(GS_Mail_GetAward_Ack, applyDelta, takeState, closeMail)
ANSWER(GS_Mail_GetAllAward_Ack, applyDelta, store<MailList>)
ANSWER(GS_Mail_Delete_Ack, dropMails, closeMail)

void readMail(std::int64_t id) {
    auto mail = kMailHandler.find(id);
    if (!mail) return;
    if (mail->hasContent()) showMailContentWnd(*mail);
    // An unread mail whose text is known is shown at once and still requested.
    if (mail->hasContent() && mail->ReadState != 0) return;
    send(GS_Mail_Read_Req{.MailId = id});
    // Marked without waiting for the answer, so opening a mail with known text again sends
    // nothing.
    editMail(id, [](Mail& one) { one.ReadState = 1; });
}

}  // namespace kx
