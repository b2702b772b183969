#include "../gallery.h"
#include "gamebase/layout.h"
#include "gamelogic/login/account_wnd.h"
#include "gamelogic/login/loading_wnd.h"
#include "gamelogic/login/login_wnd.h"
#include "gamelogic/login/openers.h"
#include "gamelogic/login/role_create_wnd.h"
#include "gamecore/event.h"
#include "localserver/local_servers.h"
#include "network/global_util.h"
#include "network/login.h"
#include "network/net_url.h"
#include "platform/sys/data_file.h"
#include "platform/sys/files.h"

namespace kx {
namespace {

void onLoginScene() {
    kxWndScene::current().add(loadLayoutFile("layout/login_scene"));
    g_Login.username = g_Login.account = "liubei_161";
    g_Login.phoneregAc = "13800000000";
    g_Login.bSendLoginServer = true;  // signed in: nothing is asked for
}

Exhibit panel(const char* name, ELoginmoudle id, E_AccountCheckType purpose = E_AccountCheckType::E_NONE) {
    return {str("account_", name), [=] {
        onLoginScene();
        g_Login.accountCheckType = purpose;
        open<kxAccountWnd>().showPanel(id);
    }};
}

// With servers to ask, who answer too late to matter here.
void serverList() {
    static auto* servers = new LocalServers(writableFolder() + "/gallery");
    g_apiServer_url = servers->login.address() + "/api?";
    onLoginScene();
    g_Login.lastServerId = 10003;
    showServerList();
    AreaInfo all;
    readJson(readJsonFile("localserver/servers.json").root(), all);
    all.ServerList[0].Status = EServerState::Closed;
    all.RoleList = {{10011, "常山赵子龙", 41, 2005, 4}, {10003, "玄德", 8, 1, 0}, {10002, "卧龙先生", 23, 2003, 2}, {10007, "云长", 60, 2002, 7}};
    g_Login.areaInfo = all;
    sendEvent(Event_Refresh_ServerList);
}

using enum ELoginmoudle;
const Exhibit kExhibits[] = {
    {"login", [] { onLoginScene(); open<kxLoginWnd>(); }},
    {"login_renewing", [] { onLoginScene(); open<kxLoginWnd>().renewLogin("token", "100001"); }},
    panel("login", Login), panel("register", NormalReg), panel("registered", RegSuc), panel("bind_phone", BindMobile),
    panel("phone", FindbackPwd, E_AccountCheckType::E_NORMAL_MOB_REG), panel("code", InputVery),
    panel("set_password", SetPwd, E_AccountCheckType::E_FINDBACK_PWD), panel("upgrade_offer", AcUp), panel("upgrade", AcUpNormal),
    panel("center", AcCenter), panel("change_password", ChangePwd),
    {"account_unbound", [] {
        onLoginScene();
        g_Login.bind_phone = "";
        g_Login.accountCheckType = E_AccountCheckType::E_FINDBACK_PWD;
        open<kxAccountWnd>().showPanel(FindbackPwd);
    }},
    {"account_question", [] { onLoginScene(); open<kxAccountWnd>().showMsgPop("确定要删除此账号登录记录吗?", {}); }},
    {"account_list", [] {
        onLoginScene();
        for (const char* name : {"caocao_155", "13800000000", "liubei_161"}) g_Login.saveLocalAccount({name, "secret1", "token"});
        auto& wnd = open<kxAccountWnd>();
        wnd.showPanel(Login);
        wnd.get("accounts").setVisible(true);
    }},
    {"servers", serverList},
    {"notices", [] {
        onLoginScene();
        readJson(readJsonFile("localserver/notices.json").root(), g_Login.noticeData);
        g_Login.noticeData.push_back({3, "一个很长很长的公告标题需要两行才能放得下", ""});
        showServerNotice();
    }},
    {"real_name", [] { g_GlobalUtil.realNameInfo = "|您的账号尚未完成实名认证，每日仅可游戏一小时。"; }, 2},
    {"role_create", [] { open<kxRoleCreateWnd>(); }},
    {"role_created", [] { open<kxRoleCreateWnd>(); sendEvent(Event_Update_RoleCreate); }, 2},
    {"loading", [] { open<kxLoadingWnd>(); }, 0.5},
};

}  // namespace
}  // namespace kx
