/*
 * Handles the answers that take a player from the sign-in into the running game. The login
 * server's answers fill g_Login with the session, the notices and the server list; its ready
 * answer picks a server and sets the WebSocket address. The game server's login answer then
 * decides between entering the game, resuming after a lost connection and reporting that the
 * account is in use. Where an ANSWER lists several steps, the later ones build on the data the
 * earlier ones have stored.
 */
#include "network/msg_login.h"

#include "gamecore/audio.h"
#include "gamecore/bubble.h"
#include "gamecore/config_keys.h"
#include "gamecore/constants.h"
#include "gamecore/game_state.h"
#include "gamecore/player/role_info.h"
#include "gamecore/player/server_time.h"
#include "network/answer.h"
#include "network/channel.h"
#include "network/login.h"
#include "network/msg_comm.h"
#include "network/network_windows.h"
#include "network/ws_msg_handler.h"
#include "platform/sys/store.h"
#include "platform/text.h"

namespace kx {

namespace {

// Reads the outcome inside a regular answer. Refusals that come as ErrorCode_Ack go through
// explain instead.
bool granted(const Answer& answer) { return answer.get<int>("Ret") == RET_OK; }
// Listed first wherever it is used, so that the steps after it see the environment just received,
// the server time included.
void takeEnvironment(const Answer& answer) { readJson(answer["GameEnv"], g_GameEnv); }

}  // namespace

// Passes on the id of the refused request with the error code, so the login can react to the
// request as well as to the error.
static void explain(const Answer& refusal) {
    g_Login.errMsgHandle(refusal.get<EErrorCode>("RetCode"), refusal.get<MSG_ID>("ReqMsgId"));
}
ANSWER(ErrorCode_Ack, explain, handleRefusal, post(Event_Request_Refused))

// ---- The login server ----

ANSWER(US_User_Login_Ack, [](const Answer& answer) {
    // The later login requests carry this pair, filled in by g_Login.identified, so it is stored
    // before the channel's login state is set up.
    g_Login.session.guid = answer.get<std::int64_t>("Guid");
    g_Login.session.ticket = answer.get<std::string>("Ticket");
    kxChannelUtil_Login::initSdkLoginState();
})

ANSWER(AS_Notice_List_Ack, [](const Answer& answer) {
    // An empty list still replaces the older notices; it just opens no window.
    g_Login.noticeData = answer.get<std::vector<Notice>>("NoticeList");
    if (!g_Login.noticeData.empty()) g_NetworkWindows.showServerNotice();
})

ANSWER(
    AS_Server_List_Ack, [](const Answer& answer) { readJson(answer.msg(), g_Login.session.areaInfo); },
    post(Event_Refresh_ServerList))

ANSWER(US_User_Ready_Ack, takeEnvironment, [](const Answer& answer) {
    if (g_GameStateMachine.getCurrStateId() == GameState_Main) return;  // An earlier answer has led into the game.
    // A selectServerId of -1 means that no server was chosen, and the answer's DefaultSid is
    // entered. With a selectServerId of 7 the default is ignored.
    g_Login.enterServer(g_Login.session.selectServerId == -1 ? answer.get<int>("DefaultSid")
                                                             : g_Login.session.selectServerId);
    JsonView gate = answer["Gate"];
    // An absent host counts as an empty string and an absent port as 0, so an address is set in
    // either case.
    g_WsMsgHandler.wsUrl =
        str("ws://", gate["Host"].text().value_or(""), ':', gate["Port"].integer().value_or(0), "/gate");
    kxChannelUtil_Login::onLoginGameSdkReq();
    g_Audio.playSound("audio/sound/ui_fight.mp3");
})

// ---- The game server ----

ANSWER(GL_Game_Login_Ack, takeEnvironment, [](const Answer& answer) {
    g_GameRole = answer.get<RoleState>("RoleState");
    if (g_GameRole.State == ERoleState::Online) return g_Bubble.bubbleInfo("账号在其他地方登录");
    // Read before ready() is called, so that both tests below judge the link as it was when the
    // answer arrived.
    bool entering = g_WsMsgHandler.link() == Link::Entering;
    // On a first entry the link becomes ready at once and the main state follows. On a reconnect
    // this holds only for a role still in Init, which has nothing to fetch; for other roles a data
    // request goes out below.
    if (entering || g_GameRole.State == ERoleState::Init) g_WsMsgHandler.ready();
    if (entering) return g_GameStateMachine.setStateImmediate(GameState_Main);
    if (g_GameRole.State == ERoleState::Init) return;
    // The snapshot, or the answer to a request that was carried out, may have been lost with the connection.
    if (gameData<RoleBaseInfo>()) send(GS_Game_Data_Req{});
    else send(RS_Role_Ready_Req{});
})

ANSWER(GL_Game_Kick_Ack, [](const Answer& answer) {
    // A login answered with Online stops there, so it is sent again once the other session has
    // been removed.
    if (granted(answer)) send(g_Login.identified<GL_Game_Login_Req>());
})

ANSWER(GL_Game_Kick_Ntf, [](const Answer& answer) {
    if (!granted(answer)) return;
    g_Bubble.bubbleInfo("账号在其他地方登录");
    // The link is given up before its state is tested: the window is shown only if the link is
    // Broken after this call.
    g_WsMsgHandler.giveUp();
    if (g_WsMsgHandler.link() == Link::Broken) g_NetworkWindows.sayKicked();
})

ANSWER(GL_Game_LoginOut_Ack, [](const Answer&) { g_GameStateMachine.setStateImmediate(GameState_Login); })

ANSWER(RS_Role_Create_Ack, takeSnapshot, post(Event_Update_RoleCreate))

ANSWER(RS_Role_Ready_Ack, takeSnapshot, [](const Answer& answer) {
    // Looks at the data after takeSnapshot has run. While there is no role, no id is stored and
    // the windows are not told.
    if (!gameData<RoleBaseInfo>()) return;
    store().set(CONFIG_KEY_ROLEID, answer["GameData"]["RoleBaseInfo"]["RoleId"].text().value_or(""));
    g_NetworkWindows.onRoleReady();
})

// Resynchronises the server time after the device slept or its clock was set. Small differences are latency.
static void followClock(const Answer&) {
    constexpr double kTolerance = 15;
    // The difference counts in both directions: 10 seconds off is left alone, while 20 ahead or
    // behind sets the clock to ServTime. At exactly 15 nothing changes.
    if (std::abs(kTimeHandler.getServerTime() - g_GameEnv.ServTime) > kTolerance)
        kTimeHandler.setServerTime(g_GameEnv.ServTime);
}

// The order is needed: takeEnvironment brings the new ServTime, followClock compares it with the
// running clock, and then the heartbeat counts as answered.
ANSWER(HB_HeartBeat_Ack, takeEnvironment, followClock, [](const Answer&) { g_WsMsgHandler.heartReqEnd(); })

}  // namespace kx
