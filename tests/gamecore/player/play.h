#pragma once
#include "gamecore/player/game_data.h"
#include "gamecore/player/self_role.h"
#include "platform/text.h"

#include <gtest/gtest.h>

namespace kx {

// A player enters the game, with this snapshot.
inline void play(std::string_view snapshot) {
    std::string error;
    auto doc = JsonDoc::parse(snapshot, &error);
    ASSERT_TRUE(doc) << error;
    resetGameData(*doc, doc->root());
    startParts(GameState_Main);
    g_Self.onAfterEnterGame();
}

}  // namespace kx
