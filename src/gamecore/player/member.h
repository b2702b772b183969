#pragma once
#include "gamecore/game_part.h"

namespace kx {

// Makes a feature's handler a part of the player model. The feature declares it in its own header:
//
//     inline Member<kxShopHandler> kShopHandler;
//
// The handler is reset at every login. If the class has them, `start` runs after the reset, `update` every frame, and
// `playerKnown` when the player's snapshot has arrived.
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
