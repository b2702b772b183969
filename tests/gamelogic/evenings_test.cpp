#include "month_client/client.h"
#include "month_of_play/days.h"

#include <gtest/gtest.h>

namespace kx {
namespace {

// tools/month checks the whole month.
TEST(Evenings, LeaveNoDotThatATouchCannotClearAndNoFunctionUnannounced) {
    constexpr int kDays = 3;  // most functions open in these
    month::Client client(1);
    for (int day = 1; day <= kDays; ++day) {
        month::playDay(client.player());
        month::LooseEnds ends = client.endDay();
        EXPECT_EQ(ends.dots, std::vector<std::string>()) << "day " << day;
        EXPECT_EQ(ends.silent, std::vector<std::string>()) << "day " << day;
    }
}

}  // namespace
}  // namespace kx
