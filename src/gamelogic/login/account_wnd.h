#pragma once
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

class AccountPanel;

// What is being typed where a phone number is needed: for a registration, a forgotten password or an upgrade.
struct PhoneFlow {
    E_AccountCheckType accountCheckType = E_AccountCheckType::E_NONE;
    E_AccountUpPhone accountUp_type = E_AccountUpPhone::E_NAME;
    std::string phoneregAc, check_code;
    std::string account;  // whose password is forgotten, if the player has said so
};

// The front end of the account service. It shows one of twelve panels at a time; each successful request leads to the
// next panel, and the window closes once the player is signed in. What is typed here changes nothing about the session
// until the service has agreed.
class kxAccountWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/login/account", .onNewData = OnNewData::Keep};
    kxAccountWnd();
    ~kxAccountWnd() override;

    void refresh(bool fastLogin = false);  // `fastLogin` starts a visitor registration.
    void showPanel(ELoginmoudle, bool forVisitor = false);
    void changeAccount();  // Signs out. The stored login stays, so that a restart leads back.
    void fastLogin();
    bool visitorRegisters() const { return m_visitor; }  // The register panel offers a generated account.
    // Asks for a confirmation. Both buttons return to the login panel.
    void showMsgPop(std::string text, std::function<void()> action);
    struct Question {
        std::string text;
        std::function<void()> action;
    };
    const Question& question() const { return m_question; }

    PhoneFlow flow;
    E_AccountType account_type = E_AccountType::E_USER_NAME;  // of the last registration or password reset

private:
    void onShow() override;
    void onHide() override;
    void offerVisitor();
    void onCodeAccepted();

    std::map<ELoginmoudle, std::unique_ptr<AccountPanel>> m_panels;
    Question m_question;
    bool m_visitor = false;
};

}  // namespace kx
