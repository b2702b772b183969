// The mail's answers, link key and city entry.
#include "gamecore/player/destinations.h"
#include "gamecore/player/red_points.h"
#include "gamelogic/city/entries.h"
#include "gamelogic/mail/openers.h"
#include "gamelogic/shared/request_guard.h"
#include "network/answer.h"
#include "network/msg_mail.h"

namespace kx {
namespace {

// The answer to a read does not name its mail, so only one read may be pending at a time.
struct MailReading {
    std::optional<std::int64_t> id;
    RequestGuard guard;
};
Member<MailReading> g_reading;

void takeContent(const Answer& answer) {
    if (!g_reading.id || !answer["Content"].isObject()) return;
    std::int64_t id = *std::exchange(g_reading.id, {});
    g_reading.guard.release();
    kxUtil::ServerText content;
    readJson(answer["Content"]["Content"], content);
    if (const Mail* mail = kMailHandler.updateMailRead(id, content)) showMailContentWnd(*mail);
}

void takeList(const Answer& answer) { kMailHandler.updateMailList(answer["MailList"]); }
void takeMail(const Answer& answer) { kMailHandler.updateMailDetail(answer["Mail"]); }
void dropMails(const Answer& answer) { kMailHandler.deleteMailList(answer.get<std::vector<std::int64_t>>("IdList")); }
void closeMail(const Answer&) { hideMailContentWnd(); }

const Destination kMailbox({"mail"}, [] {
    send(GS_Mail_GetList_Req{});
    showMailWnd();
});
const CityEntry kEntry("mail", {.due = [] { return kRedPointHandler.hasRedPoint(ERedPointType::Mail); }});

}  // namespace

ANSWER(GS_Mail_GetList_Ack, takeList)
ANSWER(GS_Mail_Read_Ack, takeContent)
ANSWER(GS_Mail_GetAward_Ack, applyDelta, takeMail, closeMail)
ANSWER(GS_Mail_GetAllAward_Ack, applyDelta, takeList)
ANSWER(GS_Mail_Delete_Ack, dropMails, closeMail)

void readMail(std::int64_t id) {
    Mail* mail = kMailHandler.find(id);
    if (!mail || g_reading.guard.waiting()) return;
    if (mail->hasContent()) showMailContentWnd(*mail);
    if (mail->hasContent() && mail->ReadState != 0) return;
    mail->ReadState = 1;
    g_reading.id = id;
    g_reading.guard.send(GS_Mail_Read_Req{.MailId = id});
}

}  // namespace kx
