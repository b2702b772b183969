/*
 * Runs the client against a server that dies, falls silent, answers late or sends nonsense, and
 * checks how the player gets back into the game. The tests switch faults on in
 * servers->game.trouble, let time pass with seconds() or until(), and then look at the link, the
 * touches, the prompts and the toasts. A fault lasts until it is reset, so it is cleared before a
 * recovery is awaited.
 */
#include "device.h"
#include "gamecore/combat/combat_system.h"
#include "network/answer.h"
#include "network/msg_comm.h"
#include "network/msg_shared.h"
#include "platform/net/http.h"
#include "server_test.h"

namespace kx {
namespace {

TEST_F(ServerTest, GameServerDiesAndComesBack) {
    allowConnectionErrors();
    ASSERT_TRUE(enterWithRole("玄德"));
    servers->game.stop();
    seconds(5);
    EXPECT_FALSE(g_WsMsgHandler.isConnected());
    servers->game.start();
    ASSERT_TRUE(until([&] { return inGame(); }, 30));
    EXPECT_TRUE(answers());
    EXPECT_EQ(roleName(), "玄德");
    EXPECT_EQ(prompts, 0);

    // If the server stays down, the player is prompted once and may retry.
    servers->game.stop();
    seconds(60);
    EXPECT_EQ(prompts, 1);
    servers->game.start();
    seconds(30);
    EXPECT_FALSE(g_WsMsgHandler.isConnected()) << "the prompt waits for the player";
    g_WsMsgHandler.retry();
    ASSERT_TRUE(until([&] { return inGame(); }, 30));
    EXPECT_TRUE(answers());
    EXPECT_EQ(prompts, 1);
}

TEST_F(ServerTest, SilentServerIsLeftAfterThreeHeartbeats) {
    ASSERT_TRUE(enterWithRole("玄德"));
    // Longer than the 72 seconds of three unanswered heartbeats, so the link lasts only because
    // answers arrive.
    seconds(200);
    EXPECT_TRUE(inGame()) << "answered heartbeats keep the connection";
    servers->game.trouble.silent = true;
    EXPECT_TRUE(until([] { return !g_WsMsgHandler.isConnected(); }, 80));
    servers->game.trouble.silent = false;
    ASSERT_TRUE(until([&] { return inGame(); }, 30));
    EXPECT_TRUE(answers());
}

// The client sends heartbeats 60, 66 and 72 seconds after the last answer, and then connects again.
TEST_F(ServerTest, WhoeverAsksForSomethingDuringASilenceHasToWait) {
    ASSERT_TRUE(enterWithRole("玄德"));
    // With heartbeats at 60, 66 and 72 seconds, these silences end before the first, after the
    // first, after the second and after the third.
    for (double silence : {1, 62, 70, 73}) {
        SCOPED_TRACE(silence);
        // A new connection in each round makes the silence start from a recent answer.
        g_WsMsgHandler.free();
        ASSERT_TRUE(until([&] { return g_WsMsgHandler.link() == Link::Renewing; }));
        ASSERT_TRUE(until([&] { return g_WsMsgHandler.link() == Link::Ready; }));
        servers->game.trouble.silent = true;
        seconds(silence);
        EXPECT_TRUE(stage().touches().enabled());
        send(GS_Exchange_Money_Req{.MoneyType = EMoneyType::Gold, .Count = 1});
        EXPECT_FALSE(stage().touches().enabled());
        seconds(4);
        servers->game.trouble = {};
        ASSERT_TRUE(until([&] { return g_WsMsgHandler.link() != Link::Ready; }, 15));
        // Checked frame by frame, since touches freed for a moment while connecting would let the
        // player act too early.
        while (g_WsMsgHandler.link() != Link::Ready) {
            ASSERT_FALSE(stage().touches().enabled());
            frames(1);
        }
    }
    EXPECT_EQ(prompts, 0);
}

TEST_F(ServerTest, WhoeverAsksForWhatIsBeingFetchedAnywayHasToWait) {
    ASSERT_TRUE(enterWithRole("玄德"));
    send(GS_Game_Data_Req{}, Wish::Poll);
    EXPECT_TRUE(stage().touches().enabled());
    // The same request is already under way as a poll, which blocks nothing. Asking again only
    // turns on the wait, and the one answer ends it.
    send(GS_Game_Data_Req{});
    EXPECT_FALSE(stage().touches().enabled());
    EXPECT_TRUE(until([] { return stage().touches().enabled(); }));
    EXPECT_FALSE(g_WsMsgHandler.isWaiting()) << "it was sent only once";
}

TEST_F(ServerTest, WhatTheServerAsksForDuringALogoutIsNotRefusedAfterIt) {
    ASSERT_TRUE(enterWithRole("玄德"));
    toasts.clear();
    send(GL_Game_LoginOut_Req{});
    // Comes in while the logout is under way and asks the client for a request whose refusal could
    // arrive after it.
    receiveFrame(packFrame(MSG_ID::GS_Game_SyncMsg_Ntf, str("{\"IdList\":[", int(MSG_ID::GS_Game_Data_Req), "]}"), 1,
                           g_Login.appsecret));
    ASSERT_TRUE(until([] { return g_GameStateMachine.getCurrStateId() == GameState_Login; }));
    seconds(1);
    EXPECT_TRUE(toasts.empty());
}

TEST_F(ServerTest, AConnectionThatFailsBeforeTheGameShowsNothing) {
    allowConnectionErrors();
    ASSERT_TRUE(register_("lord", "secret1") && signIn());
    servers->game.stop();
    toasts.clear();
    enter();
    ASSERT_TRUE(until([] { return g_WsMsgHandler.link() == Link::Entering; }));
    EXPECT_TRUE(stage().touches().enabled());
    ASSERT_TRUE(until([] { return g_WsMsgHandler.link() == Link::None; }));
    EXPECT_TRUE(toasts.empty());
    servers->game.start();

    // Once the login is on its way, the player sees that he waits, and that it has failed.
    servers->game.trouble.silent = true;
    // A silent server still accepts the connection, so this attempt ends by NET_TIMEOUT and not at
    // once.
    enter();
    ASSERT_TRUE(until([] { return g_WsMsgHandler.isConnected() && !stage().touches().enabled(); }));
    EXPECT_TRUE(until([] { return g_WsMsgHandler.link() == Link::None; }, NET_TIMEOUT + 1));
    EXPECT_EQ(toasts, std::vector<std::string>{"服务器连接失败."});
    EXPECT_TRUE(stage().touches().enabled());
    servers->game.trouble = {};
    enter();
    EXPECT_TRUE(until([&] { return inGame(); }));
}

TEST_F(ServerTest, MalformedAnswersDoNoHarm) {
    allowConnectionErrors();
    ASSERT_TRUE(enterWithRole("玄德"));
    for (const char* nonsense : {"text", "unsigned", "forged", "half", "huge", "twice"}) {
        SCOPED_TRACE(nonsense);
        int before = ready;
        servers->game.trouble.nonsense = nonsense;
        send(RS_Role_Ready_Req{});
        seconds(1);
        // An answer that comes twice is handled twice; the other kinds must not count as an answer
        // at all.
        EXPECT_EQ(ready - before, std::string_view(nonsense) == "twice" ? 2 : 0);
        servers->game.trouble = {};
        ASSERT_TRUE(until([&] { return inGame() && g_PendingRequests.empty(); }, 30));
        EXPECT_TRUE(answers());
        EXPECT_TRUE(stage().touches().enabled());
    }
    EXPECT_EQ(prompts, 0);
}

TEST_F(ServerTest, NeitherHugeRequestsNorStrangersDisturbTheGame) {
    allowConnectionErrors();
    ASSERT_TRUE(enterWithRole("玄德"));
    Device other(g_WsMsgHandler.wsUrl);
    ASSERT_TRUE(until([&] { return other.socket.state() == WebSocket::Open; }));
    // A million opening brackets would nest as deeply if they were parsed as JSON; the server has
    // to close the connection instead.
    other.socket.send(std::string(1'000'000, '['));
    EXPECT_TRUE(until([&] { return other.socket.state() == WebSocket::Closed; }));

    bool answered = false;
    httpGet(servers->game.address() + "/trouble?silent=true", [&](const HttpReply&) { answered = true; });
    ASSERT_TRUE(until([&] { return answered; }));
    EXPECT_TRUE(answers());
}

TEST_F(ServerTest, ARefusedKickIsNotRetried) {
    allow(EErrorCode::AlreadyLoginGame);
    ASSERT_TRUE(enterWithRole("玄德"));
    toasts.clear();
    // The first refusal makes the client send a kick, which is refused as well. A third toast
    // would mean that it had tried again.
    servers->game.trouble.refusal = int(EErrorCode::AlreadyLoginGame);
    send(RS_Role_Ready_Req{});
    seconds(2);
    EXPECT_EQ(toasts.size(), 2u) << "for the request and for the kick";
    servers->game.trouble = {};
    EXPECT_TRUE(answers());
}

TEST_F(ServerTest, LateAnswersComeOutOfOrder) {
    ASSERT_TRUE(enterWithRole("玄德"));
    servers->game.trouble.delay = 8;
    send(GS_Game_Data_Req{});
    // The request has to reach the server before the delay is lifted. The next one is then
    // answered first, while this one is still awaited.
    seconds(1);
    servers->game.trouble.delay = 0;
    EXPECT_TRUE(answers());
    EXPECT_TRUE(isAwaited<GS_Game_Data_Req>());
    EXPECT_TRUE(until([] { return !isAwaited<GS_Game_Data_Req>(); }, 9));
    EXPECT_TRUE(inGame());
    EXPECT_TRUE(toasts.empty() || toasts.back() != "服务器连接失败.") << "another answer ended the wait";
}

TEST_F(ServerTest, ServerEndsABattle) {
    ASSERT_TRUE(enterWithRole("玄德"));
    bool shown = false;
    g_CombatLinks.isCombatShown = [&] { return shown; };
    g_CombatLinks.hideCombat = [&] { shown = false; };
    g_CombatSystem = make<kxCombatSystem>();
    g_CombatSystem->startTestBattle();
    auto end = [&] {
        toasts.clear();
        servers->game.notify(MSG_ID::GS_Game_FightQuit_Ntf, "{\"ErrorCode\":30533}");
        // The result is not used: in the first call no toast may come, so the wait has to run out.
        until([&] { return !toasts.empty(); }, 1);
    };
    end();
    EXPECT_TRUE(toasts.empty() && g_CombatSystem->battle()) << "none is on the screen";
    shown = true;
    end();
    EXPECT_EQ(toasts, std::vector<std::string>{"您已经在其他地方登录游戏 [30533]"});
    EXPECT_FALSE(shown || g_CombatSystem->battle());
    // The battle and the links are global. The links refer to the local variable shown and must be
    // gone before it is.
    g_CombatSystem = nullptr;
    g_CombatLinks = {};
}

TEST_F(ServerTest, ASecondLoginKicksTheFirstOnce) {
    allowConnectionErrors();
    allow(EErrorCode::AlreadyLoginGame);
    ASSERT_TRUE(enterWithRole("玄德"));
    Device other(g_WsMsgHandler.wsUrl);
    ASSERT_TRUE(until([&] { return other.socket.state() == WebSocket::Open; }));
    std::string own = g_Login.session.ticket;
    // Both devices share g_Login in this process, so the other one logs in with the new ticket
    // fetched here.
    kxChannelUtil_Login::onLoginReqByChanelType();  // as the other device does
    ASSERT_TRUE(until([&] { return g_Login.session.ticket != own; }));
    other.ask(g_Login.identified<GL_Game_Login_Req>());
    ASSERT_TRUE(until([&] { return other.heard.size() == 1; }));
    EXPECT_EQ(other.heard[0], MSG_ID::ErrorCode_Ack);
    // The login was refused while the first device was in, so a kick has to come before the second
    // try.
    other.ask(g_Login.identified<GL_Game_Kick_Req>());
    other.ask(g_Login.identified<GL_Game_Login_Req>());
    ASSERT_TRUE(until([&] { return other.heard.size() == 3; }));
    EXPECT_EQ(other.heard[2], MSG_ID::GL_Game_Login_Ack);

    // Long enough for the first device to log in again by itself, which would kick the other and
    // add to heard.
    seconds(120);
    EXPECT_EQ(prompts, 1);
    EXPECT_FALSE(g_WsMsgHandler.isConnected());
    EXPECT_EQ(other.heard.size(), 3u) << "the first device must not fight back by itself";

    // The player chooses to log in again, which kicks the other device.
    g_WsMsgHandler.retry();
    ASSERT_TRUE(until([&] { return other.heard.back() == MSG_ID::GL_Game_Kick_Ntf; }, 30));
    EXPECT_TRUE(answers());
}

}  // namespace
}  // namespace kx
