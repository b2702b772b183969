/*
 * Prepares the login windows for the gallery: the entries of kExhibits pair a name with a function
 * that brings the game into the state to be shown. Many start with onLoginScene, which adds the
 * backdrop and fills the shared g_Login session, then open a window and pick one of its panels;
 * whatever the panel is to show goes in before that. serverList goes further: it runs local
 * servers with roles of its own and plays frames by hand until their answer has come.
 */
#include "../gallery.h"
#include "gamebase/layout.h"
#include "gamecore/event.h"
#include "gamecore/player/role_info.h"
#include "gamelogic/login/account_wnd.h"
#include "gamelogic/login/loading_wnd.h"
#include "gamelogic/login/login_wnd.h"
#include "gamelogic/login/openers.h"
#include "gamelogic/login/role_create_wnd.h"
#include "localserver/local_servers.h"
#include "network/global_util.h"
#include "network/login.h"
#include "network/net_url.h"
#include "platform/stage.h"
#include "platform/sys/data_file.h"
#include "platform/sys/files.h"

#include <chrono>
#include <filesystem>
#include <thread>

namespace kx {
namespace {

void onLoginScene() {
    kxWndScene::current().add(loadLayoutFile("layout/login/login_scene"));
    g_Login.session.username = g_Login.session.account = "liubei_161";
    g_Login.session.bSendLoginServer = true;  // signed in: nothing is asked for
}

// The prefix keeps these names apart from the plain entries: "login" becomes account_login, beside
// the entry login, which opens kxLoginWnd. The lambda captures by copy, because it runs after
// panel has returned.
Exhibit panel(const char* name, ELoginmoudle id, E_AccountCheckType purpose = E_AccountCheckType::E_NONE) {
    return {str("account_", name), [=] {
                onLoginScene();
                auto& wnd = open<kxAccountWnd>();
                // Goes in before showPanel, so that the purpose and the phone number are there
                // when the panel appears.
                wnd.flow = {.accountCheckType = purpose, .phoneregAc = "13800000000"};
                wnd.showPanel(id);
            }};
}

// A server list with four sample roles.
void serverList() {
    std::string folder = writableFolder() + "/gallery";
    // Roles from an earlier run would otherwise mix with the four below.
    std::filesystem::remove_all(folder);
    LocalServers servers(folder, {.bots = 0});
    world().transact([] {
        // Each role lives on a server of its own; 10003 is also the one preselected below.
        const std::pair<int, RoleBaseInfo> roles[] = {
            {10011, {.RoleName = "常山赵子龙", .Level = 41, .HeadId = 2005, .HeadFrameId = 4}},
            {10003, {.RoleName = "玄德", .Level = 8, .HeadId = 1}},
            {10002, {.RoleName = "卧龙先生", .Level = 23, .HeadId = 2003, .HeadFrameId = 2}},
            {10007, {.RoleName = "云长", .Level = 60, .HeadId = 2002, .HeadFrameId = 7}}};
        for (auto& [server, info] : roles)
            world().createRole(g_Login.session.guid, server).record<RoleBaseInfo>() = info;
    });
    ::setenv("KX_NETWORK", servers.settingsFile().c_str(), 1);
    // Has to follow the setenv, which names the settings of the servers just started.
    g_Login.appsecret = loadNetUrl();
    g_Login.session.lastServerId = g_Login.session.selectServerId = 10003;
    // The answer arrives while frames are played, so the loop plays them until areaInfo is filled.
    // The servers are local to this function and must live until then.
    for (showServerList(); !g_Login.session.areaInfo; std::this_thread::sleep_for(std::chrono::milliseconds(1))) {
        stage().frame();
        stage().endFrame();
    }
    ::unsetenv("KX_NETWORK");
}

using enum ELoginmoudle;
const Exhibit kExhibits[] = {
    {"login",
     [] {
         onLoginScene();
         open<kxLoginWnd>();
     }},
    {"login_renewing",
     [] {
         onLoginScene();
         open<kxLoginWnd>().renewLogin("token", "100001");
     }},
    panel("login", Login),
    panel("register", NormalReg),
    panel("registered", RegSuc),
    panel("bind_phone", BindMobile),
    panel("phone", FindbackPwd, E_AccountCheckType::E_NORMAL_MOB_REG),
    panel("code", InputVery),
    panel("set_password", SetPwd, E_AccountCheckType::E_FINDBACK_PWD),
    panel("upgrade_offer", AcUp),
    panel("upgrade", AcUpNormal),
    panel("center", AcCenter),
    panel("change_password", ChangePwd),
    {"account_unbound",
     [] {
         onLoginScene();
         g_Login.session.bind_phone = "";
         auto& wnd = open<kxAccountWnd>();
         // Takes the account of the session, where panel would give a phone number.
         wnd.flow = {.accountCheckType = E_AccountCheckType::E_FINDBACK_PWD, .account = g_Login.session.account};
         wnd.showPanel(FindbackPwd);
     }},
    {"account_question",
     [] {
         onLoginScene();
         open<kxAccountWnd>().showMsgPop("确定要删除此账号登录记录吗?", {});
     }},
    {"account_list",
     [] {
         onLoginScene();
         // The account of onLoginScene is saved last and so is the newest.
         for (const char* name : {"caocao_155", "13800000000", "liubei_161"})
             g_Login.saveLocalAccount({name, "secret1", ""});
         auto& wnd = open<kxAccountWnd>();
         wnd.showPanel(Login);
         wnd.get("accounts").setVisible(true);
     }},
    {"servers", serverList},
    {"notices",
     [] {
         readJson(readJsonFile("localserver/notices.json").root(), g_Login.noticeData);
         // Follows readJson, which fills the same list from the file.
         g_Login.noticeData.push_back({3, "一个很长很长的公告标题需要两行才能放得下", ""});
         showServerNotice();
     }},
    {"real_name", [] { g_GlobalUtil.realNameInfo = "|您的账号尚未完成实名认证，每日仅可游戏一小时。"; }, 2},
    {"role_create", [] { open<kxRoleCreateWnd>(); }},
    {"role_created",
     [] {
         open<kxRoleCreateWnd>();
         // Sent once the window is open, so that it is there to hear the event.
         sendEvent(Event_Update_RoleCreate);
     },
     2},
    {"loading", [] { open<kxLoadingWnd>(); }, 0.5},
};

}  // namespace
}  // namespace kx
