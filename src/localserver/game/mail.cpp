#include "localserver/game/mail.h"
#include "localserver/serve.h"
#include "network/msg_mail.h"

namespace kx {

void sendMail(Role& role, Mail mail) {
    constexpr int kDaysKept = 30;
    if (role.isBot()) return;
    mail.MailId = world().nextId("mail");
    mail.ExpireTime = std::floor(world().now()) + kDaysKept * World::kDay;
    if (mail.SenderName.empty()) mail.SenderName = "系统";
    role.record<MailList>().push_back(std::move(mail));
    role.sync(MSG_ID::GS_Mail_GetList_Req);
}

SERVE(GS_Mail_GetList_Req) {
    auto& box = caller.player().record<MailList>();
    std::erase_if(box, [](const Mail& mail) { return mail.ExpireTime <= world().now(); });
    return Reply().add(box);
}

}  // namespace kx
