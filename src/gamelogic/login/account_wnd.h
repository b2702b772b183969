#pragma once
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

class AccountPanel;

// The front end of the account service. It shows one of twelve panels at a time; each successful request leads to the
// next panel, and the window closes once the player is signed in.
class kxAccountWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/login/account", .lasts = true};
    kxAccountWnd();
    ~kxAccountWnd() override;

    void refresh(bool fastLogin = false);  // `fastLogin` starts a visitor registration.
    void showPanel(ELoginmoudle, bool forVisitor = false);
    void fastLogin();
    bool visitorRegisters() const { return m_visitor; }  // The register panel offers a generated account.
    // Asks for a confirmation. Both buttons return to the login panel.
    void showMsgPop(std::string text, std::function<void()> action);
    struct Question {
        std::string text;
        std::function<void()> action;
    };
    const Question& question() const { return m_question; }

private:
    void onShow() override;
    void onHide() override;
    void offerVisitor();
    void onRegistered();
    void onCodeAccepted();

    std::map<ELoginmoudle, std::unique_ptr<AccountPanel>> m_panels;
    Question m_question;
    bool m_visitor = false;
};

}  // namespace kx
