#pragma once
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

class AccountPanel;

// The front of the account service on the login scene: one of twelve panels shows at a time, and each granted request
// leads on to the next. Once the player is signed in, the window closes.
class kxAccountWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/login/account"};
    kxAccountWnd();
    ~kxAccountWnd() override;

    void refresh(bool fastLogin = false);  // true: at once as a visitor
    void showPanel(ELoginmoudle, bool forVisitor = false);
    void fastLogin();
    bool visitorRegisters() const { return m_visitor; }  // on the register panel: with an account made up for him
    // The question of the panel MsgPop; either answer leads to the login.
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
