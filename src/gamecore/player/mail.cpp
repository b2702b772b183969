#include "gamecore/player/mail.h"

#include "gamecore/event.h"
#include "gamecore/player/red_points.h"
#include "platform/log.h"

#include <algorithm>

namespace kx {

static const RedPoint kMail(ERedPointType::Mail, [] { return kMailHandler.hasRedPoint(); });

static void postMailChanged() {
    sendEvent(Event_Update_MailList);
    sendEvent(Event_Update_MailDetail);
}

void kxMailHandler::updateMailList(JsonView list) {
    if (!list) return echoWarning("warning: invalid mailList");
    readJson(list, MailList);
    sendEvent(Event_Update_MailList);
}

void kxMailHandler::updateMailDetail(JsonView record) {
    if (!record.isObject()) return echoWarning("warning: invalid mailDetail");
    Mail received;
    readJson(record, received);
    Mail* mail = find(received.MailId);
    if (!mail) return echoWarning("warning: no match exist mailDetail");
    mail->ReadState = received.ReadState;
    mail->AwardState = received.AwardState;
    postMailChanged();
}

void kxMailHandler::deleteMailList(const std::vector<std::int64_t>& ids) {
    if (std::erase_if(MailList, [&](const Mail& mail) { return std::ranges::count(ids, mail.MailId) > 0; }))
        sendEvent(Event_Update_MailList);
}

const Mail* kxMailHandler::updateMailRead(std::int64_t id, const kxUtil::ServerText& content) {
    Mail* mail = find(id);
    if (!mail) return nullptr;
    mail->ReadState = 1;
    mail->Content = content;
    postMailChanged();
    return mail;
}

Mail* kxMailHandler::find(std::int64_t id) {
    auto found = std::ranges::find(MailList, id, &Mail::MailId);
    return found == MailList.end() ? nullptr : &*found;
}

std::vector<Mail> kxMailHandler::getMailList(EMailLevel level) const {
    std::vector<Mail> mails;
    std::ranges::copy_if(MailList, std::back_inserter(mails),
                         [=](const Mail& mail) { return mail.MailLevel == level; });
    std::ranges::sort(mails, std::greater(), [](const Mail& mail) { return std::pair(mail.isPending(), mail.MailId); });
    return mails;
}

int kxMailHandler::getUnReadCount(EMailLevel level) const {
    return static_cast<int>(std::ranges::count_if(
        MailList, [=](const Mail& mail) { return mail.MailLevel == level && mail.ReadState != 1; }));
}

bool kxMailHandler::hasAward(EMailLevel level) const {
    return std::ranges::any_of(MailList,
                               [=](const Mail& mail) { return mail.MailLevel == level && mail.needsAttention(); });
}

}  // namespace kx
