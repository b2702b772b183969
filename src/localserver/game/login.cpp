#include "network/login.h"

#include "gamebase/text_check.h"
#include "gamecore/constants.h"
#include "gamecore/player/arena.h"
#include "gamecore/player/force_elite.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/friends.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/role_info.h"
#include "gamecore/player/story.h"
#include "localserver/game/formation.h"
#include "localserver/game/making.h"
#include "localserver/holdings.h"
#include "localserver/serve.h"
#include "network/msg_comm.h"
#include "network/msg_login.h"
#include "platform/sys/crypto.h"
#include "platform/sys/data_file.h"
#include "platform/text.h"

#include <cmath>

namespace kx {

namespace {

constexpr std::int64_t FIRST_ROLE = 1'000'000;

// Midnight of the servers' calendar.
double nextDay(const GameEnv& now) {
    double zone = now.TimeZone * 3600;
    return (std::floor((now.ServTime + zone) / 86400) + 1) * 86400 - zone;
}

std::string snapshot(Role& role) {
    auto& common = role.record<RoleCommonInfo>();
    if (common.NextRefresh <= environment().ServTime) {
        common.NextRefresh = nextDay(environment());
        role.record<ExchangeList>().clear();
        role.record<FriendsInfo>().DelCount = 0;
        role.record<ArenaInfo>().CombatCount = 0;
        role.record<ForceEliteInfo>().ForceEliteLevelList.clear();
    }
    Holdings{role};  // brings his stamina up to date
    return role.snapshot();
}

// Those whom the new role's line-up names.
void giveFirstHeroes(Role& role) {
    auto& heroes = role.record<HeroList>();
    for (int id : role.record<BattleLayout>().Layout)
        if (id) heroes.push_back(std::make_shared<const HeldHero>(recruit(*kxHeroTable.getRecord(id))));
    weighTeam(role);
}

RoleState stateOf(const Caller& caller) { return {caller.role->exists() ? ERoleState() : ERoleState::Init}; }

}  // namespace

// ---- Login server ----

SERVE(US_User_Login_Req) {
    std::size_t cut = std::min(request.Token.find(';'), request.Token.size());
    auto account = caller.accounts.byId(std::atoll(request.Token.c_str()));
    if (!account || account->token.empty() || request.Token.substr(cut) != ';' + unseal(account->token))
        throw Refused{EErrorCode::SDKTokenError};
    std::string ticket = randomToken();
    account->ticket = seal(ticket);
    caller.accounts.save(*account);
    return Reply().add("Guid", account->id).add("Ticket", ticket);
}

SERVE(AS_Notice_List_Req) {
    return Reply().addJson("NoticeList", readJsonFile("localserver/notices.json").root().compact());
}

SERVE(AS_Server_List_Req) {
    AreaInfo servers;
    readJson(readJsonFile("localserver/servers.json").root(), servers);
    for (const ServerEntry& server : servers.ServerList) {
        Role role(caller.accounts.store(), server.ServerId, request.Guid);
        if (!role.exists()) continue;
        const auto& info = role.record<RoleBaseInfo>();
        servers.RoleList.push_back({server.ServerId, info.RoleName, info.Level, info.HeadId, info.HeadFrameId});
    }
    return Reply()
        .add("DefaultSid", servers.DefaultSid)
        .add("ServerList", servers.ServerList)
        .add("RoleList", servers.RoleList);
}

SERVE(US_User_Ready_Req) {
    caller.admitted(request.Guid, request.Ticket);
    return Reply()
        .add("DefaultSid", readJsonFile("localserver/servers.json").root()["DefaultSid"].integer().value_or(0))
        .add("GameEnv", environment())
        .addJson("Gate", str("{\"Host\":\"127.0.0.1\",\"Port\":", caller.gatePort, '}'));
}

// ---- Game server ----

SERVE(GL_Game_Login_Req) {
    Account account = caller.admitted(request.Guid, request.Ticket);
    if (caller.isOnline(account.id, request.ServerId)) throw Refused{EErrorCode::AlreadyLoginGame};
    caller.server = request.ServerId;
    caller.role.emplace(caller.accounts.store(), request.ServerId, account.id);
    caller.account = std::move(account);
    return Reply().add(stateOf(caller)).add("GameEnv", environment());
}

SERVE(GL_Game_Kick_Req) {
    caller.kick(caller.admitted(request.Guid, request.Ticket).id, request.ServerId);
    return Reply().add("Ret", RET_OK);
}

SERVE(GL_Game_LoginOut_Req) {
    caller.leave();
    return Reply().add("Ret", RET_OK);
}

SERVE(RS_Role_Create_Req) {
    if (!caller.role) throw Refused{EErrorCode::NotLoginGame};
    if (caller.role->exists()) throw Refused{EErrorCode::AlreadyExists};
    auto [name, changed] = filter_spec_chars(request.RoleName);
    if (name.empty() || changed || !kxUtil::isValidText(name)) throw Refused{EErrorCode{30037}};
    Store& store = caller.accounts.store();
    auto id = std::max(FIRST_ROLE, std::int64_t(store.number("next role")));
    store.set("next role", str(id + 1));

    caller.role->create(readJsonFile("localserver/new_role.json").root());
    auto& role = caller.role->record<RoleBaseInfo>();
    role.RoleId = id;
    role.ServerId = caller.server;
    role.RoleName = name;
    role.AvatarId = request.AvatarId;
    role.HeadId = request.HeadId;
    giveFirstHeroes(*caller.role);
    return Reply().add(stateOf(caller)).addJson("GameData", snapshot(*caller.role));
}

SERVE(RS_Role_Ready_Req) { return Reply().addJson("GameData", snapshot(caller.player())); }

SERVE(GS_Game_Data_Req) { return serve(caller, RS_Role_Ready_Req()); }

SERVE(GL_Game_Process_Req) { return Reply().add("Ret", RET_OK); }

SERVE(HB_HeartBeat_Req) { return Reply().add("GameEnv", environment()); }

}  // namespace kx
