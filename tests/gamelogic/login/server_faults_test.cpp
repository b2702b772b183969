// The client survives a faulty server.
#include "../story/story_end_to_end.h"
#include "gamecore/player/holdings.h"
#include "network/answer.h"
#include "network/msg_comm.h"
#include "network/msg_fight.h"
#include "network/msg_shared.h"
#include "network/ws_msg_handler.h"

namespace kx {
namespace {

// The tests set servers->game.trouble at the moment a fault should begin. It lasts until they
// assign an empty one, so the time of both assignments decides which answers suffer.
struct ServerFaults : StoryEndToEnd {
    ServerFaults() { allowConnectionErrors(); }

    void awaitPrompt() {
        driver->waitFor("wsconnectwait/back", 40);
        driver->run(1);
    }
    void backToLogin() {
        awaitPrompt();
        driver->tap("wsconnectwait/back");
        driver->run(2);
        EXPECT_EQ(g_GameStateMachine.getCurrStateId(), GameState_Login);
    }
    void kick() { servers->game.notify(MSG_ID::GL_Game_Kick_Ntf, R"({"Ret":0})"); }
    void startFirstFight() {
        beginAnew();
        send(GS_Force_FightPreview_Req{.LevelId = 1001});
        tapFight();
    }
};

TEST_F(ServerFaults, AKickDuringAFightLeadsBackToTheLogin) {
    startFirstFight();
    driver->run(3);
    kick();
    backToLogin();
}

TEST_F(ServerFaults, ANewRolesSnapshotComesTwice) {
    enterAsNewcomer();
    driver->waitFor("role_create/create");
    // Set only when the window for the new role is up, so that what led there came undisturbed,
    // and cleared before the kick.
    servers->game.trouble.nonsense = "twice";
    createRole();
    servers->game.trouble = {};
    kick();
    backToLogin();
}

TEST_F(ServerFaults, ARefusedOrUnreadableSnapshotEndsInThePrompt) {
    // The refusal below carries this code, which would otherwise count as a failure.
    allow(EErrorCode::Failed);
    beginAnew();
    for (const Trouble& trouble :
         {Trouble{.refusal = static_cast<int>(EErrorCode::Failed)}, Trouble{.nonsense = "half"}}) {
        start();
        closeNotices();
        enter();
        // Follows enter, so that the login itself succeeds, and ends before the retry, which has
        // to reach the city.
        servers->game.trouble = trouble;
        awaitPrompt();
        servers->game.trouble = {};
        driver->tap("wsconnectwait/retry");
        arrive();
    }
}

TEST_F(ServerFaults, AServerThatAcceptsAndClosesEndsInThePrompt) {
    beginAnew();
    servers->game.trouble.closing = true;
    // Gives the server a request on which to close the connection.
    send(GS_Game_Data_Req{});
    backToLogin();
    // So does the next visit, when the connection is lost before the player's data has come.
    servers->game.trouble = {};
    enter();
    servers->game.trouble.closing = true;
    backToLogin();
}

TEST_F(ServerFaults, TheReconnectionBringsTheAwardAndAnnouncesTheLevelOfALostAnswer) {
    beginAnew();
    std::int64_t before = kMoneyHandler.count(EMoneyType::Gold);
    // Changed in the world alone: the client still has the old level, and the answer that could
    // tell it is lost. Level and gold can only come with the reconnection.
    world().transact([] { world().role(g_Self.getPlayerId()).record<RoleBaseInfo>().Level = 2; });
    loseAnswerTo([] { send(GS_Exchange_Money_Req{EMoneyType::Gold, 1}); });
    EXPECT_GT(kMoneyHandler.count(EMoneyType::Gold), before);
    driver->waitFor("show_celebrate/levelNow");
}

TEST_F(ServerFaults, AnAbsurdLevelDoesNotHangTheVictory) {
    allow("can not find");
    startFirstFight();
    // Fits into 32 bits, but whatever counts up to it level by level would take far too long. It
    // is set during the fight, so that the client meets it at the victory.
    world().transact([] { world().role(g_Self.getPlayerId()).record<RoleBaseInfo>().Level = 2'000'000'000; });
    fightOn();
    EXPECT_TRUE(driver->find("balance_win"));
}

TEST_F(ServerFaults, AnAwardThatWaitsForItsAnimationEndsWithTheLogin) {
    static Held waiting;
    beginAnew();
    Answer answer;
    answer.data = *JsonDoc::parse(R"({"Msg":{"DataChange":{},"AwardList":[{"Type":1,"Id":2,"Count":5}]}})");
    waiting.keep(answer);
    comeBack();
    // comeBack has gone through the login since the award was kept. Half a second would be enough
    // for its window to open.
    waiting.finish();
    driver->run(0.5);
    EXPECT_FALSE(driver->find("awardshow"));
}

}  // namespace
}  // namespace kx
