#pragma once
#include "gamecore/game_state.h"

namespace kx::game {

// Starts the client, with or without a window, and enters its first state. On a failure it reports the error and
// returns false.
bool startUp(GameState first = GameState_Logo);
void exit();

}  // namespace kx::game
