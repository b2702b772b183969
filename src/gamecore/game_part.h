#pragma once
#include "gamecore/game_state.h"

#include <functional>
#include <string_view>

namespace kx {

// A long-lived service of the client, such as the audio, the player model or the tutorial. It lives as long as the
// process or one game state, and registers itself from its own file:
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
    std::function<void()> playerKnown;  // runs when the player's snapshot has arrived
};

// Registers a part for its own lifetime.
class GamePart {
public:
    explicit GamePart(GamePartSpec spec);
    ~GamePart();
    GamePart(const GamePart&) = delete;
    const GamePartSpec& spec() const { return m_spec; }

private:
    friend void startParts(GameState during);
    friend void endParts(GameState during);
    GamePartSpec m_spec;
    mutable bool m_started = false;
};

void startParts(GameState during);  // an exception keeps the later parts from starting
void updateParts(GameState during, double frameTime);
void endParts(GameState during);  // those that have started, in reverse order
void tellPlayerKnown();

}  // namespace kx
