/*
 * Runs the client against servers in a separate process, which can be killed or halted while the
 * game goes on. The fixture drops the servers inside the test, starts the program and waits for
 * its settings file. A node in the overlay slows the client's ticks to give the other process
 * time. The tests then play normally, restart the program after a kill and freeze it during
 * purchases.
 */
#include "end_to_end.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/player/holdings.h"
#include "network/msg_fight.h"
#include "network/msg_shared.h"
#include "network/ws_msg_handler.h"

#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <thread>

namespace kx {
namespace {

using namespace std::chrono_literals;

// The servers as a program of their own, as ./play starts them. Those of the other tests live in the client's process,
// where they find whatever the client has set up.
struct ServerProgram : EndToEnd {
    void SetUp() override {
        // The path has to be read before the servers that know it are dropped.
        settings = servers->settingsFile();
        servers.reset();
        startProgram();

        // They need real time to answer.
        pace->setTick([](double) { std::this_thread::sleep_for(15ms); });
        stage().overlay().add(pace);
    }
    void TearDown() override {
        pace->remove();
        // Zero means that nothing was started; a `kill` with process 0 would hit the test's own
        // process group.
        if (process) endProgram();
    }

    void startProgram() {
        // With the old file removed, its reappearance tells that the new program is ready. The
        // wait below lasts up to about 30 seconds.
        std::filesystem::remove(settings);
        std::string program = KX_LOCALSERVER, home = "KX_HOME=" + writableFolder(), option = "--for",
                    self = str(getpid());
        char *arguments[] = {program.data(), folder.data(), option.data(), self.data(), nullptr},
             *environment[] = {home.data(), nullptr};
        ASSERT_EQ(::posix_spawn(&process, program.c_str(), nullptr, nullptr, arguments, environment), 0);
        for (int tries = 0; tries < 3000 && !std::filesystem::exists(settings); ++tries)
            std::this_thread::sleep_for(10ms);
    }
    void endProgram() {
        ::kill(process, SIGKILL);
        int status = 0;
        ::waitpid(process, &status, 0);
        // The status equals the bare signal number only if the kill ended the process; an earlier
        // exit or crash would leave another value.
        EXPECT_EQ(status, SIGKILL) << "they should have lived until now";
    }

    std::string settings;
    pid_t process = 0;
    Ref<Node> pace = make<Node>();
};

TEST_F(ServerProgram, MakesARoleAndStartsAFight) {
    beginAnew();
    send(GS_Force_FightPreview_Req{.LevelId = 1001});
    driver->waitFor("embattle/btnFight");
    driver->run(1);
    driver->tap("embattle/btnFight");
    driver->waitFor("the fight", [] { return g_CombatSystem->isFighting(); });
}

TEST_F(ServerProgram, TheGameGoesOnAfterTheyHaveDied) {
    allowConnectionErrors();
    beginAnew();
    std::int64_t gold = kMoneyHandler.count(EMoneyType::Gold);
    endProgram();
    driver->waitFor("the loss", [] { return !g_WsMsgHandler.isConnected(); });
    startProgram();
    // Being connected is not enough: requests of the renewed login may still be open.
    driver->waitFor("the game", [] { return g_WsMsgHandler.isConnected() && !g_WsMsgHandler.isWaiting(); });
    send(GS_Exchange_Money_Req{.MoneyType = EMoneyType::Gold, .Count = 1});
    driver->waitFor("the gold", [&] { return kMoneyHandler.count(EMoneyType::Gold) > gold; });
}

// The requests lie unread in the connection that the client gives up meanwhile.
TEST_F(ServerProgram, AStandstillPaysAtMostOnce) {
    constexpr double kStandstill = 12;
    allowConnectionErrors();
    allow(EErrorCode::AlreadyLoginGame);
    beginAnew();
    auto gold = [] { return kMoneyHandler.count(EMoneyType::Gold); };
    auto buy = [] { send(GS_Exchange_Money_Req{.MoneyType = EMoneyType::Gold, .Count = 1}); };
    std::int64_t before = gold();
    ::kill(process, SIGSTOP);
    for (double waited = 0; waited < kStandstill; ++waited) {
        buy();
        driver->run(1);
    }
    ::kill(process, SIGCONT);
    driver->waitFor("the game", [] { return g_WsMsgHandler.isConnected() && !g_WsMsgHandler.isWaiting(); });
    std::int64_t first = gold() - before;
    buy();
    driver->waitFor("the gold", [&] { return gold() > before + first; });
    // The later purchase serves as the measure. Whatever came in from the twelve presses must be
    // nothing or exactly that amount; two payments would make it larger.
    EXPECT_TRUE(first == 0 || first == gold() - before - first) << "bought once at the most";
}

}  // namespace
}  // namespace kx
