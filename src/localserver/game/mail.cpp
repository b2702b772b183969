#include "localserver/game/mail.h"

#include "localserver/serve.h"
#include "localserver/world/holdings.h"
#include "network/msg_mail.h"

namespace kx {
namespace {

constexpr EErrorCode kMailExpired{32951};
constexpr int kDaysKept = 30, kDaysKeptWhenDone = 3;

double expiryAfter(int days) { return std::floor(world().now()) + days * kDay; }

// A mail that is read, and has no award left, soon makes room.
MailList& boxOf(Role& role) {
    auto& box = role.record<MailList>();
    for (Mail& mail : box)
        if (!mail.needsAttention()) mail.ExpireTime = std::min(mail.ExpireTime, expiryAfter(kDaysKeptWhenDone));
    std::erase_if(box, [](const Mail& mail) { return mail.ExpireTime <= world().now(); });
    return box;
}

Mail& mailOf(Role& role, std::int64_t id) {
    auto& box = boxOf(role);
    auto found = std::ranges::find(box, id, &Mail::MailId);
    require(found != box.end(), kMailExpired);
    return *found;
}

void put(Role& role, Mail mail) {
    mail.MailId = world().nextId("mail");
    mail.ExpireTime = expiryAfter(kDaysKept);
    if (mail.SenderName.empty()) mail.SenderName = "军师";
    role.record<MailList>().push_back(std::move(mail));
}

// Marks the mail as read and claimed, and returns its unclaimed awards. Give them last, since that may bring new mail.
std::vector<Award> take(Mail& mail) {
    mail.ReadState = 1;
    if (!mail.isUnclaimed()) return {};
    mail.AwardState = 1;
    return mail.AwardList;
}

}  // namespace

void sendMail(Role& role, Mail mail) {
    if (role.isBot()) return;
    put(role, std::move(mail));
    role.sync(MSG_ID::GS_Mail_GetList_Req);
}

BEFORE_SNAPSHOT(mail) {
    if (std::ranges::any_of(role.read<MailList>(), &Mail::needsAttention)) role.sync(MSG_ID::GS_Mail_GetList_Req);
}

// A mailbox that has never held anything gets a greeting when it is first opened.
SERVE(GS_Mail_GetList_Req) {
    Role& role = caller.player();
    if (!role.has<MailList>())
        put(role, {.MailLevel = EMailLevel::Important,
                   .Title = "致主公",
                   .Content = {"%s主公亲启：\n天下大乱，群雄并起，正待主公一展宏图。\n各处的奖励会送到这里，请在"
                               "[color=0xA82A1C]30天[/color]之内领取。看过、领过的信，三天后便收走。",
                               {role.info().RoleName}}});
    return Reply().add(boxOf(role));
}

SERVE(GS_Mail_Read_Req) {
    Mail& mail = mailOf(caller.player(), request.MailId);
    mail.ReadState = 1;
    return Reply().add("Content", Reply().add("Content", mail.Content));
}

SERVE(GS_Mail_GetAward_Req) {
    Role& role = caller.player();
    std::vector<Award> awards = take(mailOf(role, request.MailId));
    require(!awards.empty(), EErrorCode::CollectAward);
    Holdings holdings(role);
    holdings.buy({}, awards);  // Stamina that does not fit waits in the mail.
    return holdings.addTo(Reply().add(mailOf(role, request.MailId)));
}

// A mail with stamina that the player cannot store now stays unclaimed.
SERVE(GS_Mail_GetAllAward_Req) {
    Role& role = caller.player();
    Holdings holdings(role);
    std::vector<Award> awards;
    std::int64_t room = holdings.roomForStamina();
    bool full = false;
    for (Mail& mail : boxOf(role)) {
        if (mail.MailLevel != EMailLevel::Common) continue;
        std::int64_t stamina = mail.isUnclaimed() ? staminaIn(mail.AwardList) : 0;
        if (stamina > 0 && stamina > room) {
            full = true;
            continue;
        }
        room -= stamina;
        std::ranges::copy(take(mail), std::back_inserter(awards));
    }
    require(!full || !awards.empty(), kStaminaFull);
    holdings.give(awards);
    return holdings.addTo(Reply().add(boxOf(role)));
}

SERVE(GS_Mail_Delete_Req) {
    std::erase_if(boxOf(caller.player()), [&](const Mail& mail) {
        bool named = std::ranges::count(request.IdList, mail.MailId) > 0;
        require(!named || !mail.isUnclaimed());
        return named;
    });
    return Reply().add("IdList", request.IdList);
}

}  // namespace kx
