#pragma once
#include "../localserver/companions.h"
#include "gamecore/game_part.h"
#include "gamelogic/guide/guide.h"

namespace kx {

// The tutorial and the guides of new functions would take over the input of every test that reaches the city. They are
// switched off unless a test holds a WantsTutorial.
struct WantsTutorial {
    WantsTutorial() { g_WantsTutorial = true; }
    ~WantsTutorial() { g_WantsTutorial = false; }
    WantsTutorial(const WantsTutorial&) = delete;
};

inline const GamePart kNoTutorial({.name = "no tutorial", .during = GameState_Main, .start = [] {
                                       if (!g_WantsTutorial) g_Guide->steps.clear();
                                   }});

}  // namespace kx
