/*
 * Signs the channel's user in to the login server and watches that this user stays the same. The
 * user for whom the login server gave its ticket is kept in the session and compared with the one
 * now signed in. A sign-in request leads to acceptance, which records that user, and only then to
 * the connection with the game server. While the game runs, a check once a second goes back to the
 * login screen if the user has signed out or changed.
 */
#include "network/channel.h"

#include "gamecore/config_keys.h"
#include "gamecore/game_part.h"
#include "network/account_post.h"
#include "network/global_util.h"
#include "network/http_msg_handler.h"
#include "network/login.h"
#include "network/msg_login.h"
#include "network/net_url.h"
#include "network/network_windows.h"
#include "network/ws_msg_handler.h"
#include "platform/log.h"
#include "platform/sys/crypto.h"
#include "platform/sys/store.h"

#include <algorithm>

namespace kx {

namespace {

struct Channel {
    std::string_view name;
    int id;
};
constexpr Channel EChannelType[] = {
    {"kx", OWN_CHANNEL},  {"kxshop", 60002},   {"marisol", PARTNER_CHANNEL},
    {"iOS", 70001},       {"bee", 1001},       {"taptap", 1002},
    {"qihoo", 1005},      {"uc", 1006},        {"oppo", 1008},
    {"xiaomi", 1009},     {"huawei", 1010},    {"tencent", 1011},
    {"lenovo", 1012},     {"bee_ios", 1015},   {"vivo", 1016},
    {"meizu", 1017},      {"jinli", 1018},     {"coolpad", 1019},
    {"xiao7", 1021},      {"xiao7_ios", 1022}, {"samsung", 1024},
    {"nubia", 1033},      {"c4399", 1050},     {"bilibili", 1053},
    {"c3839", 1064},      {"dangle", 1066},    {"guopan", 1067},
    {"guopan_ios", 1068}, {"tt", 1069},        {"youxifan", 1073},
    {"jiuyao", 1102},     {"c3733", 1112},     {"baidu", 1118},
    {"c3011", 1186},      {"tianyuyou", 1219}, {"tianyuyou_ios", 1220},
    {"shanqu", 1242},     {"mumayi", 1244},    {"heisha", 1267},
    {"aiwu", 1268},
};

// Whether the channel has signed in somebody else since the login server gave the ticket.
bool isOtherUser() {
    // An empty ticketUser means that there is no ticket yet, which does not count as a change.
    // With a ticket for user 7 and user 9 signed in, the result is true.
    return !g_Login.session.ticketUser.empty() && g_Login.session.ticketUser != g_GlobalUtil.getUserId();
}

// This part may end the Main state, so it belongs to the process and runs after that state's own parts.
const GamePart kPart({.name = "kxChannelUtil_Login",
                      .update = [](double) { kxChannelUtil_Login::checkSdkLoginStateChange(); }});

}  // namespace

bool kxChannelUtil::isKXChannel(int channel) { return channel == OWN_CHANNEL; }

void kxChannelUtil::onSetChannelTypeByChanelType(std::string_view name) {
    // The name must match exactly, including case: "iOS" is found, "ios" is not. For an unknown
    // name the channel set by kxLogin::start() stays.
    auto found = std::ranges::find(EChannelType, name, &Channel::name);
    if (found != std::end(EChannelType)) g_Login.channel = found->id;
}

void kxChannelUtil_Login::onSdkLogin() {
    g_Login.session.bSendLoginServer = false;
    // The window opens only if there is no stored login or its renewal could not be started.
    if (!g_Login.isLocalLogin()) g_NetworkWindows.showAccount(true);
}

void kxChannelUtil_Login::onLoginReqByChanelType() {
    // Replacing the whole session drops the former user's account, server choice and server list.
    // It also empties ticketUser, so the new user no longer counts as another one while the ticket
    // is awaited.
    if (isOtherUser()) g_Login.session = {.bSendLoginServer = true};
    std::string token;
    // On these two channels user 42 with the token abc sends "42;abc". On other channels the token
    // stays empty.
    if (kxChannelUtil::isKXChannel(g_Login.channel) || g_Login.channel == PARTNER_CHANNEL)
        token = str(g_GlobalUtil.getUserId(), ';', g_GlobalUtil.getUserToken());
    if (kxChannelUtil::isKXChannel(g_Login.channel)) g_Login.ml_channel = g_Login.channel;
    // The token is Base64 around a JSON object. A channel_id of 1008 sets ml_channel to 1008,
    // while `channel` stays PARTNER_CHANNEL. If it cannot be read, ml_channel keeps its value and
    // the request is still sent.
    if (g_Login.channel == PARTNER_CHANNEL) {  // The partner's token names the actual channel.
        auto content = JsonDoc::parse(decodeBase64(g_GlobalUtil.getUserToken()).value_or(""));
        auto id = content ? content->root()["channel_id"].integer() : std::nullopt;
        if (id) g_Login.ml_channel = int(*id);
        else echoWarning("a partner's token without its channel");
    }
    auto request = g_Login.identified<US_User_Login_Req>();
    request.Token = std::move(token);
    request.IMEI = g_Login.device_uuid;
    send(request);
}

void kxChannelUtil_Login::initSdkLoginState() {
    // From here on isOtherUser() compares against this user. If nobody is signed in, it is left
    // empty and the comparison is off.
    g_Login.session.ticketUser = g_GlobalUtil.getLoginState() ? g_GlobalUtil.getUserId() : "";
    // The mark is stored before the report is sent, so the first registration is reported once per
    // store, even if the report fails.
    if (store().get(CONFIG_KEY_FIRST_LOGIN_ACK).empty()) {
        store().set(CONFIG_KEY_FIRST_LOGIN_ACK, "false");
        kxChannelUtil_Report::reportGameData(int(EClientLogType::FirstRegister));
    }
    send(g_Login.identified<AS_Notice_List_Req>());
}

// Without a sign-in the account window opens. A changed user needs a new ticket first, so the
// login request is sent again; otherwise the ticket still fits and the connection starts.
void kxChannelUtil_Login::onLoginGameSdkReq() {
    if (!g_GlobalUtil.getLoginState()) g_NetworkWindows.showAccount(false);
    else if (isOtherUser()) onLoginReqByChanelType();
    else g_WsMsgHandler.wsConnect();
}

void kxChannelUtil_Login::checkSdkLoginStateChange() {
    // Runs with each update but looks only once a second, and only in the Main state, so the login
    // screen is not restarted while the player is signing in.
    if (!g_GameStateMachine.isOneSecondPassed() || g_GameStateMachine.getCurrStateId() != GameState_Main) return;
    if (g_GlobalUtil.getLoginState() && !isOtherUser()) return;
    g_GameStateMachine.setStateImmediate(GameState_Login);
}

static void report(const PostParams& fields) {
    // No reply handler is passed, so a report shows no waiting circle and its failure stays
    // invisible to the player.
    g_HttpMsgHandler.sendPostMsg(g_reportServer_url, getPostData(fields, g_Login.appsecret, Values::Plain));
}

void kxChannelUtil_Report::reportGameData(int logType) {
    report({{"channelid", str(g_Login.channel)},
            {"deviceid", g_Login.device_uuid},
            {"device", g_Login.device},
            {"os", g_Login.os},
            {"osvers", g_Login.os_vers},
            {"log_type", str(logType)}});
}

}  // namespace kx
