#pragma once
#include "gamebase/time_units.h"
#include "gamecore/player/member.h"

#include <string>

namespace kx {

// The server's clock, which decides the daily and weekly resets, the times of events and what has expired.
class kxTimeHandler {
public:
    void start();  // sets the clock from the login answer

    void setServerTime(double time);
    double getServerTime() const;    // seconds since the epoch
    double getTimeZoneDelt() const;  // seconds to add for the time of day that the servers show
    double getLocalTime() const { return getServerTime() + getTimeZoneDelt(); }

    // The time left until the daily reset.
    struct Left {
        std::string text;
        double seconds;
    };
    Left getRefreshLeftTime() const;
    std::string getWeekRefreshLeftTime() const;
    std::string getArenaRefreshLeftTime() const;  // until the arena's daily settlement

private:
    double m_serverTime = 0, m_setAt = 0;  // the last server time received; the local time at that moment
};
inline Member<kxTimeHandler> kTimeHandler;

}  // namespace kx
