/*
 * Runs the login scene from the first sign-in to the request to enter the game. Showing the window
 * either checks the server for a player who is still signed in or starts the channel's sign-in.
 * The frame callback then watches the shared login state and sends one login request when it
 * becomes true. The account window resets that state and the sent flag to allow another sign-in,
 * and enterGame() goes on only with a valid session.
 */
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
#include "platform/sys/desktop.h"
#include "platform/sys/store.h"

namespace kx {

static constexpr std::string_view CONFIG_KEY_PRIVATE_SELECT = "Private_Select";

kxLoginWnd::kxLoginWnd() {
    get<Button>("enter").onTap([this] { enterGame(); });
    get<Button>("notices").onTap([] { send(g_Login.identified<AS_Notice_List_Req>()); });
    get<Button>("account").onTap([] { open<kxAccountWnd>().showPanel(ELoginmoudle::AcCenter); });
    get<Button>("servers").onTap(showServerList);
    get<Button>("changeAccount").onTap([] { open<kxAccountWnd>().changeAccount(); });
    get("privacyRow").setVisible(!g_IOSTSCheck);
    get<Button>("privacy").onTap([] { openAddress(g_privacyPage); });
    m_consent.onTap([this] {
        m_consents = !m_consents;
        // Stored at every tap, so that onShow() can restore the choice at the next start.
        store().set(CONFIG_KEY_PRIVATE_SELECT, m_consents ? "1" : "0");
        showConsent();
    });
    m_renewing.setVisible(false);

    registerEvent(*this, Event_Select_Server, [] { g_Login.checkServer(); });
    registerEvent(*this, Event_Account_RefreshToken, [] {
        // If the renewal has left the player signed out, the account window opens for a sign-in by
        // hand.
        if (!g_GlobalUtil.getLoginState()) open<kxAccountWnd>();
    });
}

void kxLoginWnd::onShow() {
    kxChannelUtil::onSetChannelTypeByChanelType(g_GlobalUtil.channelType);
    m_consents = store().number(CONFIG_KEY_PRIVATE_SELECT) == 1;
    showConsent();
    showVersion();
    // Returning here also skips the start report below, so coming back from the game does not
    // count as another start.
    setNodeVisible(true);
    // A player who returns from the game is still signed in.
    if (g_GlobalUtil.getLoginState() && g_Login.session.bSendLoginServer) return g_Login.checkServer();
    // A missing entry marks the first start. It is written at once, so the first pass reports 1
    // and later ones report 2.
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
}

void kxLoginWnd::onFrameUpdate(double) {
    if (!g_GlobalUtil.getLoginState() || g_Login.session.bSendLoginServer) return;
    // Set before the request, because this runs every frame and would otherwise send the login
    // again and again. changeAccount() clears it.
    g_Login.session.bSendLoginServer = true;
    kxChannelUtil_Login::onLoginReqByChanelType();
}

void kxLoginWnd::enterGame() {
    if (m_renewing.visible()) return;                              // The stored login is being renewed.
    // Both are required: a login state without a guid also goes back to the sign-in.
    if (!g_Login.session.guid || !g_GlobalUtil.getLoginState()) {  // Restart the sign-in.
        g_GlobalUtil.setLoginState(false);
        return kxChannelUtil_Login::onSdkLogin();
    }
    if (refuse(!g_IOSTSCheck && !m_consents, "请同意隐私保护指引")) return;
    send(g_Login.identified<US_User_Ready_Req>());
}

void kxLoginWnd::showConsent() { m_consent.setSelected(m_consents); }

void kxLoginWnd::showVersion() {
    constexpr std::size_t kLongest = 49;  // bytes; a longer text is taken to be damaged
    std::string version = store().get(CONFIG_KEY_VERSION_CODE);
    // A text of 49 bytes is kept, one of 50 is replaced by "1.1". The result is stored in g_Login
    // as well as shown.
    g_Login.resVersion = version.size() > kLongest ? "1.1" : version;
    get<Label>("version").setText(g_Login.resVersion);
}

void kxLoginWnd::renewLogin(const std::string& token, const std::string& userId) {
    constexpr double kPause = 2;
    get<Label>("renewingText").setText(g_Login.session.username + ",正在登录中...");
    // While this node is visible, enterGame() does nothing.
    m_renewing.setVisible(true);
    // The node is hidden before the request goes out. The lambda copies both strings, since the
    // references may no longer be valid after the pause.
    play(m_renewing,
         steps().wait(kPause).hide().call([=] { post(refreshTokenPost, {{"token", token}, {"userid", userId}}); }));
}

void kxLoginWnd::stopRenewing() {
    // Stopping the steps cancels the pending post and also the step that hides the node. It must
    // therefore be hidden by hand, or enterGame() would stay blocked.
    stopSteps(m_renewing);
    m_renewing.setVisible(false);
}

}  // namespace kx
