#include "gamelogic/login/login_wnd.h"

#include "gamecore/config_keys.h"
#include "gamecore/event.h"
#include "gamecore/review_flags.h"
#include "gamelogic/login/account_wnd.h"
#include "gamelogic/login/openers.h"
#include "gamelogic/shared/acting.h"
#include "network/account_post.h"
#include "network/channel.h"
#include "network/global_util.h"
#include "network/login.h"
#include "network/msg_login.h"
#include "network/net_url.h"
#include "platform/draw/label.h"
#include "platform/sprite.h"
#include "platform/sys/desktop.h"
#include "platform/sys/store.h"

namespace kx {

static constexpr std::string_view CONFIG_KEY_PRIVATE_SELECT = "Private_Select";

std::string_view serverStatePicture(EServerState state) {
    auto index = static_cast<std::size_t>(state);
    return EServerStateTex[index < std::size(EServerStateTex) ? index : 0];
}

kxLoginWnd::kxLoginWnd() {
    get<Button>("enter").onTap([this] { enterGame(); });
    get<Button>("notices").onTap([] { send(g_Login.identified<AS_Notice_List_Req>()); });
    get<Button>("account").onTap([] { open<kxAccountWnd>().showPanel(ELoginmoudle::AcCenter); });
    get<Button>("servers").onTap(showServerList);
    get<Button>("chosenServer").onTap(showServerList);
    get<Button>("changeAccount").onTap([this] { changeAccount(); });
    get("privacyRow").setVisible(!g_IOSTSCheck);
    get<Button>("privacy").onTap([] { openAddress(g_privacyPage); });
    m_consent.onTap([this] {
        m_consents = !m_consents;
        store().set(CONFIG_KEY_PRIVATE_SELECT, m_consents ? "1" : "0");
        showConsent();
    });
    m_renewing.setVisible(false);

    registerEvent(*this, Event_Select_Server, [this] { showServer(); });
    registerEvent(*this, Event_Refresh_ServerList, [this] { showServer(); });
    registerEvent(*this, Event_Account_RefreshToken, [] {
        if (!g_GlobalUtil.getLoginState()) open<kxAccountWnd>();
    });
}

void kxLoginWnd::onShow() {
    kxChannelUtil::onSetChannelTypeByChanelType(g_GlobalUtil.channelType);
    m_consents = store().number(CONFIG_KEY_PRIVATE_SELECT) == 1;
    showConsent();
    showVersion();
    setNodeVisible(true);
    // A player who returns from the game is still signed in.
    if (g_GlobalUtil.getLoginState() && g_Login.session.bSendLoginServer) return;
    bool first = store().get(CONFIG_KEY_FIRST_START_GAME).empty();
    if (first) store().set(CONFIG_KEY_FIRST_START_GAME, "false");
    constexpr int kFirstStart = 1, kStart = 2;
    kxChannelUtil_Report::reportGameData(first ? kFirstStart : kStart);
    kxChannelUtil_Login::onSdkLogin();
}

void kxLoginWnd::setConsentOnTop(bool onTop) {
    for (const char* name : {"consent", "privacy"}) get(name).touch()->priority = onTop ? kTouchAboveModal : 0;
}

void kxLoginWnd::setNodeVisible(bool visible) {
    m_controls.setVisible(visible);
    get("account").setVisible(kxChannelUtil::isKXChannel(g_Login.channel));
    showServer();  // Somebody else may have signed in meanwhile.
}

void kxLoginWnd::onFrameUpdate(double) {
    if (!g_GlobalUtil.getLoginState() || g_Login.session.bSendLoginServer) return;
    g_Login.session.bSendLoginServer = true;
    kxChannelUtil_Login::onLoginReqByChanelType();
}

void kxLoginWnd::enterGame() {
    if (m_renewing.visible()) return;                              // The stored login is being renewed.
    if (!g_Login.session.guid || !g_GlobalUtil.getLoginState()) {  // Restart the sign-in.
        g_GlobalUtil.setLoginState(false);
        return kxChannelUtil_Login::onSdkLogin();
    }
    if (refuse(!g_IOSTSCheck && !m_consents, "请同意隐私保护指引")) return;
    // Only the list tells where the player has a role. He sees the server then, and enters.
    if (!g_Login.session.areaInfo) return g_Login.reqAreaList();
    send(g_Login.identified<US_User_Ready_Req>());
}

void kxLoginWnd::showConsent() { m_consent.setSelected(m_consents); }

void kxLoginWnd::showVersion() {
    constexpr std::size_t kLongest = 49;  // bytes; a longer text is taken to be damaged
    std::string version = store().get(CONFIG_KEY_VERSION_CODE);
    g_Login.resVersion = version.size() > kLongest ? "1.1" : version;
    get<Label>("version").setText(g_Login.resVersion);
}

void kxLoginWnd::showServer() {
    const ServerEntry* server = g_Login.getCurServer();
    get("chosenServer").setVisible(server != nullptr);
    if (!server) return;
    get<Label>("serverName").setText(str(server->SortId, "区 ", server->ServerName));
    setPicture(get<Sprite>("serverState"), serverStatePicture(server->Status));
}

// ---- Renewing a stored login ----

void kxLoginWnd::renewLogin(const std::string& token, const std::string& userId) {
    constexpr double kPause = 2;
    get<Label>("renewingText").setText(g_Login.session.username + ",正在登录中...");
    m_renewing.setVisible(true);
    play(m_renewing,
         steps().wait(kPause).hide().call([=] { post(refreshTokenPost, {{"token", token}, {"userid", userId}}); }));
}

void kxLoginWnd::changeAccount() {
    stopSteps(m_renewing);
    m_renewing.setVisible(false);
    open<kxAccountWnd>().changeAccount();
}

}  // namespace kx
