#pragma once
#include "full_player.h"
#include "gamecore/game_part.h"
#include "gamecore/player/self_role.h"
#include "gamelogic/login/loading_wnd.h"
#include "gamemain/game.h"
#include "network/global_util.h"
#include "network/network_windows.h"
#include "platform/driver/driver.h"
#include "platform/log.h"

#include <gtest/gtest.h>

namespace kx {

// The client in the game proper, without a server, as a player in the middle of it.
class InGame : public testing::Test {
protected:
    explicit InGame(Size screen = {1480, 720}) : driver([] { enter(); }, screen) {
        setLogListener([this](LogLevel level, std::string_view line) {
            if (level != LogLevel::Info) complaints += str(line, "\n");
        });
        driver.run(1);
    }
    ~InGame() override {
        setLogListener({});
        game::exit();
        g_GlobalUtil = {};
        g_NetworkWindows = {};
    }
    void TearDown() override { EXPECT_EQ(complaints, ""); }  // nothing is missing, no layout has a mistake

    std::string complaints;
    Driver driver;

private:
    static void enter() {
        g_GlobalUtil.setLoginState(true);
        if (!game::startUp(GameState_Main)) throw std::runtime_error("the game did not start");
        hide<kxLoadingWnd>();
        g_NetworkWindows.leavesConnectionAlone = [] { return true; };
        JsonDoc snapshot = fullPlayer();
        resetGameData(snapshot, snapshot.root());
        g_Self.onAfterEnterGame();
        tellPlayerKnown();
    }
};

}  // namespace kx
