#pragma once
#include "../localserver/companions.h"
#include "gamecore/game_part.h"
#include "gamelogic/guide/guide.h"

namespace kx {

// The tutorial and the guides of new functions would take the hands of every test that reaches the city. There are
// none unless a test holds one of these.
struct WantsTutorial {
    WantsTutorial() { g_WantsTutorial = true; }
    ~WantsTutorial() { g_WantsTutorial = false; }
    WantsTutorial(const WantsTutorial&) = delete;
};

inline const GamePart kNoTutorial({.name = "no tutorial", .during = GameState_Main, .start = [] {
                                       if (!g_WantsTutorial) g_Guide->steps.clear();
                                   }});

}  // namespace kx
