/*
 * Checks purchases from the order to the delivery, and the awards that hang on them: cards, packs,
 * timed gifts and VIP levels. A purchase takes three steps: order() makes it, confirm() reports it
 * as paid, and GS_Pay_SuccessOrder_Req delivers it. Each can be repeated or left out, while buy()
 * does all three. Amounts are judged by the change in diamonds around a request. Days pass by
 * moving the clock directly, so what a new day brings is seen at the next request.
 */
#include "localserver/game/pay.h"

#include "gamecore/player/mail.h"
#include "gamecore/player/task.h"
#include "gamecore/player/vip.h"
#include "in_world.h"
#include "localserver/game/shop.h"
#include "network/msg_gift.h"
#include "network/msg_pay.h"
#include "network/msg_shared.h"
#include "network/msg_vip.h"

namespace kx {
namespace {

constexpr int kSixYuan = 11006, kMonth = 12030, kSupreme = 12060, kHeroPack = 22001, kDailyBundle = 23005;

struct PayRules : InWorld {
    PayOrder order(int goodsId) {
        JsonDoc answer = granted(PS_Pay_CreateOrder_Req{.GoodsId = goodsId});
        PayOrder made;
        readJson(answer.root(), made);
        return made;
    }
    // Returns whether the payment matched a known order. It delivers nothing itself; that is left
    // to the request after it.
    bool confirm(const PayOrder& paid) {
        bool known = false;
        world().transact([&] { known = confirmPayment(paid.OrderId, paid.Verify); });
        return known;
    }
    // The diamonds that a request brings.
    template<Request T> std::int64_t gain(const T& request) {
        // The request must be granted, so 0 means that it was accepted and brought nothing. The
        // result is negative where the request costs diamonds.
        std::int64_t before = held(EMoneyType::Diamond);
        granted(request);
        return held(EMoneyType::Diamond) - before;
    }
    std::int64_t buy(int goodsId) {
        EXPECT_TRUE(confirm(order(goodsId)));
        return gain(GS_Pay_SuccessOrder_Req{});
    }
    // Asks by making an order, so a yes leaves an unpaid order behind, which brings nothing.
    bool onSale(int goodsId) { return !refusal(PS_Pay_CreateOrder_Req{.GoodsId = goodsId}); }
    void nextDay(int days = 1) { now += days * kDay; }
};

TEST_F(PayRules, AnOrderIsDeliveredExactlyOnceAndOnlyWhenPaid) {
    // The forged order differs from the other only in Verify. It must be rejected, and the
    // delivery request then finds nothing to deliver.
    PayOrder made = order(kSixYuan), forged = made;
    forged.Verify = "";
    EXPECT_FALSE(confirm(forged));
    EXPECT_EQ(gain(GS_Pay_SuccessOrder_Req{}), 0);

    EXPECT_TRUE(confirm(made));
    // A repeated confirmation is accepted but must not count as a second purchase. That would
    // bring 60 more, 180 instead of 120.
    EXPECT_TRUE(confirm(made));
    // The order is paid but not delivered yet, and must survive the restart.
    restart();
    EXPECT_EQ(gain(GS_Pay_SuccessOrder_Req{}), 120);  // twice as much the first time
    confirm(made);
    EXPECT_EQ(gain(GS_Pay_SuccessOrder_Req{}), 0);
    EXPECT_EQ(role().info().VipLevel, 1);

    EXPECT_EQ(buy(kSixYuan), 60);
    EXPECT_EQ(role().info().VipLevel, 2);
    EXPECT_EQ(role().read<VipExpInfo>().NextExp, 250);
}

TEST_F(PayRules, GoodsThatWentOffSaleAfterTheOrderArePaidBackInDiamonds) {
    // Ordered while the pack is still on sale, and paid only after the first purchase has taken it
    // off.
    PayOrder second = order(kHeroPack);
    EXPECT_EQ(buy(kHeroPack), 0);
    EXPECT_TRUE(heldHero(role(), 2002));
    EXPECT_FALSE(onSale(kHeroPack));
    confirm(second);
    EXPECT_EQ(gain(GS_Pay_SuccessOrder_Req{}), 10 * second.Price);
    EXPECT_FALSE(onSale(4711));
}

TEST_F(PayRules, TheFirstRechargeGivesOneAwardADayForThreeDays) {
    EXPECT_EQ(refusal(GS_VipShop_FirstRecharge_Req{}), EErrorCode::AwardConditionNotMet);
    buy(kSixYuan);
    // The day changes at the end of each round, so the check after the loop is made on the fourth
    // day, when nothing is left.
    for (int day = 0; day < 3; ++day, nextDay()) {
        granted(GS_VipShop_FirstRecharge_Req{});
        EXPECT_EQ(refusal(GS_VipShop_FirstRecharge_Req{}), EErrorCode::CollectAward);
    }
    EXPECT_EQ(refusal(GS_VipShop_FirstRecharge_Req{}), EErrorCode::CollectAward);
    EXPECT_TRUE(heldHero(role(), 2014));
}

TEST_F(PayRules, CardsPayForThirtyDaysAndBothTogetherPayMore) {
    EXPECT_TRUE(refusal(GS_VipShop_CardDailyAward_Req{kMonth}));
    EXPECT_EQ(buy(kMonth), 300);
    EXPECT_EQ(gain(GS_VipShop_CardDailyAward_Req{kMonth}), 200);
    granted(GS_VipShop_CardFirstAward_Req{kMonth});
    EXPECT_TRUE(refusal(GS_VipShop_TwoCardFirstAward_Req{}));

    // The monthly card was bought on day 1, so this is day 30, its last. Both cards are valid
    // together on this one day.
    nextDay(29);
    buy(kSupreme);
    granted(GS_VipShop_TwoCardFirstAward_Req{});
    EXPECT_EQ(gain(GS_VipShop_TwoCardDailyAward_Req{}), 100);
    EXPECT_EQ(gain(GS_VipShop_CardDailyAward_Req{kSupreme}), 400);
    buy(kSupreme);  // renews nothing that is claimed
    EXPECT_TRUE(refusal(GS_VipShop_CardDailyAward_Req{kSupreme}));
    EXPECT_TRUE(refusal(GS_VipShop_TwoCardFirstAward_Req{}));

    // On day 31 the monthly card is over, and with it the daily award for having both.
    nextDay();
    EXPECT_TRUE(refusal(GS_VipShop_CardDailyAward_Req{kMonth}));
    EXPECT_TRUE(refusal(GS_VipShop_TwoCardDailyAward_Req{}));
    // Two purchases give the supreme card 60 days. It was first bought on day 30, and 1 + 58 days
    // later is its 60th and last day.
    nextDay(58);
    granted(GS_VipShop_CardDailyAward_Req{kSupreme});
}

TEST_F(PayRules, ACardPaysItsThirtyDaysToWhomeverComesBackLater) {
    buy(kMonth);
    granted(GS_VipShop_CardDailyAward_Req{kMonth});
    // Day 1 is claimed. On day 2 nothing is missed yet; on day 5 the mail pays for days 2 to 4;
    // long after the end it pays for days 5 to 30, which are 26. With day 1 that makes 1 + 3 + 26
    // = 30.
    for (auto [away, paid] : {std::pair(1, 0), {3, 3}, {400, 26}}) {  // a day's own is claimed on that day, or later
        nextDay(away);
        granted(HB_HeartBeat_Req{});
        std::int64_t mailed = 0;
        // The mailbox is emptied while it is read, so each round sums only the mails that are new.
        for (const Mail& mail : std::exchange(role().record<MailList>(), {}))
            if (mail.Title == "普通月卡奖励补发") mailed += mail.AwardList.at(0).Count;
        EXPECT_EQ(mailed, 200 * paid);
    }
}

TEST_F(PayRules, ADailyPackThatIsPaidForWaitsUntilItIsClaimed) {
    buy(kDailyBundle);
    granted(GS_VipShop_DailyGoodsAward_Req{21001});
    granted(GS_VipShop_DailyFreeAward_Req{});
    EXPECT_TRUE(refusal(GS_VipShop_DailyGoodsAward_Req{21001}));
    EXPECT_TRUE(refusal(GS_VipShop_DailyFreeAward_Req{}));
    EXPECT_FALSE(onSale(21001));

    nextDay();
    granted(GS_VipShop_DailyFreeAward_Req{});
    EXPECT_TRUE(onSale(21001));
    // The bundle cannot be ordered again while packs from yesterday's are waiting. The next
    // request hands them out, a day after they were paid for.
    EXPECT_EQ(refusal(PS_Pay_CreateOrder_Req{.GoodsId = kDailyBundle}), EErrorCode{34701});
    granted(GS_VipShop_DailyGoodsAwardAll_Req{});
    EXPECT_EQ(held(EMoneyType::BarGeneral), 2 + 5);
}

TEST_F(PayRules, TimedGiftsAreOfferedOnceAndDirectOnesUpToTheirWeeklyLimit) {
    EXPECT_FALSE(onSale(41001));
    commands::setLevel(role().id(), 25);
    EXPECT_EQ(buy(41001), 120);
    EXPECT_FALSE(onSale(41001));
    // This offer is open but not bought. A day later it has run out, and another level does not
    // bring it back.
    EXPECT_TRUE(onSale(41002));
    nextDay();
    commands::setLevel(role().id(), 26);
    EXPECT_FALSE(onSale(41002));

    commands::setChapter(role().id(), 4);
    commands::edit(role().id(), [](Role& player) { player.did(Deed::StoryWin); });
    EXPECT_TRUE(onSale(42001));
    EXPECT_FALSE(onSale(42002));

    for (int i = 0; i < 3; ++i) EXPECT_EQ(buy(30001), 10);
    EXPECT_EQ(refusal(PS_Pay_CreateOrder_Req{.GoodsId = 30001}), kSoldOut);
    // Seven days reach into the next week from whichever weekday the test is on.
    nextDay(7);
    EXPECT_TRUE(onSale(30001));
}

using VipRules = PayRules;

TEST_F(VipRules, PacksAreSoldOnceAndAwardsClaimedDailyUpToTheOwnLevel) {
    give({money(EMoneyType::VipExp, 70)});
    // The experience brings him to level 2, and the pack of that level costs 80 diamonds. Below, 2
    // is refused because it is bought, and 3 and 16 because they are above his level.
    EXPECT_EQ(gain(GS_Vip_LevelPack_Req{2}), -80);
    for (int level : {0, 2, 3, 16}) EXPECT_TRUE(refusal(GS_Vip_LevelPack_Req{level})) << level;
    for (int day = 0; day < 2; ++day, nextDay()) {
        // The request names no level. Each one takes the next award, so two are granted at level 2
        // and the third is refused.
        for (int level = 1; level <= 2; ++level) granted(GS_Vip_DailyAward_Req{});
        EXPECT_TRUE(refusal(GS_Vip_DailyAward_Req{}));
    }
    EXPECT_EQ(held(EResourceType::Item, 1000450), 2);
}

TEST_F(VipRules, SevenActiveDaysEarnLevelThree) {
    auto beActive = [&] {
        commands::edit(role().id(),
                       [](Role& player) { player.record<DailyTaskInfo>().TaskTarget.Active = kFreeVipActivity; });
    };
    EXPECT_EQ(refusal(GS_Vip_FreeVip_Req{}), EErrorCode::AwardConditionNotMet);
    for (int day = 1; day <= 7; ++day) {
        // A day is left out between the active ones, so the seven need not follow each other.
        // Their awards rise from 10 to 70 diamonds.
        nextDay(2);
        beActive();
        EXPECT_EQ(gain(GS_Vip_FreeVip_Req{}), 10 * day);
        EXPECT_EQ(refusal(GS_Vip_FreeVip_Req{}), EErrorCode::CollectAward);
    }
    nextDay();
    beActive();
    EXPECT_TRUE(refusal(GS_Vip_FreeVip_Req{}));
    EXPECT_EQ(role().info().VipLevel, 3);
}

TEST_F(VipRules, TheLevelLimitsStoredStaminaAndItsExchanges) {
    GS_Exchange_Money_Req exchange{.MoneyType = EMoneyType::Tili, .Count = 1};
    give({money(EMoneyType::Diamond, 1000)});
    for (int i = 0; i < 3; ++i) granted(exchange);
    EXPECT_EQ(refusal(exchange), EErrorCode::ExchangeLimit);
    // Far more than fits is given, so what is held afterwards is the limit itself, 1100.
    give({money(EMoneyType::Tili, 5000)});
    EXPECT_EQ(held(EMoneyType::Tili), 1100);

    // The higher VIP level allows a fourth exchange on the same day and raises the limit, which
    // the exchange fills up to 1200.
    give({money(EMoneyType::VipExp, 70)});
    granted(exchange);
    EXPECT_EQ(held(EMoneyType::Tili), 1200);
    nextDay();
    EXPECT_TRUE(refusal(exchange));  // it would be lost
}

}  // namespace
}  // namespace kx
