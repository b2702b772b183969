/*
 * Buys gold through the server and checks the gold, the diamonds and the day's count that the
 * client then holds.
 */
#include "gamecore/player/holdings.h"
#include "network/answer.h"
#include "network/msg_shared.h"
#include "server_test.h"

#include <limits>

namespace kx {
namespace {

ANSWER(GS_Exchange_Money_Ack, replace<ExchangeList>, applyDelta)  // replaces the window's handler

struct ExchangeEndToEnd : ServerTest {};

TEST_F(ExchangeEndToEnd, TheDaysFirstGoldIsFreeAndTheNextCosts) {
    allow(EErrorCode::ExchangeLimit);
    ASSERT_TRUE(enterWithRole("xuande"));
    std::int64_t gold = kMoneyHandler.count(EMoneyType::Gold), diamonds = kMoneyHandler.count(EMoneyType::Diamond);
    auto exchange = [&](int count) {
        // A refusal leaves the day's count alone, so it shows as a wait that runs out.
        int before = kMoneyHandler.exchangesToday(EMoneyType::Gold);
        send(GS_Exchange_Money_Req{.MoneyType = EMoneyType::Gold, .Count = count});
        return until([&] { return kMoneyHandler.exchangesToday(EMoneyType::Gold) > before; }, 2);
    };
    ASSERT_TRUE(exchange(1));
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Gold), gold + 10000);
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Diamond), diamonds);
    // Three exchanges of 10000 make 30000, and the two paid ones cost 20 diamonds together.
    ASSERT_TRUE(exchange(2));
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Diamond), diamonds - 20);
    // The largest int would overflow if the three already made were added to it.
    for (int count : {1000, std::numeric_limits<int>::max()}) EXPECT_FALSE(exchange(count));  // more than a day allows
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Gold), gold + 30000);
}

}  // namespace
}  // namespace kx
