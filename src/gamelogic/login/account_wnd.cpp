#include "gamelogic/login/account_panel.h"

#include "gamebase/text_util.h"
#include "gamecore/event.h"
#include "gamelogic/login/login_wnd.h"
#include "network/account_post.h"
#include "network/http_msg_handler.h"
#include "network/login.h"

namespace kx {

using enum ELoginmoudle;

kxAccountWnd::kxAccountWnd() {
    for (auto& [id, type] : PanelType::all()) m_panels[id] = type.make(*this, get(type.layer));

    registerEvent(*this, Event_Account_Login, [this] { hide(); });
    registerEvent(*this, Event_Account_Register, [this] {
        if (flow.accountCheckType == E_AccountCheckType::E_NONE) showPanel(RegSuc);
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

kxAccountWnd::~kxAccountWnd() = default;

void kxAccountWnd::refresh(bool asVisitor) {
    if (asVisitor) fastLogin();
}

void kxAccountWnd::showPanel(ELoginmoudle id, bool forVisitor) {
    m_visitor = forVisitor;
    for (auto& [other, panel] : m_panels) panel->layer.setVisible(other == id);
    m_panels.at(id)->clearPasswords();
    m_panels.at(id)->refresh();
}

void kxAccountWnd::changeAccount() {
    showPanel(Login);
    kx::get<EditBox>(m_panels.at(Login)->layer, "account").setText("");
}

// A visitor account that was generated earlier and is not registered yet is offered again.
void kxAccountWnd::fastLogin() {
    if (g_Login.session.visitor_use) offerVisitor();
    else post(visitorPost);
}

void kxAccountWnd::offerVisitor() {
    if (g_Login.session.visitor_use) showPanel(NormalReg, true);
}

void kxAccountWnd::showMsgPop(std::string text, std::function<void()> action) {
    m_question = {std::move(text), std::move(action)};
    showPanel(MsgPop);
}

// The login window hides its controls while this window is open.
void kxAccountWnd::onShow() {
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
    if (flow.accountCheckType != E_MOBILE_UP || flow.accountUp_type != E_AccountUpPhone::E_NAME)
        return showPanel(SetPwd);
    hide();
    post(accountUpPost, phone);
}

// ---- Panels ----

std::map<ELoginmoudle, PanelType>& PanelType::all() {
    static std::map<ELoginmoudle, PanelType> all;
    return all;
}

void AccountPanel::clearPasswords() {
    for (EditBox* box : m_passwords) box->setText("");
}

std::string AccountPanel::typed(std::string_view field) { return kxUtil::trimmed(get<EditBox>(field).text()); }

void AccountPanel::bindEye(std::string_view eye, std::string_view field) {
    auto& button = get<Button>(eye);
    auto& box = get<EditBox>(field);
    m_passwords.push_back(&box);
    button.onTap([&button, &box] {
        button.setSelected(!button.selected());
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
    return *std::ranges::find(flows, wnd.flow.accountCheckType, &PhoneFlowKind::purpose);
}

}  // namespace kx
