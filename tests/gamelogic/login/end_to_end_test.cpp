/*
 * Plays the way from the first start to the city as a person would, by tapping and typing in the
 * client while local login and game servers answer. The usual order is registering or logging in,
 * closing the notices, giving consent, entering, and then creating a role or arriving with an
 * existing one. Calling start() again stands for a restart of the client, which must find the last
 * account and its server. Some tests stop or silence a server on the way and check that the player
 * can go on afterwards.
 */
#include "../end_to_end.h"
#include "../full_player.h"
#include "gamecore/constants.h"
#include "gamecore/player/holdings.h"
#include "network/ws_msg_handler.h"
#include "platform/draw/painter.h"
#include "platform/log.h"

#include <chrono>

namespace kx {
namespace {

struct LoginEndToEnd : EndToEnd {
    // Works only on the login screen with an account signed in; from the city the player has to
    // log out first.
    void changeAccount() {
        driver->tap("controls/account");
        driver->tap("center/changeAccount");
    }
};

TEST_F(LoginEndToEnd, NewcomerMakesARoleAndFindsItAgain) {
    start();
    driver->waitFor("register/register");
    picture("1_register");
    registerAsVisitor();
    closeNotices();

    driver->tap("servers");
    driver->waitFor("tb_server");
    driver->tap("tb_server_index#3/tab");
    picture("2_servers");
    driver->tap("tb_server#4/choose");
    int server = g_Login.session.selectServerId;
    EXPECT_NE(server, -1);
    EXPECT_FALSE(driver->find("serverlist"));

    // Without consent the button must not leave the login state; the same button works once
    // consent is given.
    driver->tap("enter");
    driver->run(1);
    EXPECT_EQ(g_GameStateMachine.getCurrStateId(), GameState_Login) << "without consent";
    driver->tap("consent");
    picture("3_login");
    enter();
    // Five frames are enough to catch the loading screen before the window for the new role opens.
    driver->frame(5);
    picture("4_loading");
    createRole();
    EXPECT_EQ(g_Self.getName(), "玄德");
    std::int64_t role = g_Self.getPlayerId();

    // After the restart the list marks the server that has the role. It is closed without a
    // choice, so the server compared at the end is the one the client remembered.
    start();
    picture("5_renewing");
    closeNotices();
    driver->tap("servers");
    driver->waitFor("tb_server");
    EXPECT_TRUE(driver->find("tb_server/role"));
    driver->tap("tb_server_index#1/tab");
    picture("6_roles");
    driver->tap("serverlist/close");
    enter();
    arrive();
    EXPECT_EQ(g_Self.getPlayerId(), role);
    EXPECT_EQ(g_Login.session.selectServerId, server);
}

TEST_F(LoginEndToEnd, TwoPlayersComeBackToTheirServersWithoutChoosingThem) {
    auto registerAs = [&](const char* name) {
        driver->waitFor("register/register");
        driver->type("register/account", name);
        registerAsVisitor();
        closeNotices();
    };
    // The account can be changed only on the login screen, so this leaves the city through the
    // settings first.
    auto leaveToChangeAccount = [&] {
        driver->run(3);
        driver->tap("setting");
        driver->tap("logout");
        driver->run(2);
        changeAccount();
    };
    auto comesBack = [&] {
        closeNotices();
        enter();
        arrive();
        return g_Self.getPlayerId();
    };
    start();
    // The mother keeps the server she is offered, while the father picks another. Neither chooses
    // again below, so arriving with the right role proves that the server is remembered for each
    // account.
    registerAs("mother");
    driver->tap("consent");
    enter();
    createRole();
    std::int64_t mother = g_Self.getPlayerId();

    leaveToChangeAccount();
    picture("change_account");
    driver->tap("login/fastLogin");
    registerAs("father");
    driver->tap("servers");
    driver->waitFor("tb_server");
    driver->tap("tb_server_index#3/tab");
    driver->tap("tb_server#4/choose");
    enter();
    createRole();
    std::int64_t father = g_Self.getPlayerId();
    EXPECT_NE(father, mother);

    // A restart signs in the account used last: the father here, and the mother once she has
    // logged in by hand.
    start();
    EXPECT_EQ(comesBack(), father);
    leaveToChangeAccount();
    driver->type("login/account", "mother");
    driver->type("login/password", "secret1");
    driver->tap("login/login");
    EXPECT_EQ(comesBack(), mother);
    start();
    EXPECT_EQ(comesBack(), mother);
}

TEST_F(LoginEndToEnd, RefusalsLeaveThePlayerWhereHeIs) {
    start();
    driver->waitFor("register/register");
    // Five characters are too few for a password, and the registration stays open for another
    // attempt.
    driver->type("register/password", "12345");
    driver->tap("register/register");
    driver->run(1);
    picture("refused");
    EXPECT_TRUE(driver->find("register/register"));
    registerAsVisitor();
    closeNotices();
    driver->tap("consent");
    enter();

    driver->waitFor("role_create/create");
    // A valid name brings up a message box to confirm it, so its absence shows that the client
    // refused the name without asking further.
    for (const char* name : {" ", "two words", "a'b"}) {
        driver->type("role_create/name", name);
        driver->tap("role_create/create");
        driver->frame(2);
        EXPECT_FALSE(driver->find("messagebox")) << name;
    }
    createRole();
}

TEST_F(LoginEndToEnd, LoginServerIsUnreachableAtStart) {
    allowConnectionErrors();
    // The server has to be down before the client starts, so that the very first requests fail.
    servers->login.stop();
    start();
    registerAsVisitor();
    driver->run(3);
    driver->tap("consent");
    driver->tap("enter");
    driver->run(3);
    EXPECT_EQ(g_GameStateMachine.getCurrStateId(), GameState_Login);
    servers->login.start();
    // This tap only repeats the sign-in that failed before. The notices follow it, and a second
    // tap enters the game.
    driver->tap("enter");  // signs in anew
    closeNotices();
    enter();
    createRole();
}

TEST_F(LoginEndToEnd, GameServerDiesBeforeTheSnapshotCame) {
    allowConnectionErrors();
    beginAnew();
    // beginAnew() has made the role already, so the second start goes for the city directly and
    // the server can stop during the loading.
    start();
    closeNotices();
    enter();
    servers->game.stop();
    driver->run(5);
    EXPECT_FALSE(inCity());
    servers->game.start();
    // No button is tapped after the server's return: the client has to connect again by itself.
    arrive();
}

TEST_F(LoginEndToEnd, TheReconnectionFindsTheRoleWhoseCreationWasNotAnswered) {
    enterAsNewcomer();
    driver->waitFor("role_create/create");
    // The server carries out the creation but sends no answer. Waiting one second longer than
    // NET_TIMEOUT makes the client give up on it and connect again, and it must then arrive with
    // the role instead of asking for another.
    servers->game.trouble.silent = true;
    driver->tap("role_create/create");
    driver->tap("messagebox/confirm");
    driver->run(NET_TIMEOUT + 1);
    servers->game.trouble.silent = false;
    arrive();
}

TEST_F(LoginEndToEnd, PhoneRegistersAndFindsThePasswordAgain) {
    start();
    driver->waitFor("register/back");
    driver->tap("register/back");
    driver->tap("login/phoneRegister");
    for (const char* phone : {"0", "138 lord", "13800000000"}) {
        // Checked before each attempt, so it judges the number typed in the round before. The last
        // number is valid and leads on to the code, which setPassword() waits for.
        EXPECT_FALSE(driver->find("code/next")) << "for what is no number";
        driver->type("phone/phone", phone);
        driver->tap("phone/next");
        driver->run(0.5);
    }
    // Serves both registering and finding the password, as the windows from the code onwards are
    // the same.
    auto setPassword = [&](const char* password) {
        driver->waitFor("code/next");
        driver->type("code/code", "1234");
        driver->tap("code/next");
        driver->waitFor("setPassword/complete");
        driver->type("setPassword/password", password);
        driver->tap("setPassword/complete");
        closeNotices();
    };
    setPassword("secret1");

    changeAccount();
    driver->tap("login/findPassword");
    // Nothing is typed here: the phone number has to be in the field already.
    driver->tap("phone/next");
    setPassword("secret2");

    // The list keeps the account with its new password.
    changeAccount();
    driver->tap("login/list");
    EXPECT_FALSE(driver->find("tb_pullaccount#2"));
    driver->tap("tb_pullaccount/select");
    // No password is typed either, so the login succeeds only if the entry holds "secret2". That
    // there is no second entry shows that the old one was updated.
    driver->tap("login/login");
    closeNotices();

    changeAccount();
    driver->tap("login/list");
    driver->tap("tb_pullaccount/delete");
    driver->tap("msgPop/confirm");
    EXPECT_TRUE(g_Login.getLocalAccount().empty());
}

TEST_F(LoginEndToEnd, SuggestedNameIsAcceptedAfterALookAtThePhoneRegistration) {
    start();
    driver->waitFor("register/register");
    // The suggestion is there only once the registration window has opened, and it has to survive
    // the visit to the other window.
    std::string suggested = g_Login.session.visitor_use->fast_name;
    driver->tap("register/phoneRegister");
    driver->tap("phone/back");
    registerAsVisitor();
    closeNotices();
    EXPECT_EQ(g_Login.session.account, suggested);
}

TEST_F(LoginEndToEnd, RegistrationByNameIsConfirmedAfterSomebodyGaveUpBindingAPhone) {
    start();
    driver->waitFor("register/register");
    driver->type("register/password", "secret1");
    driver->tap("register/register");
    driver->waitFor("registered/bindPhone");
    driver->tap("registered/bindPhone");
    driver->type("bindPhone/phone", "13800000000");
    driver->tap("bindPhone/bind");
    driver->waitFor("code/back");
    // The binding is given up at the code, after the number has been sent. What is left of it must
    // not keep the next registration from being confirmed.
    driver->tap("code/back");
    driver->tap("bindPhone/notNow");
    closeNotices();

    changeAccount();
    driver->tap("login/fastLogin");
    registerAsVisitor();
    closeNotices();
}

TEST_F(LoginEndToEnd, SecondLoginKicksTheFirstOnlyOnce) {
    beginAnew();

    // A second connection to the same game server, with the same account as the running client.
    Device other(g_WsMsgHandler.wsUrl);
    driver->waitFor("the other device", [&] { return other.socket.state() == WebSocket::Open; });
    other.ask(g_Login.identified<GL_Game_Kick_Req>());
    other.ask(g_Login.identified<GL_Game_Login_Req>());
    driver->waitFor("wsconnectwait/kicked");
    EXPECT_FALSE(driver->find("wsconnectwait/lost"));
    picture("kicked");
    // Long enough for the first device to try to come back. If it logged in again, the other would
    // hear more than the two answers to its own requests.
    driver->run(60);
    EXPECT_EQ(other.heard, (std::vector{MSG_ID::GL_Game_Kick_Ack, MSG_ID::GL_Game_Login_Ack}))
        << "the first device must not fight back";
    driver->tap("wsconnectwait/back");
    driver->waitFor("controls/enter");
}

TEST_F(LoginEndToEnd, FirstStepsInTheCity) {
    beginAnew();
    driver->waitFor("somebody in the street", [&] { return driver->find("walker") != nullptr; });
    driver->tap("online");
    // The server grants the gift, so the test waits for the count to change; the new name below is
    // awaited in the same way.
    driver->waitFor("the gift", [] { return kMoneyHandler.count(EMoneyType::Diamond) == 250; });
    picture("8_gift");
    driver->run(3);
    driver->tap("setting");
    driver->tap("rename");
    driver->type("changename/input", "云长");
    driver->tap("changename/sure");
    driver->waitFor("the new name", [] { return g_Self.getName() == "云长"; });
    picture("9_renamed");
    driver->tap("logout");
    driver->waitFor("controls/enter");
}

// Prints how long players wait between the button and the city, with everything drawn as on a screen.
TEST_F(LoginEndToEnd, TimeIntoTheGame) {
    beginAnew();
    std::int64_t id = g_Self.getPlayerId();

    for (const char* account : {"fresh", "full"}) {
        // The comparison needs a string_view, as two plain pointers would be compared by address.
        // The client ends before its role is overwritten on the server, and the next start loads
        // the full one.
        if (account == std::string_view("full")) {
            end();
            commands::edit(id, [](Role& role) { role.assign(fullPlayer().root()); });
        }
        start();
        closeNotices();
        // Draws the login screen once before the clock starts, so that this first drawing is not
        // measured.
        screenshot();
        auto before = std::chrono::steady_clock::now();
        int frames = 0;
        for (driver->tap("enter"); !inCity(); ++frames) {
            // Gives up after 1000 frames instead of hanging. The time itself is only printed and
            // has no limit to keep.
            ASSERT_LT(frames, 1000);
            driver->frame();
            screenshot();
        }
        std::chrono::duration<double> time = std::chrono::steady_clock::now() - before;
        std::printf("%s account: from \"enter game\" to the first frame of the city %.2f s, %d frames\n", account,
                    time.count(), frames);
    }
}

TEST_F(LoginEndToEnd, ConsentCanBeGivenDuringTheRegistration) {
    start();
    driver->waitFor("register/register");
    // Consent given before there is an account must still count after the registration, as enter()
    // follows without another tap on it.
    driver->tap("consent");
    registerAsVisitor();
    closeNotices();
    enter();
}

}  // namespace
}  // namespace kx
