/*
 * Builds the account window's panels and moves between them as the service answers. The
 * constructor makes one panel for each entry in the PanelType registry, then binds each service
 * event to its next step. Panel buttons post requests or call showPanel(), and the event that
 * follows picks the next panel, posts another request or hides the window. `flow` carries the
 * purpose, phone number and code from panel to panel, and onCodeAccepted() and flowKind() read the
 * purpose to choose the path.
 */
#include "gamelogic/login/account_panel.h"

#include "gamebase/text_util.h"
#include "gamecore/event.h"
#include "gamelogic/login/login_wnd.h"
#include "network/account_post.h"
#include "network/global_util.h"
#include "network/http_msg_handler.h"
#include "network/login.h"
#include "network/ws_msg_handler.h"

namespace kx {

using enum ELoginmoudle;

kxAccountWnd::kxAccountWnd() {
    for (auto& [id, type] : PanelType::all()) m_panels[id] = type.make(*this, get(type.layer));

    registerEvent(*this, Event_Account_Login, [this] { hide(); });
    // Panels set account_type before they post, because this answer depends on it: a registration
    // by name stops at the confirmation, one by phone signs in at once.
    registerEvent(*this, Event_Account_Register, [this] {
        if (account_type == E_AccountType::E_USER_NAME) showPanel(RegSuc);
        else post(loginPost);
    });
    registerEvent(*this, Event_Account_Check, [this] { showPanel(InputVery); });
    registerEvent(*this, Event_Account_CheckCode, [this] { onCodeAccepted(); });
    registerEvent(*this, Event_Account_BindPhone, [] { post(loginPost); });
    registerEvent(*this, Event_Account_Up, [this] { hide(); });
    registerEvent(*this, Event_Account_ChangePwd, [this] { showPanel(Login); });
    registerEvent(*this, Event_Account_VisitorReg_Ack, [this] {
        if (m_panels.at(Login)->layer.visible()) offerVisitor();  // Otherwise the answer is late.
    });
    showPanel(Login);
}

// Defined here because the header only forward-declares AccountPanel, and destroying the map of
// unique_ptr needs the complete type.
kxAccountWnd::~kxAccountWnd() = default;

void kxAccountWnd::refresh(bool asVisitor) {
    if (!asVisitor) return;
    // Must come before fastLogin(): the visitor answer is dropped unless the login layer is
    // visible, and a later showPanel(Login) would cover an offer made at once.
    showPanel(Login);  // which awaits the answer
    fastLogin();
}

void kxAccountWnd::showPanel(ELoginmoudle id, bool forVisitor) {
    // Set before the panel's refresh(), which may ask visitorRegisters(). A call without the
    // second argument clears it.
    m_visitor = forVisitor;
    for (auto& [other, panel] : m_panels) panel->layer.setVisible(other == id);
    m_panels.at(id)->refresh();
}

void kxAccountWnd::changeAccount() {
    // Without this, a renewal still in its pause would post its token after the player has chosen
    // to change accounts.
    if (auto* login = found<kxLoginWnd>()) login->stopRenewing();
    // Lets kxLoginWnd::onFrameUpdate send a new login request once the next sign-in succeeds.
    g_Login.session.bSendLoginServer = false;
    g_GlobalUtil.setLoginState(false);
    showPanel(Login);
}

// A visitor account that was generated earlier and is not registered yet is offered again.
void kxAccountWnd::fastLogin() {
    if (g_Login.session.visitor_use) offerVisitor();
    else post(visitorPost);
}

void kxAccountWnd::offerVisitor() {
    // The register panel dereferences visitor_use when it is shown for a visitor, so the flag may
    // be passed only if there is an offer.
    if (g_Login.session.visitor_use) showPanel(NormalReg, true);
}

void kxAccountWnd::showMsgPop(std::string text, std::function<void()> action) {
    m_question = {std::move(text), std::move(action)};
    showPanel(MsgPop);
}

// The login window hides its controls while this window is open.
void kxAccountWnd::onShow() {
    g_WsMsgHandler.free();  // A connection that comes now would take the player into the game.
    if (auto* login = found<kxLoginWnd>()) {
        login->setNodeVisible(false);
        login->setConsentOnTop(true);
    }
}
void kxAccountWnd::onHide() {
    g_HttpMsgHandler.free();  // Whoever has left has nothing to do with answers that come now.
    if (auto* login = found<kxLoginWnd>()) {
        login->setNodeVisible(true);
        login->setConsentOnTop(false);
    }
}

void kxAccountWnd::onCodeAccepted() {
    using enum E_AccountCheckType;
    PostParams phone{{"account", flow.phoneregAc}, {"check_code", flow.check_code}};
    if (flow.accountCheckType == E_NONE) return;
    if (flow.accountCheckType == E_NORMAL_BIND) return post(accountBindPost, phone);
    // Registration, recovery and a visitor's upgrade still need a password. The upgrade of a named
    // account goes on without one.
    if (flow.accountCheckType != E_MOBILE_UP || flow.accountUp_type != E_AccountUpPhone::E_NAME)
        return showPanel(SetPwd);
    // Hiding comes first because onHide() frees the HTTP handler, which is meant to drop pending
    // answers; a request posted earlier would be among them.
    hide();
    post(accountUpPost, phone);
}

// ---- Panels ----

std::map<ELoginmoudle, PanelType>& PanelType::all() {
    // Created on first use, so that the static PanelOf objects in other files can register in
    // whatever order they are initialised.
    static std::map<ELoginmoudle, PanelType> all;
    return all;
}

std::string AccountPanel::typed(std::string_view field) { return kxUtil::trimmed(get<EditBox>(field).text()); }

void AccountPanel::bindEye(std::string_view eye, std::string_view field) {
    auto& button = get<Button>(eye);
    auto& box = get<EditBox>(field);
    button.onTap([&button, &box] {
        button.setSelected(!button.selected());
        // A selected eye means plain text: the first tap on an unselected eye selects it and turns
        // the masking off.
        box.setPassword(!button.selected());
    });
}

const PhoneFlowKind& AccountPanel::flowKind() const {
    using enum E_AccountCheckType;
    static const PhoneFlowKind flows[] = {
        {E_NONE, "", "", Login},
        {E_NORMAL_BIND, "", "", BindMobile},
        {E_MOBILE_REG, "手机注册", "完成注册", NormalReg},
        {E_NORMAL_MOB_REG, "手机注册", "完成注册", Login},
        {E_FINDBACK_PWD, "找回密码", "完成并进入游戏", Login},
        {E_MOBILE_UP, "升级为手机账号", "完成升级", {}},
    };
    // The search must succeed, since its result is dereferenced: a new purpose needs a row in the
    // table.
    return *std::ranges::find(flows, wnd.flow.accountCheckType, &PhoneFlowKind::purpose);
}

}  // namespace kx
