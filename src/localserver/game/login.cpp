/*
 * Takes a player from the login screen into the game. The login request checks a token and hands
 * out a ticket, and the later steps of the login server and the game server look the account up by
 * that ticket. GL_Game_Login_Req then binds account, server and ticket to the Caller, from which
 * the role handlers learn whose role they serve. A new player creates a role there and an old one
 * asks for its data; both get the role's snapshot. The server list joins a JSON file with the
 * roles that the world holds.
 */
#include "network/login.h"

#include "gamecore/constants.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/role_info.h"
#include "localserver/game/making.h"
#include "localserver/game/names.h"
#include "localserver/serve.h"
#include "localserver/server.h"
#include "localserver/world/holdings.h"
#include "network/msg_comm.h"
#include "network/msg_login.h"
#include "platform/sys/crypto.h"
#include "platform/sys/data_file.h"
#include "platform/text.h"
#include "platform/text_length.h"

namespace kx {

namespace {

constexpr EErrorCode kNoSuchServer{30009};

// The hooks run before role.snapshot(), so that what they refresh in the role's records goes out
// with it.
std::string snapshot(Role& role) {
    Holdings{role};  // brings the stamina up to date
    SnapshotHook::run(role);
    return role.snapshot();
}

// Gives the heroes that the new role's layout names.
void giveFirstHeroes(Role& role) {
    auto& heroes = role.record<HeroList>();
    // A zero is an empty cell. Any other id must have a row in kxHeroTable, since the record is
    // dereferenced unchecked.
    for (int id : role.record<BattleLayout>().Layout)
        if (id) heroes.push_back(std::make_shared<const HeldHero>(recruit(*kxHeroTable.getRecord(id))));
    // recruit() sees only the hero's row. The bonuses that depend on the role, and the role's own
    // fight value, come from here.
    assessRole(role);
}

AreaInfo serverList() {
    AreaInfo servers;
    readJson(readJsonFile("localserver/servers.json").root(), servers);
    return servers;
}

// The list with the account's roles. The default server is the one on which it has played last.
AreaInfo serverListFor(std::int64_t accountId) {
    AreaInfo servers = serverList();
    auto& roles = servers.RoleList;
    for (const ServerEntry& server : servers.ServerList) {
        const Role* role = world().findRole(accountId, server.ServerId);
        if (!role) continue;
        const auto& info = role->info();
        roles.push_back({server.ServerId, info.RoleName, info.Level, info.HeadId, info.HeadFrameId});
    }
    // Without roles the file's DefaultSid stands, and max_element below would have nothing to
    // return.
    if (roles.empty()) return servers;
    auto last = std::ranges::find(roles, accounts::byId(accountId).value_or(Account()).server, &ServerRole::ServerId);
    // Older worlds do not say so of an account, but of each role when it was seen last.
    auto seen = [&](const ServerRole& role) { return world().findRole(accountId, role.ServerId)->state().LoginTm; };
    // Reached when the remembered server holds no role of this account. With roles on servers 1
    // and 3, last seen at 500 and 900, server 3 wins. The lookup in `seen` cannot be null, because
    // the list holds only servers where the same lookup has succeeded.
    if (last == roles.end()) last = std::ranges::max_element(roles, {}, seen);
    servers.DefaultSid = last->ServerId;
    return servers;
}

// Makes this server the first choice of serverListFor() at the next login.
void rememberServer(const Caller& caller) {
    auto account = accounts::byId(caller.account);
    if (!account) return;
    account->server = caller.server;
    accounts::save(*account);
}

// Init tells the client that the account has no role on this server yet.
RoleState stateOf(const Caller& caller) { return {caller.role() ? ERoleState() : ERoleState::Init}; }

}  // namespace

// ---- Login server ----

SERVE(US_User_Login_Req) {
    // A token reads "id;secret". For "42;abc", atoll stops at the semicolon and yields 42, and
    // substr(cut) is ";abc". Without a semicolon `cut` is the length, so the rest is empty and
    // never matches; substr(npos) would throw instead.
    std::size_t cut = std::min(request.Token.find(';'), request.Token.size());
    auto account = accounts::byId(std::atoll(request.Token.c_str()));
    if (!account || account->token.empty() || request.Token.substr(cut) != ';' + unseal(account->token))
        throw Refused{EErrorCode::SDKTokenError};
    // All tickets of an account stay valid, so that no device puts out another that plays on a different server. The
    // number tells them apart.
    if (account->ticket.empty()) account->ticket = seal(randomToken());
    accounts::save(*account);
    return Reply().add("Guid", account->id).add("Ticket", str(unseal(account->ticket), ';', randomToken()));
}

SERVE(AS_Notice_List_Req) {
    return Reply().addJson("NoticeList", readJsonFile("localserver/notices.json").root().compact());
}

SERVE(AS_Server_List_Req) {
    AreaInfo servers = serverListFor(request.Guid);
    return Reply()
        .add("DefaultSid", servers.DefaultSid)
        .add("ServerList", servers.ServerList)
        .add("RoleList", servers.RoleList);
}

SERVE(US_User_Ready_Req) {
    accounts::byTicket(request.Guid, request.Ticket);
    return Reply()
        .add("DefaultSid", serverListFor(request.Guid).DefaultSid)
        .add("GameEnv", world().environment())
        .addJson("Gate", str("{\"Host\":\"127.0.0.1\",\"Port\":", caller.gatePort, '}'));
}

// ---- Game server ----

SERVE(GL_Game_Login_Req) {
    Account account = accounts::byTicket(request.Guid, request.Ticket);
    require(std::ranges::count(serverList().ServerList, request.ServerId, &ServerEntry::ServerId) > 0, kNoSuchServer);
    // With the same ticket it is the player's own connection, which has died without a word.
    const Caller* other = caller.online(account.id, request.ServerId);
    // While "T;a" is online, a login with "T;a" replaces that connection and one with "T;b" is
    // refused.
    require(!other || other->ticket == request.Ticket, EErrorCode::AlreadyLoginGame);
    if (other) caller.kick(account.id, request.ServerId);
    // The caller is changed only after every check. caller.role() below depends on both the server
    // and the account.
    caller.server = request.ServerId;
    caller.account = account.id;
    caller.ticket = request.Ticket;
    // Without a role there is nothing to return to yet; RS_Role_Create_Req remembers the server
    // once the role exists.
    if (caller.role()) rememberServer(caller);
    return Reply().add(stateOf(caller)).add("GameEnv", world().environment());
}

SERVE(GL_Game_Kick_Req) {
    caller.kick(accounts::byTicket(request.Guid, request.Ticket).id, request.ServerId);
    return Reply().add("Ret", RET_OK);
}

SERVE(GL_Game_LoginOut_Req) {
    // Account 0 stands for "not logged in", which RS_Role_Create_Req tests.
    caller.account = 0;
    return Reply().add("Ret", RET_OK);
}

SERVE(RS_Role_Create_Req) {
    require(caller.account, EErrorCode::NotLoginGame);
    require(!caller.role(), EErrorCode::AlreadyExists);
    requireName(request.RoleName);
    // Stricter than requireName(), which counts each character once. If the limit were 12, seven
    // wide characters would pass there but count as 14 here.
    require(lengthWideAsTwo(characters(request.RoleName)) <= MAX_ROLENAME_LEN, EErrorCode::BadName);
    require(request.HeadId == kFirstPortrait || std::ranges::count(kxHeroTable, request.HeadId, &Hero::id),
            EErrorCode::InvalidParameter);

    // All checks stand above this line, because from here on the world has the role and a refusal
    // would leave it half made.
    Role& role = world().createRole(caller.account, caller.server);
    auto& info = role.record<RoleBaseInfo>();
    info.RoleName = request.RoleName;
    info.AvatarId = request.AvatarId;
    info.HeadId = request.HeadId;
    giveFirstHeroes(role);
    role.catchUp();
    rememberServer(caller);
    return Reply().add(stateOf(caller)).addJson("GameData", snapshot(role));
}

SERVE(RS_Role_Ready_Req) { return Reply().addJson("GameData", snapshot(caller.player())); }

SERVE(GS_Game_Data_Req) { return serve(caller, RS_Role_Ready_Req()); }

SERVE(HB_HeartBeat_Req) { return Reply().add("GameEnv", world().environment()); }

}  // namespace kx
