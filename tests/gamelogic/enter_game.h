#pragma once
#include "full_player.h"
#include "gamecore/game_part.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/self_role.h"
#include "gamelogic/login/loading_wnd.h"
#include "gamemain/game.h"
#include "network/global_util.h"

#include <stdexcept>

namespace kx {

// Starts the main game state without a server, as a mid-game player.
inline void enterGame() {
    g_GlobalUtil.setLoginState(true);
    if (!game::startUp(GameState_Main)) throw std::runtime_error("the game did not start");
    hide<kxLoadingWnd>();
    JsonDoc snapshot = fullPlayer();
    resetGameData(snapshot, snapshot.root());
    g_Self.onAfterEnterGame();
    tellPlayerKnown();
}

}  // namespace kx
