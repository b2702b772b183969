// The panels for registration, password recovery and password change.
#include "gamecore/bubble.h"
#include "gamelogic/login/account_panel.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/each_second.h"
#include "network/account_post.h"
#include "network/login.h"
#include "network/net_url.h"
#include "platform/draw/painter.h"
#include "platform/stage.h"
#include "platform/sys/files.h"

#include <cmath>
#include <cstdlib>

namespace kx {
namespace {

using enum ELoginmoudle;
using enum E_AccountCheckType;

// Registers an account by name, or completes a visitor registration.
struct kxAcRegNormal : AccountPanel {
    kxAcRegNormal(kxAccountWnd& wnd, Node& layer) : AccountPanel(wnd, layer) {
        bindEye("eye", "password");
        leadsTo("back", Login);
        onTap("register", [this] { submit(); });
        get<EditBox>("password").onDone = [this] { submit(); };
        onTap("phoneRegister", [this] {
            // This purpose makes the phone panel's back button return here; E_NORMAL_MOB_REG, set
            // by the login panel, leads back to Login.
            this->wnd.flow = {.accountCheckType = E_MOBILE_REG};
            this->wnd.showPanel(FindbackPwd);
        });
    }

    void refresh() override {
        get<EditBox>("password").setText("");
        // The offer must exist whenever visitorRegisters() is true; offerVisitor() checks this
        // before it passes the flag. Otherwise the account field keeps what was typed.
        if (wnd.visitorRegisters()) get<EditBox>("account").setText(g_Login.session.visitor_use->fast_name);
    }

    void submit() {
        std::string account = typed("account"), password = typed("password");
        if (refuse(account.empty(), "请输入账号") || refuse(password.empty(), "请输入密码")) return;
        PostParams form{{"account", account}, {"password", password}};
        // After a return from the phone panel the field may still hold the name reserved for the visitor account.
        const auto& offer = g_Login.session.visitor_use;
        // While the panel is shown for a visitor, even an edited name completes the visitor
        // registration. After a return from the phone panel the flag is cleared, and the unchanged
        // generated name still does so, while a different name registers a new account.
        if (offer && (wnd.visitorRegisters() || account == offer->fast_name)) {
            form["userid"] = offer->userid;
            return post(visitorRegPost, form);
        }
        // The handler of Event_Account_Register reads this to show the confirmation instead of
        // signing in directly.
        wnd.account_type = E_AccountType::E_USER_NAME;
        form["account_type"] = str(int(wnd.account_type));
        post(registerPost, form);
    }
};

// Confirms a registration, and offers to save a screenshot of the account name.
struct kxAcRegisterSucWnd : AccountPanel {
    kxAcRegisterSucWnd(kxAccountWnd& wnd, Node& layer) : AccountPanel(wnd, layer) {
        onTap("enterGame", [] { post(loginPost); });
        onTap("save", [] {
            // The panel shows no password.
            if (savePng(screenshot(), writableFolder() + "/acpwd.png")) g_Bubble.bubbleInfo("保存成功");
        });
        leadsTo("bindPhone", BindMobile);
    }
    void refresh() override { get<Label>("account").setText("您的账号:" + g_Login.session.account); }
};

// Asks for the phone number.
struct kxAcFindpwdBack : AccountPanel {
    kxAcFindpwdBack(kxAccountWnd& wnd, Node& layer) : AccountPanel(wnd, layer) {
        onTap("next", [this] { next(); });
        closes("know");
        onTap("back", [this] {
            // Read before the flow is reset: afterwards flowKind() would find the E_NONE row, and
            // a registration begun on the register panel would go back to Login. An upgrade has no
            // panel to return to and closes the window.
            auto begin = flowKind().begin;
            if (!begin) return this->wnd.hide();
            this->wnd.flow = {};
            this->wnd.showPanel(*begin);
        });
    }

    void refresh() override {
        // Only of the player who is signed in is it known whether he has a phone.
        bool ownAccount = wnd.flow.account == g_Login.session.account || wnd.flow.account == g_Login.session.username;
        // An unset bind_phone equals no string, so the ordinary phone view is shown while it is
        // unknown whether a phone is bound.
        bool unbound = wnd.flow.accountCheckType == E_FINDBACK_PWD && ownAccount && g_Login.session.bind_phone == "";
        get<Label>("title").setText(std::string(flowKind().title));
        get("phoneView").setVisible(!unbound);
        get("unboundView").setVisible(unbound);
    }

    static bool isNumber(const std::string& text) {
        char* end = nullptr;
        // The whole text must be read as a number other than zero: "123" passes, "12a" stops at
        // the letter, and "000" gives zero.
        return std::strtod(text.c_str(), &end) != 0 && !*end;
    }

    void next() {
        std::string phone = typed("phone");
        if (refuse(phone.empty(), "账号不能为空") || refuse(!isNumber(phone), "请输入手机号")) return;
        // Stored before either path goes on, because the code and password panels take the number
        // from the flow.
        wnd.flow.phoneregAc = phone;
        // Recovery goes straight to the code panel. The other purposes wait for the service, whose
        // Event_Account_Check opens that panel.
        if (wnd.flow.accountCheckType == E_FINDBACK_PWD) wnd.showPanel(InputVery);
        else post(checkAccountPost, {{"account", phone}});  // The number must not be in use.
    }
};

// Asks for the verification code. Each showing restarts the countdown of the resend button.
struct kxAcInputVrifyWnd : AccountPanel {
    kxAcInputVrifyWnd(kxAccountWnd& wnd, Node& layer) : AccountPanel(wnd, layer) {
        onTap("getCode", [this] { askForCode(); });
        onTap("next", [this] {
            std::string code = typed("code");
            if (refuse(code.empty(), "请输入验证码")) return;
            // Kept for onCodeAccepted() and the password panel, which send the code again with
            // their own requests.
            this->wnd.flow.check_code = code;
            post(verifyPost, {{"phone", this->wnd.flow.phoneregAc}, {"check_code", code}});
        });
        // Binding after a registration has its own panel for the number, so it returns there.
        onTap("back", [this] { this->wnd.showPanel(binds() ? BindMobile : FindbackPwd); });
        // Refreshes the countdown on the resend button every second.
        eachSecond(layer, [this] { update(); });
    }

