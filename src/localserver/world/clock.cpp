/*
 * Derives the next clock state in three steps: whether the system's clock is doubted, whether it
 * still counts as synchronized, and how far the world's time moves.
 */
#include "localserver/world/clock.h"

#include <algorithm>
#include <cmath>

namespace kx {

WorldClock WorldClock::followed(double clock, bool isRight) const {
    constexpr double kPause = 10 * kMinute, kUsualBreak = 3 * kDay;
    bool mayBeWrong = Synchronized && !isRight;
    WorldClock next{.Clock = clock};
    if (!isRight && clock - Latest > kUsualBreak) {
        if (Synchronized) next.Doubted = clock;
        else if (clock < Doubted + kDay) next.Doubted = std::min(clock, Doubted);
    }
    next.Synchronized = isRight || (Synchronized && !next.Doubted);

    double passed = clock - Clock;
    if (clock >= Latest && !next.Doubted) {
        next.Latest = clock;
    } else if (passed >= 0 && passed < kPause) {
        next.Latest = Latest + passed;
    } else {
        // Example: the world is 5 days ahead and 2 days pass. Then `behind` is 3 + 1 = 4 days, so
        // the world moves on by one day and its lead shrinks from 5 to 4.
        double behind = Latest - clock + std::clamp(passed, 0., double(kDay));
        next.Latest = Latest;
        if (behind > kDay && !mayBeWrong) next.Latest = std::max(Latest, clock + std::round(behind / kDay) * kDay);
    }
    return next;
}

}  // namespace kx
