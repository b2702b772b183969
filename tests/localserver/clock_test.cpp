/*
 * Feeds a clock a series of system readings, each marked right or not, and checks the time it
 * keeps after each one, with every result of followed() carried into the next look.
 */
#include "localserver/world/clock.h"

#include <gtest/gtest.h>

#include <vector>

namespace kx {
namespace {

TEST(WorldClock, FollowsTheSystemsClockAndNeverGoesBack) {
    struct Look {
        double clock;  // in days, as all numbers here
        bool isRight;
        double time;
    };
    // With the clock at day 105 and the system set back to 100, a day from 100 to 101 moves it to
    // 106. Three days from 100 to 103 also add only one, which lets the system catch up by 110.
    struct {
        const char* what;
        std::vector<Look> looks;
    } const cases[] = {
        {"usual breaks", {{101, true, 101}, {103.5, false, 103.5}, {103.501, false, 103.501}}},
        {"hours ahead: waited for",
         {{100.5, true, 100.5}, {100.2, true, 100.5}, {100.4, true, 100.5}, {100.6, true, 100.6}}},
        {"hours ahead in a session: goes on", {{100.5, true, 100.5}, {100.2, true, 100.5}, {100.201, true, 100.501}}},
        {"days ahead: each day is a new one",
         {{105, true, 105}, {100, true, 105}, {101, true, 106}, {102.1, true, 107.1}}},
        {"days ahead: long breaks bring them closer",
         {{105, true, 105}, {100, true, 105}, {103, true, 106}, {110, true, 110}}},
        {"far behind, before the time service", {{99, false, 100}, {-20000, false, 100}, {101, true, 101}}},
        {"a leap before the time service", {{140, false, 100}, {140.001, false, 100.001}, {100.5, true, 100.5}}},
        {"a true leap", {{140, false, 100}, {140.1, true, 140.1}}},
        {"a leap that no service ever confirms",
         {{140, false, 100}, {140.9, false, 100}, {141.1, false, 141.1}, {180, false, 180}}},
    };
    for (const auto& [what, looks] : cases) {
        // Day 100 counts as confirmed, so an unconfirmed 99 leaves the clock at 100.
        WorldClock clock = WorldClock().followed(100 * kDay, true);
        for (const Look& look : looks) {
            clock = clock.followed(look.clock * kDay, look.isRight);
            EXPECT_NEAR(clock.Latest / kDay, look.time, 1e-6) << what << ", at " << look.clock;
        }
    }
}

}  // namespace
}  // namespace kx
