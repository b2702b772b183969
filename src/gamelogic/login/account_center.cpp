// The account centre, and the panels that bind a phone number or a name to an account.
#include "gamelogic/login/account_panel.h"
#include "gamelogic/shared/acting.h"
#include "network/account_post.h"
#include "network/global_util.h"
#include "network/login.h"
#include "network/net_url.h"
#include "platform/sys/desktop.h"

namespace kx {
namespace {

using enum ELoginmoudle;

void upgradeByPhone(kxAccountWnd& wnd, E_AccountUpPhone kind) {
    wnd.flow = {.accountCheckType = E_AccountCheckType::E_MOBILE_UP, .accountUp_type = kind};
    wnd.showPanel(FindbackPwd);
}

// Offers to bind a phone number after a registration by name.
struct kxAcBindMobile : AccountPanel {
    kxAcBindMobile(kxAccountWnd& wnd, Node& layer) : AccountPanel(wnd, layer) {
        onTap("notNow", [] { post(loginPost); });
        onTap("bind", [this] {
            std::string phone = typed("phone");
            if (refuse(phone.empty(), "请输入手机号")) return;
            this->wnd.flow = {.accountCheckType = E_AccountCheckType::E_NORMAL_BIND, .phoneregAc = phone};
            post(checkAccountPost, {{"account", phone}});
        });
    }
};

// The account centre: change the account or its password, read the help page, or upgrade.
struct kxAcCenterwnd : AccountPanel {
    kxAcCenterwnd(kxAccountWnd& wnd, Node& layer) : AccountPanel(wnd, layer) {
        closes("back");
        leadsTo("changePassword", ChangePwd);
        onTap("changeAccount", [this] { this->wnd.changeAccount(); });
        onTap("help", [] { openAddress(g_helpPage); });
        onTap("upgrade", [this] { upgrade(); });
    }
    void refresh() override { get<Label>("account").setText(g_Login.session.account); }

    void upgrade() {
        std::string name = g_Login.session.bind_name.value_or(""), phone = g_Login.session.bind_phone.value_or("");
        if (refuse(!g_GlobalUtil.getLoginState(), "请登录后再升级账号") ||
            refuse(!phone.empty(), "主公您已完成手机帐号绑定:" + phone))
            return;
        if (name.empty()) wnd.showPanel(AcUp);
        else upgradeByPhone(wnd, E_AccountUpPhone::E_NAME);
    }
};

// Offers a visitor to upgrade the account.
struct kxAcUpwnd : AccountPanel {
    kxAcUpwnd(kxAccountWnd& wnd, Node& layer) : AccountPanel(wnd, layer) {
        closes("notNow");
        leadsTo("bindNow", AcUpNormal);
    }
};

// Upgrades a visitor account with a name and a password, or leads to the upgrade by phone.
struct kxAcUpNormal : AccountPanel {
    kxAcUpNormal(kxAccountWnd& wnd, Node& layer) : AccountPanel(wnd, layer) {
        bindEye("eye", "password");
        closes("back");
        onTap("phoneUpgrade", [this] { upgradeByPhone(this->wnd, E_AccountUpPhone::E_Visitor); });
        onTap("complete", [this] {
            std::string account = typed("account"), password = typed("password");
            if (refuse(account.empty(), "请输入账号") || refuse(password.empty(), "请输入密码")) return;
            post(
                visitorBindPost,
                {{"account", account}, {"password", password}, {"account_type", str(int(E_AccountType::E_USER_NAME))}});
        });
    }
    void refresh() override { get<EditBox>("password").setText(""); }
};

const PanelOf<kxAcBindMobile> kBindMobile(BindMobile, "bindPhone");
const PanelOf<kxAcCenterwnd> kCenter(AcCenter, "center");
const PanelOf<kxAcUpwnd> kUpgradeOffer(AcUp, "upgradeOffer");
const PanelOf<kxAcUpNormal> kUpgrade(AcUpNormal, "upgrade");

}  // namespace
}  // namespace kx
