// Running a guild: members, offices, applications, settings and the log.
#include "gamebase/text_check.h"
#include "gamecore/constants.h"
#include "localserver/game/legion/guild.h"
#include "localserver/world/holdings.h"
#include "network/msg_legion.h"

namespace kx {
namespace {

using enum ELegionOfficial;

Reply applicationsReply(const Guild& guild) {
    std::vector<LegionApplicant> list;
    for (auto [id, time] : guild.read<LegionRoster>().Applications) list.push_back({world().role(id).info(), time});
    return Reply().add("ApplyList", list);
}

// Refuses a role that has not applied, so an officer cannot bring in or turn down just anyone by
// id.
Role& applicant(const Guild& guild, std::int64_t id) {
    Role& role = world().role(id);
    require(guild.hasApplication(role), kNoSuchApplication);
    return role;
}

// admit notifies those who were members before, so the new one is told here.
void accept(Guild& guild, Role& role) {
    guild.admit(role);
    role.sync(MSG_ID::GS_Legion_Data_Req);
}

// The last step of a paid change: the reply joins the guild's new data with what the payment
// changed for the role, while the other members are told to fetch it.
Reply chargeForChange(Role& role, Guild& guild, int diamonds) {
    Holdings holdings(role);
    holdings.pay(money(EMoneyType::Diamond, diamonds));
    guild.syncMembers();
    return holdings.addTo(Reply().add(guild.base()));
}

SERVE(GS_Legion_Members_Req) {
    std::vector<LegionMember> list;
    Guild guild = Guild::of(caller);
    // The list follows the roster, which is in order of joining, as admit appends.
    for (auto [id, contribution] : guild.read<LegionRoster>().Members) {
        const Role& member = world().role(id);
        list.push_back({member.info(), contribution, member.state()});
    }
    return Reply().add("MemberList", list);
}

SERVE(GS_LegionAux_LogList_Req) { return Reply().add("LogList", Guild::of(caller).read<LegionLog>()); }

// ---- Applications ----

// Clients send this without a tap, so a player who has just lost an office gets an empty list instead of an error.
SERVE(GS_Legion_ApplyList_Req) {
    const Role& role = caller.player();
    // LegionId is tested first because Guild::of refuses an outsider, and this request has to be
    // answered for him as well.
    if (role.read<LegionInfo>().LegionId)
        if (Guild guild = Guild::of(caller); guild.officeOf(role) != Member) return applicationsReply(guild);
    return Reply().addJson("ApplyList", "[]");
}

SERVE(GS_Legion_ApplyPass_Req) {
    Guild guild = Guild::of(caller, Adviser);
    // Having applied is not enough: admit still refuses when the guild has filled up in the
    // meantime.
    accept(guild, applicant(guild, request.PlayerId));
    return Reply().add("PlayerId", request.PlayerId);
}

SERVE(GS_Legion_ApplyRefuse_Req) {
    Guild guild = Guild::of(caller, Adviser);
    // dropApplication passes over a missing application in silence; going through applicant turns
    // that into an error for the caller.
    guild.dropApplication(applicant(guild, request.PlayerId).id());
    return Reply().add("PlayerId", request.PlayerId);
}

SERVE(GS_Legion_ApplyPassAll_Req) {
    Guild guild = Guild::of(caller, Adviser);
    // A reference to the live list: each accept removes the front entry through admit, which is
    // what moves the loop on. The earliest applicants get the seats, and those left over when the
    // guild is full stay in the list that is returned.
    const auto& waiting = guild.record<LegionRoster>().Applications;
    require(waiting.empty() || guild.hasRoom(), kLegionFull);
    while (!waiting.empty() && guild.hasRoom()) accept(guild, world().role(waiting.front().RoleId));
    return applicationsReply(guild);
}

SERVE(GS_Legion_ApplyRefuseAll_Req) {
    Guild guild = Guild::of(caller, Adviser);
    guild.record<LegionRoster>().Applications.clear();
    return applicationsReply(guild);
}

// ---- Members ----

SERVE(GS_Legion_Kick_Req) {
    Guild guild = Guild::of(caller, Adviser);
    Role& member = guild.member(request.PlayerId);
    // Equal offices are refused too, so an adviser can remove plain members but no other adviser,
    // and nobody can remove himself here.
    require(guild.officeOf(member) < guild.officeOf(caller.player()), kOfficeTooLow);
    // Compares the count before it is raised: with a limit of 5, the counts 0 to 4 pass and the
    // sixth attempt is refused. It stands after the office check, so a kick refused there does not
    // use up the limit.
    require(guild.record<LegionSetInfo>().KickCount++ < kLegionBaseTable->dailyKickLimit, kLegionDailyLimit);
    guild.dismiss(member);
    // He is off the roster by now, so the sync of the members in dismiss has not reached him.
    member.sync(MSG_ID::GS_Legion_Data_Req);
    return Reply().add("PlayerId", request.PlayerId).add(guild.read<LegionSetInfo>());
}

SERVE(GS_Legion_OfficialSet_Req) {
    Guild guild = Guild::of(caller, Leader);
    // A leader gives up his office by naming another as leader. Appointing himself to a lower one
    // would leave LeaderId as it is.
    require(request.PlayerId != caller.player().id());
    require(request.Official >= Member && request.Official <= Leader, EErrorCode::InvalidParameter);
    // The waiting time holds for handing over the leadership; advisers can be named or removed
    // during it.
    require(request.Official != Leader || guild.read<LegionSetInfo>().LeaderChangeCD <= world().now(), kLegionCooldown);
    guild.appoint(guild.member(request.PlayerId), request.Official);
    return Reply().add(guild.read<LegionSetInfo>());
}

// ---- Settings ----

SERVE(GS_Legion_NameChange_Req) {
    Guild guild = Guild::of(caller, Adviser);
    // Comes before the log entry, so a refused name is not logged.
    guild.rename(request.LegionName);
    guild.log("legion.namechange", caller.player(), {request.LegionName});
    return chargeForChange(caller.player(), guild, kLegionBaseTable->nameChangeDiamond);
}

SERVE(GS_Legion_IconChange_Req) {
    Guild guild = Guild::of(caller, Adviser);
    // Checked first, so nobody pays for the icon the guild already has.
    require(request.Icon != guild.base().Icon, kSameLegionIcon);
    guild.setIcon(request.Icon);
    return chargeForChange(caller.player(), guild, kLegionBaseTable->iconChangeDiamond);
}

SERVE(GS_Legion_SignChange_Req) {
    Guild guild = Guild::of(caller, Adviser);
    // The length is counted in characters, not bytes: four characters of three bytes each count as
    // 4, not 12.
    std::u32string notice = characters(request.LegionSign);
    require(!notice.empty() && std::ssize(notice) <= MAX_ROLENAME_LEN && kxUtil::isValidText(request.LegionSign),
            kBadLegionText);
    guild.record<LegionSetInfo>().LegionSign = utf8(notice);
    guild.syncMembers();
    return Reply().add(guild.read<LegionSetInfo>());
}

SERVE(GS_Legion_JoinSet_Req) {
    Guild guild = Guild::of(caller, Adviser);
    // Holds for later applications. Those already waiting stay, even if approval is switched off
    // or the level raised, as admit does not look at the join rule.
    guild.setJoinRule(request.JoinLvl, request.Confirm);
    return Reply().add(guild.base());
}

}  // namespace
}  // namespace kx
