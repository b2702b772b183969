/*
 * Starts the game in a driver and checks how it moves between states and how it pauses in the
 * background. SetUp gathers what the log says above Info, and TearDown shuts the game down and
 * fails the test if anything was gathered. The global login data is put back to its defaults
 * there, so that one test's sign-in does not carry over to the next.
 */
#include "gamecore/game_part.h"
#include "gamelogic/states/login_state.h"
#include "gamemain/game.h"
#include "network/global_util.h"
#include "network/login.h"
#include "platform/driver/driver.h"
#include "platform/log.h"
#include "platform/sys/sound.h"

#include <gtest/gtest.h>

namespace kx {
namespace {

class StatesTest : public testing::Test {
protected:
    void SetUp() override {
        setLogListener([this](LogLevel level, std::string_view line) {
            if (level != LogLevel::Info) complaints += str(line, "\n");
        });
    }
    void TearDown() override {
        // The game exits while the listener still gathers, so complaints of the shutdown count
        // too; the listener holds this and must go before the fixture does.
        game::exit();
        g_GlobalUtil = {};
        g_Login = {};
        setLogListener({});
        sound().setListener({});
        EXPECT_EQ(complaints, "");  // no table, layout, picture, skeleton or sound is missing
    }
    std::string complaints;
};

TEST_F(StatesTest, TheLogoLeadsToTheLoginScene) {
    std::string music;
    sound().setListener([&](const std::string& path) { music = path; });
    Driver driver([] {
        game::startUp();
        g_GlobalUtil.setLoginState(true);  // whoever is signed in already needs no server here
        g_Login.session.bSendLoginServer = true;
    });
    EXPECT_EQ(g_GameStateMachine.getCurrStateId(), GameState_Logo);
    EXPECT_EQ(music, "");
    // Waits for both conditions, since the new scene may already be in place while the change to
    // it still runs.
    driver.waitFor("the login scene", [] { return stage().scene() == g_LoginScene.get() && !stage().changingScene(); });
    EXPECT_EQ(g_GameStateMachine.getCurrStateId(), GameState_Login);
    driver.run(0.3);
    EXPECT_EQ(music, "audio/music/bgm_login.mp3");
}

TEST_F(StatesTest, TheGameWaitsWhileItIsHiddenAndForASecondAfterwards) {
    g_GlobalUtil.setLoginState(true);  // whoever is signed out is sent back to the login
    Driver driver([] { game::startUp(GameState_Main); });
    int updates = 0;
    GamePart part({.name = "g_Guide", .during = GameState_Main, .update = [&](double) { ++updates; }});
    auto updatesIn = [&](int frames) {
        driver.frame(frames);
        // exchange returns the count and sets it to 0, so each call reports its own frames alone.
        return std::exchange(updates, 0);
    };
    double seen = 0;
    stage().scene()->setTick([&](double frameTime) { seen += frameTime; });
    EXPECT_EQ(updatesIn(3), 3);
    // A second round shows that the first pause leaves nothing behind.
    for (int time = 0; time < 2; ++time) {
        seen = 0;
        stage().onBackground();
        EXPECT_EQ(updatesIn(50), 0);
        stage().onForeground();
        EXPECT_EQ(updatesIn(31), 0);  // the last of them ends the pause
        EXPECT_EQ(seen, 0) << "windows wait as well, and with them the battle";
        EXPECT_EQ(updatesIn(3), 3);
    }
}

}  // namespace
}  // namespace kx
