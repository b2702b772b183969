#pragma once
#include "gamecore/game_state.h"

#include <functional>
#include <string_view>

namespace kx {

// A lasting piece of the client: the sound, the toasts, the player model, the tutorial. It is there as long as
// the process or as one game state, and registers itself from its own file:
//
//     const GamePart kGuide({.name = "g_Guide", .during = GameState_Main, .start = startGuide, .end = endGuide,
//                            .update = [](double frameTime) { g_Guide->update(frameTime); }});
//
// game_part.cpp states the order in which parts start and get their turn in a frame.
struct GamePartSpec {
    std::string_view name;
    GameState during = GameState_Invalid;  // Invalid: the whole process
    std::function<void()> start, end;
    std::function<void(double frameTime)> update;
    std::function<void()> playerKnown;  // the server has told the player's state
};

class GamePart {
public:
    explicit GamePart(GamePartSpec spec);
    ~GamePart();
    GamePart(const GamePart&) = delete;
    const GamePartSpec& spec() const { return m_spec; }

private:
    GamePartSpec m_spec;
};

void startParts(GameState during);  // what one of them throws keeps the later ones from starting
void updateParts(GameState during, double frameTime);
void endParts(GameState during);  // the last one first
void tellPlayerKnown();

}  // namespace kx
