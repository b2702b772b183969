/*
 * Runs the client against the local account, login and game servers, from the first registration
 * to signing in again, and lets those servers fail in various ways. A test posts or sends a
 * request and then waits with until() for the state that the answer brings. Answers show up in the
 * client's globals, such as g_Login, and in the list of toasts.
 */
#include "server_test.h"

namespace kx {
namespace {

TEST_F(ServerTest, NewcomerMakesARoleAndFindsItAgain) {
    std::string log;
    setLogListener([&](LogLevel, std::string_view line) { log += line; });

    // As a visitor: the service makes up the account, the player adds a password.
    post(visitorPost);
    ASSERT_TRUE(until([] { return !g_Login.userId.empty(); }));
    // Quotes, an ampersand, spaces and percent signs have meanings in JSON, in form data and in
    // format strings, so a step that forgets to escape them would spoil this password.
    g_Login.pwd = "p\"a&s %s";
    post(visitorRegPost, {{"userid", g_Login.userId}});
    ASSERT_TRUE(until([] { return !g_GlobalUtil.getUserId().empty(); })) << toasts.back();
    ASSERT_TRUE(signIn());
    g_Login.reqAreaList();
    ASSERT_TRUE(until([] { return g_Login.areaInfo.has_value(); }));
    // Not the first server in the list, so that the second visit can show that the client picks
    // the role's own server.
    g_Login.selectServerId = g_Login.areaInfo->ServerList[3].ServerId;
    enter();
    ASSERT_TRUE(until([&] { return inGame(); }));
    EXPECT_EQ(g_GameRole.State, ERoleState::Init);
    send(RS_Role_Create_Req{.AvatarId = 1, .HeadId = 7, .RoleName = "玄德"});
    ASSERT_TRUE(until([&] { return roleName() == "玄德"; }));
    ASSERT_TRUE(answers());
    std::int64_t id = gameData<RoleBaseInfo>()->RoleId;
    // Copied now, before the client starts again. The second entry is how the password begins when
    // it is encoded for a form.
    std::string secrets[] = {g_Login.pwd, "p%22a", g_GlobalUtil.getUserToken(), g_Login.ticket, g_Login.appsecret};

    // The next day everybody starts anew, and the stored login is renewed without asking.
    servers.reset();
    servers.emplace(folder);
    std::string token, user;
    // Takes the place of the renewal window and keeps the stored token and user, which are then
    // posted by hand below.
    g_NetworkWindows.renewLogin = [&](const std::string& storedToken, const std::string& storedUser) {
        token = storedToken, user = storedUser;
        return true;
    };
    startClient();
    notices = 0;
    kxChannelUtil_Login::onSdkLogin();
    post(refreshTokenPost, {{"token", token}, {"userid", user}});
    ASSERT_TRUE(until([] { return g_Login.tokenRefresh_ret == 1; }));
    ASSERT_TRUE(signIn());
    g_Login.reqAreaList();
    ASSERT_TRUE(until([] { return g_Login.areaInfo.has_value(); }));
    ASSERT_EQ(g_Login.areaInfo->RoleList.size(), 1u);
    EXPECT_EQ(g_Login.areaInfo->RoleList[0].RoleName, "玄德");
    EXPECT_EQ(g_Login.selectServerId, g_Login.areaInfo->RoleList[0].ServerId);
    enter();
    ASSERT_TRUE(until([&] { return inGame(); }));
    EXPECT_NE(g_GameRole.State, ERoleState::Init);
    ASSERT_TRUE(answers());
    EXPECT_EQ(gameData<RoleBaseInfo>()->RoleId, id);
    EXPECT_EQ(gameData<RoleBaseInfo>()->HeadId, 7);

    // The listener writes to a local string. It is detached before that string is searched.
    setLogListener({});
    for (const std::string& secret : secrets) {
        EXPECT_EQ(log.find(secret), log.npos) << "in the log";
        for (const auto& entry : std::filesystem::recursive_directory_iterator(writableFolder())) {
            if (entry.path() == servers->settingsFile()) continue;  // the local servers' own settings
            // A folder or an unreadable file counts as empty text here.
            EXPECT_EQ(readFile(entry.path().string()).value_or("").find(secret), log.npos) << "in " << entry.path();
        }
    }
}

TEST_F(ServerTest, PlayerLeavesAndComesBack) {
    ASSERT_TRUE(enterWithRole("玄德"));
    send(GL_Game_LoginOut_Req{});
    ASSERT_TRUE(until([&] { return !inGame(); }));
    EXPECT_FALSE(gameData<RoleBaseInfo>());
    enter();
    ASSERT_TRUE(until([&] { return inGame(); }));
    EXPECT_TRUE(answers());

    // The server may ask to have its records fetched again; what is none of them sends nothing.
    resetGameData();
    // Of the three ids, only the request for game data may be sent. If the client also sent the
    // logout, it would drop out of the game, which the check of inGame() would show.
    servers->game.notify(MSG_ID::GS_Game_SyncMsg_Ntf, str("{\"IdList\":[7,", int(MSG_ID::GL_Game_LoginOut_Req), ',',
                                                          int(MSG_ID::GS_Game_Data_Req), "]}"));
    EXPECT_TRUE(until([&] { return roleName() == "玄德"; }));
    EXPECT_TRUE(inGame());

    // The account service says that somebody else has signed in.
    g_GlobalUtil.setLoginUserData("other", "100999");
    EXPECT_TRUE(until([&] { return !inGame(); }, 2));
}

TEST_F(ServerTest, LoginServerIsUnreachableAtStart) {
    allowConnectionErrors();
    ASSERT_TRUE(register_("lord", "secret1"));
    servers->login.stop();
    EXPECT_FALSE(signIn());
    EXPECT_EQ(toasts.back(), "服务器连接失败，稍后重试");
    // Touches must work again after a failure, or the player couldn't retry.
    EXPECT_TRUE(stage().touches().enabled());
    servers->login.start();
    EXPECT_TRUE(signIn());
}

TEST_F(ServerTest, LoginServerTalksNonsenseOrNothing) {
    allowConnectionErrors();
    ASSERT_TRUE(register_("lord", "secret1"));
    // Clears what the previous attempt left, so that each kind of trouble is judged by its own
    // toasts.
    auto tryAgain = [&](Trouble trouble) {
        servers->login.trouble = trouble;
        toasts.clear();
        notices = 0;
        return signIn();
    };
    for (const char* nonsense : {"text", "unsigned", "forged", "half", "huge"}) {
        SCOPED_TRACE(nonsense);
        EXPECT_FALSE(tryAgain({.nonsense = nonsense}));
        EXPECT_TRUE(stage().touches().enabled());
    }
    EXPECT_FALSE(tryAgain({.closing = true}));
    EXPECT_EQ(toasts, std::vector<std::string>{"服务器连接失败，稍后重试"});
    // A silent server gives no error at first. The toast comes when the client's own wait runs
    // out, within the six seconds below.
    EXPECT_FALSE(tryAgain({.silent = true}));
    EXPECT_EQ(toasts, std::vector<std::string>{}) << "the player waits";
    seconds(6);
    EXPECT_EQ(toasts, std::vector<std::string>{"服务器连接失败"});
    EXPECT_TRUE(stage().touches().enabled());
    EXPECT_TRUE(tryAgain({}));
}

TEST_F(ServerTest, PasswordsAreTrimmedAlikeEverywhere) {
    allowConnectionErrors();
    // Registered with a space on either side, then typed with two behind: both must come down to
    // the same password.
    ASSERT_TRUE(register_("lord", " secret1 "));
    startClient();
    g_Login.account = "lord";
    for (const char* typed : {"secret2", "secret1  "}) {
        // Cleared on each pass, so the check at the end sees the answer to the second password
        // alone.
        toasts.clear();
        g_Login.pwd = typed;
        post(loginPost);
        until([&] { return !toasts.empty(); });
    }
    EXPECT_EQ(toasts, std::vector<std::string>{"登录成功"});
}

TEST_F(ServerTest, EachPostGetsItsOwnAnswer) {
    servers->account.trouble.delay = 1;
    post(visitorPost);
    // Lets the first request reach the server while the delay still holds; the later ones are
    // answered before it.
    frames(2);
    servers->account.trouble.delay = 0;
    kxChannelUtil_Report::reportGameData(1);
    post(checkAccountPost, {{"account", "13800000000"}});
    ASSERT_TRUE(until([&] { return toasts == std::vector<std::string>{"账号唯一性验证成功"}; }));
    // The account check is answered and the visitor still has no id, so the answers weren't mixed
    // up.
    EXPECT_EQ(g_Login.userId, "");
    EXPECT_TRUE(until([] { return !g_Login.userId.empty(); }));
}

}  // namespace
}  // namespace kx
