// Finding a guild, joining, founding and leaving one.
#include "localserver/game/legion/boss.h"
#include "localserver/game/legion/guild.h"
#include "localserver/game/unlock.h"
#include "localserver/world/holdings.h"
#include "network/msg_legion.h"

namespace kx {
namespace {

// The caller's role; refuses unless he is free to join a guild.
Role& newcomer(Caller& caller) {
    // JoinTm is the time from which he may join again, so a role that has never left a guild
    // passes with 0.
    Role& role = playerOf(caller, EFuncType::Legion);
    require(role.read<LegionInfo>().LegionId == 0, kAlreadyInLegion);
    require(role.read<LegionInfo>().JoinTm <= world().now(), kLegionCooldown);
    return role;
}

std::vector<LegionBaseInfo> guildsNamed(std::string_view part) {
    std::vector<LegionBaseInfo> found;
    // An empty part is found in every name, which is how the recommendations come to list all
    // guilds. Upper and lower case are told apart.
    for (const Guild& guild : Guild::all())
        if (guild.base().LegionName.find(part) != std::string::npos) found.push_back(guild.base());
    return found;
}

// The snapshot contains neither the guild's level nor its applications, on which the red points depend.
BEFORE_SNAPSHOT(legion) {
    // Going through ownLegionInfo also removes ended blessings and reassesses the role, so that
    // the snapshot is taken with the lower fight value.
    std::int64_t id = ownLegionInfo(role).LegionId;
    if (!id) return;
    role.sync(MSG_ID::GS_Legion_Data_Req);
    if (Guild::withId(id).officeOf(role) == ELegionOfficial::Leader) role.sync(MSG_ID::GS_Legion_ApplyList_Req);
}

// With the player's fight value, which falls when a blessing ends.
SERVE(GS_Legion_Data_Req) {
    // Has to come first: it may reassess the role, and the RoleBaseInfo added below should show
    // the result.
    Reply guild = guildDetailReply(caller.player());
    Holdings holdings(caller.player());
    holdings.change<RoleBaseInfo>();
    return holdings.addTo(std::move(guild));
}

SERVE(GS_Legion_Recommend_Req) {
    caller.player();
    return Reply().add("RecommendList", guildsNamed(""));
}

SERVE(GS_Legion_Search_Req) {
    caller.player();
    return Reply().add("SearchList", guildsNamed(request.Content));
}

SERVE(GS_Legion_TipsInfo_Req) {
    caller.player();
    Guild guild = Guild::withId(request.LegionId);
    const auto& settings = guild.read<LegionSetInfo>();
    // Of the settings, just the leader and the notice are filled in, because any player may ask
    // for this card, not only members.
    LegionTipsInfo card{guild.base(), {.LeaderId = settings.LeaderId, .LegionSign = settings.LegionSign}};
    for (const Role* member : guild.members()) card.MemberList.push_back(member->info());
    return Reply().add(card);
}

SERVE(GS_Legion_Create_Req) {
    Role& role = playerOf(caller, EFuncType::Legion);
    Holdings holdings(role);
    holdings.pay(money(EMoneyType::Diamond, kLegionBaseTable->createDiamond));
    // The ladder begins before the answer is put together, as the guild's detail contains the boss
    // record.
    beginBossLadder(Guild::found(role, request.Icon, request.LegionName, request.JoinLvl, request.Confirm));
    return holdings.addTo(guildDetailReply(role));
}

SERVE(GS_Legion_Apply_Req) {
    Role& role = newcomer(caller);
    Guild::withId(request.LegionId).apply(role);
    // apply does not tell whether he joined or is waiting for approval; LegionId does. The reply
    // is the same in both cases.
    if (role.read<LegionInfo>().LegionId) role.sync(MSG_ID::GS_Legion_Data_Req);
    return Reply().add("Ret", 0);
}

// Joins the most active guild that needs no approval; failing that, applies to the most active one.
SERVE(GS_Legion_JoinQuick_Req) {
    Role& role = newcomer(caller);
    std::vector<Guild> guilds = Guild::all();
    // The same conditions that apply checks, so the guild chosen below does not refuse him.
    std::erase_if(guilds, [&](const Guild& guild) { return !guild.hasRoom() || guild.base().JoinLvl > role.level(); });
    require(!guilds.empty(), kNoLegionToJoin);
    // true is greater than false, so an open guild with an activity of 10 comes before one with
    // 900 that needs approval. Activity decides among guilds of the same kind.
    std::ranges::max(guilds, {}, [](const Guild& guild) {
        return std::pair(!guild.base().Confirm, guild.base().Active);
    }).apply(role);
    return guildDetailReply(role);
}

SERVE(GS_Legion_ClearJoinCD_Req) {
    Role& role = caller.player();
    // Refused once the waiting time is over, so nobody pays for nothing.
    require(role.read<LegionInfo>().JoinTm > world().now(), kNoLegionCooldown);
    Holdings holdings(role);
    holdings.pay(money(EMoneyType::Diamond, kLegionBaseTable->clearCDDiamond));
    role.record<LegionInfo>().JoinTm = 0;
    return holdings.addTo(guildDetailReply(role));
}

SERVE(GS_Legion_Quit_Req) {
    Role& role = caller.player();
    Guild::of(caller).dismiss(role);
    // Set here and not in dismiss, so a member who is kicked out can join another guild at once,
    // while one who quits has to wait quitCDHour hours.
    role.record<LegionInfo>().JoinTm = world().now() + kLegionBaseTable->quitCDHour * kHour;
    return guildDetailReply(role);
}

}  // namespace
}  // namespace kx
