/*
 * Plays through the calendar of limited-time plans as one simulated player, checking what runs on
 * which day and what counts towards a target, a trade or a prize. goToDay moves the world's clock
 * forward and then asks for the plans, and plans() reads the outcome from the player's own record.
 * Days are therefore visited in rising order within a test. Deeds are written straight into the
 * role through commands::edit, while claims and trades go through requests, so refusals are the
 * server's answers. Unclaimed awards are looked for in the mail.
 */
#include "gamecore/player/mail.h"
#include "gamecore/player/shop.h"
#include "gamecore/player/task.h"
#include "in_world.h"
#include "localserver/game/operate/calendar.h"
#include "localserver/game/operate/effects.h"
#include "localserver/world/deeds.h"
#include "network/msg_operate.h"
#include "network/msg_shop.h"
#include "network/msg_story.h"

#include <set>

namespace kx {
namespace {
using enum ECommonState;
using enum EErrorCode;

struct LiveEvents : InWorld {
    LiveEvents() : InWorld(0) { goToDay(1); }

    // Days count from 1, the world's first day, and the clock moves by the difference from today:
    // from day 1 to day 15 it advances 14 days. The request that follows is needed because plans()
    // only reads the record.
    void goToDay(int day) {
        world().advanceClock(double(world().firstDay() + day - 1 - world().day()) * kDay);
        granted(GS_Operate_Data_Req{});
    }
    const OperateInfo& plans() { return role().read<OperateInfo>(); }
    void edit(const std::function<void(Role&)>& change) { commands::edit(role().id(), change); }
    // Records the deed alone, with no order paid and no money taken, so a test sees just what the
    // plans count.
    void did(Deed deed, int amount, int detail = 0) {
        edit([=](Role& player) { player.did(deed, amount, detail); });
    }
    // The parameter is auto because plans of different types are counted here, target plans as
    // well as scratch cards.
    static int reached(const auto& plan) {
        return static_cast<int>(
            std::ranges::count_if(plan.TargetList, [](const auto& one) { return one.State == YES; }));
    }
    // The whole title has to match, so mails about other plans are not counted.
    auto mailsFrom(std::string plan) {
        return std::ranges::count(role().read<MailList>(), plan + "奖励补发", &Mail::Title);
    }
};

TEST_F(LiveEvents, AFewPlansAlwaysRunAndEveryKindComesUpInEachFourWeeks) {
    // Two spans of 28 days, 1 to 28 and 29 to 56, each with its own set of kinds, so a kind that
    // comes up only once in the eight weeks fails.
    for (int first : {1, 29}) {
        std::set<std::string> kinds;
        for (int day = first; day < first + 28; ++day) {
            goToDay(day);
            int running = 0;
            // The callback gets a field's name and a pointer to that list. The name goes into the
            // set inside the inner loop, so a list without a plan does not count as a kind that
            // came up.
            forEachField(&plans(), [&](const char* kind, auto list) {
                for (const auto& plan : plans().*list) {
                    EXPECT_TRUE(plan.BaseInfo.runsAt(world().now())) << plan.BaseInfo.UUID << " on day " << day;
                    kinds.insert(kind);
                    ++running;
                }
            });
            EXPECT_GE(running, 4) << day;
        }
        EXPECT_EQ(kinds.size(), 19u);  // with the direct gifts
    }
}

TEST_F(LiveEvents, AMistakeInTheCalendarIsNamed) {
    // Each plan is paired with a part of the message it must cause. For instance, a plan of 7 days
    // that returns every 3 would start again while its first run is still going.
    const std::pair<CalendarPlan, const char*> cases[] = {
        {{.kind = "Lottery", .firstDay = 1, .days = 1}, "no kind \"Lottery\""},
        {{.kind = "LoginSum", .firstDay = 1, .targets = "login"}, "days"},
        {{.kind = "LoginSum", .firstDay = 1, .days = 7, .every = 3, .targets = "login"}, "before it has ended"},
        {{.kind = "LoginSum", .firstDay = 1, .days = 7, .targets = "typo"}, "\"typo\" has no entries"},
        {{.kind = "LoginSum", .firstDay = 1, .days = 7, .targets = "fair"}, "a target above 0"},
        {{.kind = "DoubleDrop", .firstDay = 1, .days = 1, .subjects = {int(EFuncType::Arena)}}, "41 cannot be"},
        {{.kind = "JiZi", .firstDay = 1, .days = 1, .offers = "words"}, "no subjects"},
        {{.kind = "JiZi", .firstDay = 1, .days = 1, .subjects = {4070401}, .offers = "words"}, "needs 4070402"},
        {{.kind = "PropsExchange",
          .firstDay = 1,
          .days = 1,
          .subjects = {4070501},
          .targets = "login",
          .offers = "lanterns"},
         "more than 3"},
    };
    for (const auto& [plan, reason] : cases) EXPECT_NE(mistakeIn(plan).find(reason), std::string::npos) << reason;
}

TEST_F(LiveEvents, DeedsReachTheTargetsOfTheirKind) {
    constexpr int kDiamond = int(EMoneyType::Diamond);
    // In the first row 12 done twice makes 24 and reaches one target, and 36 on the next day
    // reaches two. The daily sum has 36 on its first day and two targets, then starts over with 18
    // and reaches one. Gold that is spent reaches nothing, as the row with diamonds in the same
    // list shows by contrast.
    const struct {
        int day;
        PlanList<TargetPlan> list;
        Deed deed;
        int amount, detail;
        int afterTwo, nextDay;  // targets reached by the deed done twice, and by once more on the next day
    } cases[] = {
        {1, &OperateInfo::RechargeSumList, Deed::Recharge, 12, 0, 1, 2},
        {4, &OperateInfo::RechargeDailySumList, Deed::Recharge, 18, 0, 2, 1},
        {8, &OperateInfo::RechargeDailyList, Deed::Recharge, 6, 0, 1, 2},
        {10, &OperateInfo::ConsumSumList, Deed::SpendMoney, 5000, int(EMoneyType::Gold), 0, 0},
        {12, &OperateInfo::ConsumSumList, Deed::SpendMoney, 400, kDiamond, 1, 2},
        {15, &OperateInfo::RechargeDailySingleList, Deed::Recharge, 18, 0, 1, 1},
        {18, &OperateInfo::ConsumDailySumList, Deed::SpendMoney, 150, kDiamond, 2, 1},
        {24, &OperateInfo::RechargeSingleList, Deed::Recharge, 68, 0, 2, 2},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.day);
        // The rows are sorted by day, with room for the day after each, since the clock is only
        // moved forward.
        goToDay(one.day);
        for (int i = 0; i < 2; ++i) did(one.deed, one.amount, one.detail);
        EXPECT_EQ(reached((plans().*one.list).at(0)), one.afterTwo);
        goToDay(one.day + 1);
        did(one.deed, one.amount, one.detail);
        EXPECT_EQ(reached((plans().*one.list).at(0)), one.nextDay);
    }
}

TEST_F(LiveEvents, ATargetPaysOnceAndComesByMailWhenItsPlanEnds) {
    auto claim = [](int index) { return GS_Operate_LoginSum_Req{"login-1", index}; };
    std::int64_t before = held(EMoneyType::Diamond);
    // The first login target is reached on day 1 and pays 50 diamonds. The restart shows that the
    // claim was stored: asking again is refused as collected and pays nothing more.
    granted(claim(1));
    restart();
    EXPECT_EQ(refusal(claim(1)), CollectAward);
    EXPECT_EQ(refusal(claim(2)), AwardConditionNotMet);
    // An index without a target is refused differently from a target that is not reached yet.
    EXPECT_EQ(refusal(claim(99)), NotPossible);
    EXPECT_EQ(held(EMoneyType::Diamond), before + 50);
    // The visit on day 2 reaches the second target, which is left unclaimed. By day 15 the plan
    // has ended, so the claim is refused and a single mail brings the award.
    goToDay(2);
    goToDay(15);
    EXPECT_EQ(refusal(claim(2)), ActivityExpired);
    EXPECT_EQ(mailsFrom("累计登录"), 1);
    // A count carried over from days 1 and 2 would be higher: the plan now in the list has seen
    // only the login of day 15.
    EXPECT_EQ(plans().LoginSumList.at(0).Count, 1);
}

TEST_F(LiveEvents, TheActivityPackIsEarnedAnewEachDay) {
    for (int day : {1, 2}) {
        goToDay(day);
        GS_Operate_DailyActive_Req claim{"active-1"};
        // An empty answer means that the claim is granted. So 99 points are too few, 100 are
        // enough, and the second claim at 100 is refused. Day 2 must go through the same three
        // steps, although day 1 was claimed.
        for (auto [points, answer] :
             {std::pair(99, std::optional(AwardConditionNotMet)), {100, {}}, {100, CollectAward}}) {
            edit([points = points](Role& player) { player.record<DailyTaskInfo>().TaskTarget.Active = points; });
            EXPECT_EQ(refusal(claim), answer);
        }
    }
}

TEST_F(LiveEvents, DoubleDropsAndDiscountsHoldWhileTheirPlansRun) {
    constexpr int kLevelWithStars = 1002;
    commands::setChapter(role().id(), 2);
    // Returns the gold from one sweep of the same level, which makes the days comparable. The
    // stamina is given before the gold is measured, so that the sweep can be paid for.
    auto sweptGold = [&](int day) {
        goToDay(day);
        give({money(EMoneyType::Tili, 20)});
        std::int64_t before = held(EMoneyType::Gold);
        granted(GS_Force_SaoDang_Req{kLevelWithStars, 1});
        return held(EMoneyType::Gold) - before;
    };
    std::int64_t usual = sweptGold(1);
    // With no gold at all, twice the usual would be zero too and the comparison for day 6 would
    // prove nothing.
    ASSERT_GT(usual, 0);
    EXPECT_EQ(sweptGold(6), 2 * usual);
    EXPECT_EQ(sweptGold(9), usual) << "the elite levels' turn";
    EXPECT_EQ(withEventDrops(EFuncType::ForceElite, {money(EMoneyType::Gold, 7)})[0].Count, 14);

    goToDay(13);
    commands::setLevel(role().id(), 10);  // opens the shop
    // Both currencies are given because the dearest slot may ask for either. The balance is later
    // read in the slot's own currency.
    give({money(EMoneyType::Gold, 10'000'000), money(EMoneyType::Diamond, 10'000)});
    ShopDetail shop;
    readJson(granted(GS_Shop_Data_Req{EShopType::Shop1}).root()["ShopDetail"], shop);
    ShopSlot slot = std::ranges::max(shop.SlotList, {}, &ShopSlot::SalePrice);
    // The sale price is at most 80% rounded up: a price of 7 gives 5.6 and may cost 6. The
    // purchase below must take this price and not the full one.
    EXPECT_LE(slot.SalePrice, std::ceil(slot.Price * 0.8));
    std::int64_t before = held(slot.MoneyType);
    granted(GS_Shop_Buy_Req{EShopType::Shop1, slot.ShopIndex});
    EXPECT_EQ(before - held(slot.MoneyType), slot.SalePrice);
    goToDay(15);
    EXPECT_EQ(discounted(EShopType::Shop1, 100), 100);
}

TEST_F(LiveEvents, TokensAndWordsAreTradedWithinTheirLimits) {
    goToDay(5);
    int token = plans().PropsExchangeList.at(0).PropsId;
    // With 45 tokens the first offer can be traded once, which leaves too few for the second, and
    // the third target is still out of reach.
    give({{EResourceType::Item, token, 45}});
    granted(GS_Operate_PropsExchange_Req{"lanterns-1", 1});
    EXPECT_EQ(refusal(GS_Operate_PropsExchange_Req{"lanterns-1", 2}), ShortOfItems);
    EXPECT_EQ(refusal(GS_Operate_PropsExchangeTarget_Req{"lanterns-1", 3}), AwardConditionNotMet);
    give({{EResourceType::Item, token, 40}});
    EXPECT_EQ(refusal(GS_Operate_PropsExchange_Req{"lanterns-1", 1}), ExchangeLimit);
    // The count holds the tokens received, 45 + 40 = 85, whatever was spent in between. This is
    // why the third target is now reached in spite of the trade.
    EXPECT_EQ(plans().PropsExchangeList[0].Count, 85);
    granted(GS_Operate_PropsExchangeTarget_Req{"lanterns-1", 3});

    goToDay(19);
    std::vector<int> words = plans().JiZiList.at(0).Props;
    // Two of the words are not enough for the second offer. With the third it is granted, and the
    // words are used up.
    for (int word : {words[0], words[1]}) give({{EResourceType::Item, word, 1}});
    EXPECT_EQ(refusal(GS_Operate_JiZi_Req{"words-1", 2}), ShortOfItems);
    give({{EResourceType::Item, words[2], 1}});
    granted(GS_Operate_JiZi_Req{"words-1", 2});
    EXPECT_EQ(held(EResourceType::Item, words[0]), 0);

    // Day 33 is 28 days after day 5, when the lanterns run again.
    goToDay(33);
    EXPECT_EQ(plans().PropsExchangeList.at(0).Count, 0) << "the tokens of the last time are gone";
    EXPECT_EQ(mailsFrom("花灯兑礼"), 2) << "for the boxes that were left, and for the tokens";
}

TEST_F(LiveEvents, CardsCostTicketsAndOnlyEarlyResetsAreCounted) {
    goToDay(9);
    auto plan = [&]() -> const ScratchCard& { return plans().ScratchCardList.at(0); };
    auto turn = [](int card) { return GS_Operate_ScratchCard_Req{"scratch-1", card}; };
    GS_Operate_ScratchCardReset_Req reset{"scratch-1"};
    EXPECT_TRUE(refusal(turn(1)));
    EXPECT_EQ(refusal(reset), EErrorCode{34801}) << "no card is turned";
    // Thirteen tickets are nine for the first full round and one for each of the four short rounds
    // below.
    give({{EResourceType::Props, plan().PropsId, 13}, money(EMoneyType::Diamond, 1000)});
    for (int card = 1; card <= 9; ++card) granted(turn(card));
    // Four tickets are left here, so the refusals come from the cards: 1 is turned already, and 0
    // and 10 are outside 1 to 9.
    for (int card : {0, 1, 10}) EXPECT_TRUE(refusal(turn(card))) << card;
    EXPECT_GE(reached(plan()), 1) << "nine cards of four pictures hold three of a kind";
    granted(reset);
    EXPECT_EQ(mailsFrom("幸运翻牌"), 1);
    // The reset after all nine cards did not count, so three early ones are still accepted and the
    // fourth is refused.
    for (int i = 0; i < 4; ++i) {
        granted(turn(1));
        EXPECT_EQ(refusal(reset).has_value(), i == 3);
    }
    EXPECT_EQ(held(EResourceType::Props, plan().PropsId), 0);
}

TEST_F(LiveEvents, FullLuckBringsARarePrize) {
    GS_Operate_LimitVipHeroDraw_Req five{"treasure-1", 5};
    // Eleven pay for two draws of five and leave one for the single draw at the end, so the third
    // draw of five is refused.
    give({money(EMoneyType::LimitVipHero, 11)});
    EXPECT_EQ(refusal(GS_Operate_LimitVipHeroDraw_Req{"treasure-1", 2}), InvalidParameter);
    for (int i = 0; i < 2; ++i) EXPECT_EQ(granted(five).root()["AwardList"].size(), 5u);
    EXPECT_TRUE(refusal(five));
    granted(GS_Operate_LimitVipHeroAward_Req{"treasure-1", 1});

    // Luck is set directly, since drawing up to it would take many turns. The next draw must put
    // it back to 0 instead of raising it to 60.
    edit([](Role& player) { player.record<OperateInfo>().LimitVipHeroList[0].BaseData.Lucky = 59; });
    granted(GS_Operate_LimitVipHeroDraw_Req{"treasure-1", 1});
    EXPECT_EQ(plans().LimitVipHeroList[0].BaseData.Lucky, 0);
}

}  // namespace
}  // namespace kx
