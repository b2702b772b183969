/*
 * Sends one message through withBoundedNumbers and reads the result back field by field. Ids and
 * texts have to come through digit for digit, while levels and amounts are pulled into range,
 * whether written as numbers or as digit strings and also inside nested rows.
 */
#include "network/number_guard.h"

#include <gtest/gtest.h>

namespace kx {
namespace {

TEST(NumberGuard, BoundsLevelsAndAmountsAndKeepsIdsAndTexts) {
    JsonDoc bounded = withBoundedNumbers(*JsonDoc::parse(R"({"RoleId":9007199254740993,"Name":"99999999999999999",
        "Info":{"BuyCount":2147483647,"Level":2000000000,"Star":"2147483647","FV":"9000000000000000000",
        "BuyCombat":-2147483648,"HurtCount":94132500,"Rows":[{"Count":-9e18},{"Count":5},[1e300],[],null]}})"));
    JsonView message = bounded.root(), rows = message["Info"]["Rows"];
    EXPECT_EQ(message["RoleId"].integer(), 9007199254740993);
    EXPECT_EQ(message["Name"].text(), "99999999999999999");
    EXPECT_EQ(message["Info"]["BuyCount"].integer(), 10'000'000);
    EXPECT_EQ(message["Info"]["BuyCombat"].integer(), -10'000'000);
    // This amount is above ten million and still stays as it is, so the 10'000'000 expected of
    // BuyCount is not a plain cap.
    EXPECT_EQ(message["Info"]["HurtCount"].integer(), 94'132'500);
    EXPECT_EQ(message["Info"]["Level"].integer(), 1'000'000);
    EXPECT_EQ(message["Info"]["Star"].integer(), 1'000'000);
    EXPECT_EQ(message["Info"]["FV"].real(), 1e13);
    EXPECT_EQ(rows.at(0)["Count"].real(), -1e13);
    EXPECT_EQ(rows.at(1)["Count"].integer(), 5);
    EXPECT_EQ(rows.at(2).at(0).real(), 1e13);
    EXPECT_EQ(rows.size(), 5u);
}

}  // namespace
}  // namespace kx
