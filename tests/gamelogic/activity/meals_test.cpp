/*
 * Checks which control a meal shows before, during and after its hours, both uneaten and eaten, by
 * moving the server time and reopening the page.
 */
#include "../in_game.h"
#include "activity_state.h"
#include "gamelogic/activity/openers.h"

#include <cmath>

namespace kx {
namespace {

using Meals = InGame;

TEST_F(Meals, GoByTheTimeOfDay) {
    double zone = kTimeHandler.getTimeZoneDelt(), now = kTimeHandler.getServerTime();
    // Local midnight as server time. With a zone of 8 hours and a time of 20:00, the sum is 28
    // hours, rounded down to 24, and less 8 gives 16:00.
    double midnight = std::floor((now + zone) / kDay) * kDay - zone;
    // Hour 25 is one o'clock on the next day: the meal of 18 to 20 is ahead again, not outdated.
    const std::pair<double, std::string_view> cases[] = {
        {6, "lbEatTime"}, {19, "btnEat"}, {21, "btnEatOutdate"}, {24 + 1, "lbEatTime"}};
    for (int eaten : {0, 1})
        for (auto [hour, shown] : cases) {
            kTimeHandler.setServerTime(midnight + hour * kHour);
            ActivityInfo info;
            info.DailyTili.TiliList = {
                {.Tili = 50, .StartTm = midnight + 18 * kHour, .EndTm = midnight + 20 * kHour, .State = eaten}};
            activityState::setState(info);
            showActivityWnd(EActivityTab::Tili);
            driver.run(1);
            // Looks for all four controls, so that showing two at once fails as well.
            for (std::string_view name : {"lbEatTime", "btnEat", "btnEatOutdate", "spriteGeted"})
                EXPECT_EQ(driver.find(str("meal1/", name)) != nullptr, name == (eaten ? "spriteGeted" : shown))
                    << name << " at " << hour;
        }
    kTimeHandler.setServerTime(now);
}

}  // namespace
}  // namespace kx
