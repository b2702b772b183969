#pragma once
#include "gamebase/time_units.h"
#include "gamecore/player/member.h"

#include <string>

namespace kx {

// The clock of the server: it decides when the player's day and week begin, when events open and what has expired.
class kxTimeHandler {
public:
    void start();  // by the environment that came with the login

    void setServerTime(double time);
    double getServerTime() const;    // seconds since the epoch
    double getTimeZoneDelt() const;  // seconds to add for the time of day that the servers show

    // Until the player's next day begins.
    struct Left {
        std::string text;
        double seconds;
    };
    Left getRefreshLeftTime() const;
    std::string getWeekRefreshLeftTime() const;
    std::string getArenaRefreshLeftTime() const;  // until the arena pays, ten hours before the next day

private:
    double m_serverTime = 0, m_setAt = 0;  // the last time told; by the local clock, when
};
inline Member<kxTimeHandler> kTimeHandler;

}  // namespace kx
