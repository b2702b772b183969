#pragma once
#include "gamebase/time_units.h"

namespace kx {

// The world's time, which never goes back, since the records bear it, and the system's clock, which may be wrong.
struct WorldClock {
    double Latest = 0;          // the world's time
    double Clock = 0;           // the system's clock then
    double Doubted = 0;         // when the system's clock began to be doubted; 0 if it is not
    bool Synchronized = false;  // a time service has set the system's clock before, and it was not doubted since

    double ahead() const { return Latest - Clock; }

    // The state at a later moment. `isRight`: a time service has set the system's clock.
    //
    // A clock that was set back is waited for while nobody plays. If it is more than a day behind, the time stays ahead
    // by whole days instead, so that each day of play is a new one, and longer breaks bring the two closer.
    //
    // A leap of many days would end what the players have. Where a time service sets the clock, which can take until
    // the network is there, the world waits for that, but for no more than a day.
    WorldClock followed(double clock, bool isRight) const;
};

}  // namespace kx
