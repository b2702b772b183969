#include "gamecore/player/holdings.h"
#include "localserver/commands.h"
#include "localserver/world/holdings.h"
#include "network/msg_bar.h"
#include "network/msg_shared.h"
#include "server_test.h"

namespace kx {
namespace {

// An impatient player taps three times while the servers are in trouble. The books show one purchase, or none where it
// was refused, and his next tap works.
class PaidOnce : public ServerTest {
protected:
    static const Role& role() { return world().role(gameData<RoleBaseInfo>()->RoleId); }
    static std::int64_t held(EMoneyType type) {
        for (const auto& money : role().read<MoneyList>())
            if (money->Id == type) return money->Count;
        return 0;
    }
    static int exchanged(EMoneyType type) {
        for (const MoneyExchanges& one : role().read<ExchangeList>())
            if (one.MoneyType == type) return one.Count;
        return 0;
    }
};

TEST_F(PaidOnce, WhateverHappensToTheAnswer) {
    allowConnectionErrors();
    allow(EErrorCode::NotPossible);
    allow("no row for message");  // The answers' steps belong to the windows, which this test does without.
    ASSERT_TRUE(enterWithRole("玄德"));
    commands::give(role().id(), {money(EMoneyType::BarSoldier, 500), money(EMoneyType::Diamond, 10'000)});
    ASSERT_TRUE(answers());

    const struct {
        const char* what;
        std::function<void()> buy;
        std::function<std::int64_t()> bought;
    } purchases[] = {
        {"a draw", [] { send(GS_Bar_Draw_Req{.BarType = EBarType::Normal, .Count = 1}); },
         [] { return -held(EMoneyType::BarSoldier); }},
        {"ten draws", [] { send(GS_Bar_Draw_Req{.BarType = EBarType::Normal, .Count = 10}); },
         [] { return -held(EMoneyType::BarSoldier) / 10; }},
        {"gold", [] { send(GS_Exchange_Money_Req{.MoneyType = EMoneyType::Gold, .Count = 1}); },
         [] { return exchanged(EMoneyType::Gold); }},
    };
    const struct {
        const char* what;
        Trouble trouble;
        int times;  // that the first taps buy
    } disturbances[] = {
        {"no trouble", {}, 3},  // each tap is answered before the next one
        {"refused", {.refusal = static_cast<int>(EErrorCode::NotPossible)}, 0},
        {"answered late", {.delay = 8}, 1},
        {"answered twice", {.nonsense = "twice"}, 3},
        {"connection lost", {.closing = true}, 1},
        {"silent for twelve seconds", {.silent = true}, 1},
    };
    for (const auto& disturbance : disturbances) {
        world().advanceClock(kDay);                                      // renews what can be bought in a day
        send(GS_Bar_Draw_Req{.BarType = EBarType::Normal, .Count = 1});  // the free draw
        ASSERT_TRUE(until([] { return !g_WsMsgHandler.isWaiting(); }));
        for (const auto& purchase : purchases) {
            SCOPED_TRACE(str(purchase.what, ", ", disturbance.what));
            std::int64_t before = purchase.bought();
            servers->game.trouble = disturbance.trouble;
            for (int tap = 0; tap < 3; ++tap) {
                purchase.buy();
                seconds(1);
            }
            seconds(9);
            servers->game.trouble = {};
            ASSERT_TRUE(until([&] { return inGame() && !g_WsMsgHandler.isWaiting(); }, 30));
            EXPECT_EQ(purchase.bought() - before, disturbance.times);
            purchase.buy();
            EXPECT_TRUE(until([&] { return purchase.bought() - before == disturbance.times + 1; }, 1));
        }
    }
}

}  // namespace
}  // namespace kx