    void refresh() override {
        const PhoneFlow& flow = wnd.flow;
        // For these two purposes the code is the last step, as onCodeAccepted() then posts without
        // asking for a password; hence the titles that speak of completion. A visitor's upgrade
        // still leads to the password panel and keeps the title for a next step.
        bool upgrade = flow.accountCheckType == E_MOBILE_UP && flow.accountUp_type == E_AccountUpPhone::E_NAME;
        get<Button>("next").setTitle(binds() ? "完成" : upgrade ? "完成升级" : "下一步");
        get<Label>("text").setText(str("已向", flow.phoneregAc, "发送短信验证,请注意查收"));
        get<EditBox>("code").setText("");
        // Must follow the clearing of the field, because it may fill in a code itself.
        askForCode();
    }

    bool binds() const { return wnd.flow.accountCheckType == E_NORMAL_BIND; }

    void askForCode() {
        constexpr double kWait = 60;
        // Without a number the countdown is left untouched.
        if (wnd.flow.phoneregAc.empty()) return;
        m_nextCode = stage().now() + kWait;
        // Disables the button at once instead of at the next tick.
        update();
        if (g_smsCode.empty()) return;
        get<EditBox>("code").setText(g_smsCode);
        g_Bubble.bubbleInfo("桌面版不发送短信，验证码已填好");
    }

    void update() {
        // Rounding up keeps the button disabled until the wait is really over: 59.8 seconds left
        // shows 60, 0.5 shows 1, and at 0 the button is enabled.
        int left = static_cast<int>(std::ceil(m_nextCode - stage().now()));
        auto& button = get<Button>("getCode");
        button.setTitle(left > 0 ? str("重新获取(", left, ")") : "获取验证码");
        button.setEnabled(left <= 0);
    }

    double m_nextCode = 0;  // the time from which another code may be requested
};

// Asks for the password that completes a flow by phone.
struct kxAcSetPwd : AccountPanel {
    kxAcSetPwd(kxAccountWnd& wnd, Node& layer) : AccountPanel(wnd, layer) {
        bindEye("eye", "password");
        onTap("complete", [this] { complete(); });
        // A registration goes back to the phone number and skips the code panel. Recovery and
        // upgrade return to the code panel, whose refresh() restarts the countdown.
        onTap("back", [this] { this->wnd.showPanel(registers() ? FindbackPwd : InputVery); });
    }
    void refresh() override { get<Button>("complete").setTitle(std::string(flowKind().complete)); }

    bool registers() const {
        return wnd.flow.accountCheckType == E_MOBILE_REG || wnd.flow.accountCheckType == E_NORMAL_MOB_REG;
    }

    void complete() {
        std::string password = typed("password");
        if (refuse(password.empty(), "请输入密码")) return;
        // Makes a successful registration by phone sign in directly, without the confirmation
        // panel for names. An upgrade leaves the type alone.
        if (wnd.flow.accountCheckType != E_MOBILE_UP) wnd.account_type = E_AccountType::E_PHONE;
        // Binding and the upgrade of a named account are completed in onCodeAccepted() and do not
        // reach this panel through it. What remains is registration, a visitor's upgrade and, as
        // the last case, recovery.
        const AccountPost& request = registers()                                ? registerPost
                                     : wnd.flow.accountCheckType == E_MOBILE_UP ? visitorBindPost
                                                                                : findpwdBackPost;
        post(request, {{"account", wnd.flow.phoneregAc},
                       {"password", password},
                       {"account_type", str(int(E_AccountType::E_PHONE))},
                       {"check_code", wnd.flow.check_code}});
    }
};

// Changes the password of the signed-in account.
struct kxAcChangePwd : AccountPanel {
    kxAcChangePwd(kxAccountWnd& wnd, Node& layer) : AccountPanel(wnd, layer) {
        bindEye("eyeOld", "oldPassword");
        bindEye("eyeNew", "newPassword");
        closes("back");
        onTap("change", [this] {
            std::string before = typed("oldPassword"), after = typed("newPassword");
            if (refuse(before.empty(), "请输入原密码") || refuse(after.empty(), "请输入新密码")) return;
            // A successful change raises Event_Account_ChangePwd, which leads to the login panel.
            post(change_pwd, {{"old_pass", before}, {"new_pass", after}});
        });
    }
    void refresh() override {
        // Both fields are emptied at each showing, so passwords from an earlier visit do not stay
        // in them.
        for (const char* box : {"oldPassword", "newPassword"}) get<EditBox>(box).setText("");
    }
};

const PanelOf<kxAcRegNormal> kRegister(NormalReg, "register");
const PanelOf<kxAcRegisterSucWnd> kRegistered(RegSuc, "registered");
// One phone panel and one code panel serve several purposes; the flow, not the panel id, tells
// them apart. Whoever opens them must therefore set the flow first.
const PanelOf<kxAcFindpwdBack> kPhone(FindbackPwd, "phone");
const PanelOf<kxAcInputVrifyWnd> kCode(InputVery, "code");
const PanelOf<kxAcSetPwd> kSetPwd(SetPwd, "setPassword");
const PanelOf<kxAcChangePwd> kChangePwd(ChangePwd, "changePassword");

}  // namespace
}  // namespace kx
