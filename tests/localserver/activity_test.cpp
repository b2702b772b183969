/*
 * Sends activity, pass and novice requests to a local world and checks what is granted, what is
 * refused and what it costs. The tests step the clock between requests with pass, because
 * sign-ins, meals, rebates and novice events depend on the day or the hour; the order of the
 * requests therefore matters. Prices and awards show as the change of the diamonds that Activities
 * hands out at the start. The last test reads the tables alone.
 */
#include "gamecore/player/activity_info.h"
#include "gamecore/player/novice.h"
#include "in_world.h"
#include "localserver/world/deeds.h"
#include "network/msg_activity.h"
#include "network/msg_novice.h"
#include "network/msg_zhanling.h"

namespace kx {
namespace {

using enum EErrorCode;

// The world begins on 15 January at 16:00.
struct Activities : InWorld {
    Activities() { give({money(EMoneyType::Diamond, 10000)}); }
    // Asks the server first and reads the role afterwards, so the record is current for the
    // clock's day. The reference points into the role; tests that send more requests copy what
    // they need.
    const ActivityInfo& info() {
        granted(GS_Activity_Data_Req{});
        return role().read<ActivityInfo>();
    }
    void pass(double days) { now += days * kDay; }
    // A cost comes out negative, and a price and an award in one request are netted: 300 won for
    // 100 paid is 200.
    std::int64_t gain(const auto& request) {
        std::int64_t before = held(EMoneyType::Diamond);
        granted(request);
        return held(EMoneyType::Diamond) - before;
    }
};

TEST_F(Activities, SignInKeepsItsLimitsAndBeginsAnewEachMonth) {
    granted(GS_Activity_Sign_Req{});
    EXPECT_EQ(refusal(GS_Activity_Sign_Req{}), CollectAward);
    EXPECT_EQ(refusal(GS_Activity_SignTargetAward_Req{3}), AwardConditionNotMet);
    for (int i = 0; i < 3; ++i) EXPECT_EQ(gain(GS_Activity_SignRepair_Req{}), -50);
    EXPECT_EQ(refusal(GS_Activity_SignRepair_Req{}), DailyLimit);
    granted(GS_Activity_SignTargetAward_Req{3});
    EXPECT_EQ(refusal(GS_Activity_SignTargetAward_Req{3}), CollectAward);

    restart();
    pass(2);
    DailySignInfo sign = *info().DailySign;
    // It is the 17th of a month of 31 days; one sign-in and three repairs make 4 signed days, and
    // the count of repairs is back at 0 with the new day.
    EXPECT_EQ(std::tuple(sign.TodayDays, sign.TotalDays, sign.SignDays, sign.RepairCount), std::tuple(17, 31, 4, 0));
    EXPECT_EQ(sign.SignList.at(15).State, EDailySignState::Repair);
    // From 17 January 15 days lead to 1 February, where the signed days start from nothing.
    pass(15);
    sign = *info().DailySign;
    EXPECT_EQ(std::tuple(sign.Month, sign.TotalDays, sign.SignDays, sign.HeroTid), std::tuple(2, 28, 0, 2006));
    EXPECT_TRUE(sign.TargetAward.empty());
}

TEST_F(Activities, MealsAreFreeInTheirHoursAndCostDiamondsAfterThem) {
    EXPECT_EQ(refusal(GS_Activity_Tili_Req{}), AwardConditionNotMet);
    EXPECT_EQ(refusal(GS_Activity_TiliRepair_Req{2}), AwardConditionNotMet);
    EXPECT_EQ(refusal(GS_Activity_TiliRepair_Req{4}), InvalidParameter);
    EXPECT_EQ(gain(GS_Activity_TiliRepair_Req{1}), -20);
    EXPECT_EQ(refusal(GS_Activity_TiliRepair_Req{1}), CollectAward);
    // Three hours on it is 19:00, inside the hours of a meal, which now costs nothing.
    pass(3 / 24.);
    EXPECT_EQ(gain(GS_Activity_Tili_Req{}), 0);
    EXPECT_EQ(refusal(GS_Activity_Tili_Req{}), CollectAward);
}

TEST_F(Activities, TheWheelGivesEachSlotOnceAndOnlyTheFirstSpinIsFree) {
    granted(GS_Activity_Turntable_Req{});
    EXPECT_EQ(refusal(GS_Activity_Turntable_Req{}), shortOf(EMoneyType::Turntable));
    give({money(EMoneyType::Turntable, 10)});
    // With the free spin these seven make eight, one for each slot, and leave the wheel empty.
    for (int i = 0; i < 7; ++i) granted(GS_Activity_Turntable_Req{});
    EXPECT_TRUE(info().Turntable->isEmpty());
    EXPECT_EQ(refusal(GS_Activity_Turntable_Req{}), NotPossible);
    granted(GS_Activity_TurntableRefresh_Req{});
    granted(GS_Activity_TurntableRefresh_Req{});
    EXPECT_FALSE(info().Turntable->isEmpty());
    EXPECT_EQ(held(EMoneyType::Turntable), 2);
}

TEST_F(Activities, LuckyDrawsWinMoreThanTheyCostUntilTheVipLevelIsTooLow) {
    for (int i = 0; i < 2; ++i) {
        LuckyDiamondInfo draw = *info().LuckyDiamond;
        // gain is the win less the stake, so the stake, copied before the draw, is added back.
        std::int64_t won = gain(GS_Activity_LuckyDiamond_Req{}) + draw.Diamond;
        EXPECT_TRUE(won > draw.Diamond && won <= draw.MaxIncome) << won;
    }
    EXPECT_EQ(refusal(GS_Activity_LuckyDiamond_Req{}), ActivateLimit);
}

TEST_F(Activities, ADrawsReplyDoesNotTellTheWinBeforeTheReelsStop) {
    auto latest = [](const JsonDoc& reply) { return reply.root()["RecordList"].at(0)["RoleName"].text(); };
    EXPECT_NE(latest(granted(GS_Activity_LuckyDiamond_Req{})), "玄德");
    EXPECT_EQ(latest(granted(GS_Activity_LuckyDiamondRecord_Req{})), "玄德");
}

TEST_F(Activities, AClaimOfAPassSkipsNoMilestone) {
    constexpr EFuncType kTrack = EFuncType::RoleLevel;
    EXPECT_EQ(refusal(GS_Zhanling_PassAward_Req{kTrack, 5}), ActivateLimit);
    commands::setLevel(role().id(), 12);
    EXPECT_EQ(refusal(GS_Zhanling_PassAward_Req{kTrack, 15}), AwardConditionNotMet);
    EXPECT_EQ(gain(GS_Zhanling_PassAward_Req{kTrack, 8}), 100);
    EXPECT_EQ(refusal(GS_Zhanling_PassAward_Req{kTrack, 5}), CollectAward);
    commands::edit(role().id(), [](Role& buyer) { buyer.record<ActivityInfo>().ZhanlingList.at(0).Active = 1; });
    // The pass is now active: besides the 50 of the free side it pays 600, 500 and 500, so the
    // milestones claimed before at 5 and 8 are made up for.
    EXPECT_EQ(gain(GS_Zhanling_PassAward_Req{kTrack, 10}), 50 + 600 + 500 + 500);

    EXPECT_EQ(refusal(GS_Zhanling_WelfareAward_Req{kTrack, 50}), AwardConditionNotMet);
    pass(2);
    EXPECT_EQ(gain(GS_Zhanling_WelfareAward_Req{kTrack, 50}), 100);
    EXPECT_EQ(refusal(GS_Zhanling_WelfareAward_Req{kTrack, 50}), CollectAward);
}

TEST_F(Activities, TheRebateComesAfterTheFirstWeekAndOnlyOnce) {
    commands::edit(role().id(), [](Role& buyer) { buyer.did(Deed::Recharge, 30); });
    EXPECT_EQ(refusal(GS_Activity_RebateAward_Req{}), AwardConditionNotMet);
    for (int day = 0; day < 7; ++day) {
        pass(1);
        info();
    }
    std::int64_t tokens = held(EMoneyType::BarSoldier);
    EXPECT_EQ(gain(GS_Activity_RebateAward_Req{}), 300);
    EXPECT_EQ(held(EMoneyType::BarSoldier), tokens + 10);
    pass(1);
    // A second claim is refused as not met rather than as collected.
    EXPECT_EQ(refusal(GS_Activity_RebateAward_Req{}), AwardConditionNotMet);
}

TEST_F(Activities, TheNoviceEventsFollowEachOther) {
    constexpr int kLoginOnce = 1, kLoginTwice = 2, kFiftyDraws = 9;  // the last two are of the second day
    commands::edit(role().id(),
                   [](Role& player) { player.did(Deed::BarDraw, 50, static_cast<int>(EBarType::Normal)); });
    commands::setLevel(role().id(), 3);  // beyond the tutorial
    granted(GS_NoviceTask7_Award_Req{kLoginOnce});
    EXPECT_EQ(refusal(GS_NoviceTask7_Award_Req{kLoginOnce}), CollectAward);
    EXPECT_EQ(refusal(GS_NoviceTask7_Award_Req{kFiftyDraws}), AwardConditionNotMet);
    EXPECT_EQ(refusal(GS_NoviceTask7_Discount_Req{2}), AwardConditionNotMet);
    EXPECT_EQ(refusal(GS_NoviceTask7_LoginAwardRepair_Req{1}), AwardConditionNotMet);
    EXPECT_EQ(refusal(GS_NoviceTask7_TargetAward_Req{100}), AwardConditionNotMet);
    EXPECT_EQ(refusal(GS_NoviceTask14_Award_Req{kLoginOnce}), ActivityExpired);

    pass(1);
    granted(GS_NoviceTask7_Award_Req{kFiftyDraws});
    // Two claimed tasks, the login and the draws, bring the score to 20; the draws were made on
    // the first day and count on the second.
    EXPECT_EQ(role().read<NoviceTask7Info>().TaskTarget.Score, 20);
    EXPECT_EQ(gain(GS_NoviceTask7_LoginAwardRepair_Req{1}), 300 - 100);
    EXPECT_EQ(gain(GS_NoviceTask7_Discount_Req{1}), -980);
    EXPECT_TRUE(refusal(GS_NoviceTask7_Discount_Req{1}));

    pass(7);
    EXPECT_EQ(refusal(GS_NoviceTask7_LoginAward_Req{}), ActivityExpired);
    granted(GS_NoviceTask14_Award_Req{kLoginOnce});
    EXPECT_EQ(refusal(GS_NoviceTask14_Award_Req{kLoginTwice}), AwardConditionNotMet) << "the first week's do not count";
}

TEST_F(Activities, TheTasksOfEachNoviceEventReachItsLastTarget) {
    for (const NoviceEvent& event : {kNoviceTaskHandler.task7, kNoviceTaskHandler.task14}) {
        int score = 0;
        for (const NoviceTask& row : *event.tasks) score += row.score;
        // Compares with the last row, so the targets must be sorted by score; a lower sum would
        // leave that target out of reach even with each task done.
        EXPECT_GE(score, event.targets->records().back().score);
    }
}

}  // namespace
}  // namespace kx
