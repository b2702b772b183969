#pragma once
#include "gamecore/game_state.h"

namespace kx::game {

// Starts the client on the stage as it is, in a window or without one, and enters its first state. False when
// something kept it from starting, which has been reported.
bool startUp(GameState first = GameState_Logo);
void exit();

}  // namespace kx::game
