// The login panel with its list of saved accounts, and the confirmation before one is deleted.
#include "gamelogic/login/account_panel.h"
#include "gamelogic/shared/acting.h"
#include "network/account_post.h"
#include "network/login.h"

namespace kx {
namespace {

using enum ELoginmoudle;

// A row in the list of saved accounts.
struct kxAcPullItem : Panel {
    kxAcPullItem() : Panel("layout/login/tb_pullaccount") {}
    Button& select = get<Button>("select");
    Label& account = get<Label>("account");
    Button& remove = get<Button>("delete");
};

// Signs in with an account and a password.
struct kxAcLoginNormal : AccountPanel {
    kxAcLoginNormal(kxAccountWnd& wnd, Node& layer) : AccountPanel(wnd, layer) {
        bindEye("eye", "password");
        onTap("list", [this] {
            // The list is rebuilt at each toggle, so it shows the accounts as they are stored now.
            accounts.setVisible(!accounts.visible());
            listAccounts();
        });
        onTap("login", [this] { login(); });
        get<EditBox>("password").onDone = [this] { login(); };
        onTap("fastLogin", [this] {
            accounts.setVisible(false);
            this->wnd.fastLogin();
        });
        onTap("findPassword", [this] {
            accounts.setVisible(false);
            startPhoneFlow(E_AccountCheckType::E_FINDBACK_PWD);
        });
        onTap("phoneRegister", [this] { startPhoneFlow(E_AccountCheckType::E_NORMAL_MOB_REG); });
        accounts.setVisible(false);
    }

    // Also runs after a deletion has been confirmed, since that ends in showPanel(Login); the
    // rebuilt list then lacks the deleted account. The password field is left as it was.
    void refresh() override {
        get<EditBox>("account").setText(g_Login.session.username);
        listAccounts();
    }

    void login() {
        std::string account = typed("account"), password = typed("password");
        if (refuse(account.empty(), "请输入账号") || refuse(password.empty(), "请输入密码")) return;
        accounts.setVisible(false);
        post(loginPost, {{"account", account}, {"password", password}});
    }

    void startPhoneFlow(E_AccountCheckType purpose) {
        // Replaces the whole flow, so no number or code from an earlier attempt remains. The typed
        // account lets the phone panel tell whether the player is asking about the signed-in
        // account.
        wnd.flow = {.accountCheckType = purpose, .account = typed("account")};
        wnd.showPanel(FindbackPwd);
    }

    // Lists the saved accounts below the account field, newest first. An empty list shows one empty row.
    void listAccounts() {
        auto known = g_Login.getLocalAccount();
        accounts.removeChildren();
        // Rows are stacked downwards from the top edge: with a height of 300 and rows of 60, they
        // sit at 240, 180 and so on.
        double top = accounts.size().height;
        for (std::size_t i = 0; i < std::max<std::size_t>(known.size(), 1); ++i) {
            auto& row = accounts.emplace<kxAcPullItem>();
            row.setPosition({0, top -= row.size().height});
            row.remove.setVisible(i < known.size());
            // The placeholder row of an empty list gets no text and no handlers, and its delete
            // button is hidden.
            if (i >= known.size()) continue;
            row.account.setText(known[i].account);
            // The entry is captured by value because `known` is gone when the row is tapped.
            row.select.onTap([this, entry = known[i]] {
                get<EditBox>("account").setText(entry.account);
                get<EditBox>("password").setText(entry.pwd);
                accounts.setVisible(false);
            });
            row.remove.onTap([this, account = known[i].account] {
                // Nothing is deleted yet. The action is stored in the window and runs if the
                // player confirms, so it needs its own copy of the name.
                wnd.showMsgPop("确定要删除此账号登录记录吗?", [account] { g_Login.delLocalAccount(account); });
            });
        }
    }

    // Initialised before the constructor body, which already uses it.
    Node& accounts = get("accounts");
};

// Shows the account window's current question.
struct kxAcMsgPopwnd : AccountPanel {
    kxAcMsgPopwnd(kxAccountWnd& wnd, Node& layer) : AccountPanel(wnd, layer) {
        leadsTo("cancel", Login);
        onTap("confirm", [this] {
            // An empty std::function would throw when called, hence the test. The action runs
            // before the login panel is shown, so that the refreshed list reflects it. It must not
            // ask another question, because that would replace the function while it is running.
            if (auto& action = this->wnd.question().action) action();
            this->wnd.showPanel(Login);
        });
    }
    void refresh() override { get<Label>("text").setText(wnd.question().text); }
};

// Registration happens during static initialisation, before a window is built. The string must
// name a layer in the account window's layout.
const PanelOf<kxAcLoginNormal> kLogin(Login, "login");
const PanelOf<kxAcMsgPopwnd> kMsgPop(MsgPop, "msgPop");

}  // namespace
}  // namespace kx
