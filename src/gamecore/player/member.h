#pragma once
#include "gamecore/game_part.h"

namespace kx {

// A member of the player's model: what it knows of one feature. The feature declares it in its own folder:
//
//     inline Member<kxShopHandler> kShopHandler;
//
// Each stay in the game begins with a fresh one. Where the class has them, `start` then runs, `update` in every
// frame, and `playerKnown` once the server has told the player's state.
template<class T> class Member : public T {
    GamePartSpec spec() {
        GamePartSpec spec{.name = "g_Self", .during = GameState_Main, .start = [this] {
                              T::operator=(T());
                              if constexpr (requires { this->start(); }) this->start();
                          }};
        if constexpr (requires { this->update(0.0); })
            spec.update = [this](double frameTime) { this->update(frameTime); };
        if constexpr (requires { this->playerKnown(); }) spec.playerKnown = [this] { this->playerKnown(); };
        return spec;
    }
    GamePart m_part{spec()};
};

}  // namespace kx
