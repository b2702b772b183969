/*
 * Tests the idle mode's rewards by sending requests to the server's handlers and comparing what
 * the role holds before and after. The tests move the fixture's clock to let gains build up, and
 * fight() plays a start request and a result request as one fight. The helpers send through
 * granted(), so a refusal inside one of them ends the test.
 */
#include "gamecore/player/idle.h"

#include "gamecore/tables/idle.h"
#include "in_world.h"
#include "network/msg_idle.h"

namespace kx {
namespace {

struct Idle : InWorld {
    Idle() { commands::setChapter(role().id(), 4); }
    // Replaces the whole record: fields not named here return to their defaults, and gains count
    // from the present moment.
    void standAt(int level) {
        commands::edit(role().id(),
                       [&](Role& role) { role.record<IdleInfo>() = {.LevelId = level, .GainInfo = {now}}; });
    }
    void fight(EBattleResult outcome) {
        JsonDoc start = granted(GS_Idle_FightStart_Req{});
        GS_Idle_FightResult_Req result;
        readJson(start.root()["LevelId"], result.LevelId);
        readJson(start.root()["BattleInfo"]["UUID"], result.BattleResult.UUID);
        result.BattleResult.Result = outcome;
        granted(result);
    }
    template<Request T> std::int64_t goldOf(const T& request) {
        std::int64_t before = held(EMoneyType::Gold);
        granted(request);
        return held(EMoneyType::Gold) - before;
    }
};

TEST_F(Idle, GainsGrowFromTheFirstWinUpToTwelveHoursHoweverOftenTheyAreRead) {
    now += 9000;
    EXPECT_EQ(refusal(GS_Idle_GetGain_Req{}), EErrorCode::AwardConditionNotMet);
    fight(EBattleResult::Fail);
    EXPECT_EQ(role().read<IdleInfo>().LevelId, 0);
    fight(EBattleResult::Win3);
    // Gold comes at 1000 an hour. 100 looks 3.6 seconds apart make 360 seconds and 100 gold; 3
    // looks 100,000 seconds apart still bring the 12,000 of twelve hours.
    struct {
        int looks;
        double apart;
        std::int64_t gold;
    } cases[] = {{1, 3600 - kIdleLeastSeconds, 1000},  // the first win brings a minute
                 {100, 3.6, 100},
                 {1, 43200, 12000},
                 {3, 100000, 12000}};
    for (auto [looks, apart, gold] : cases) {
        for (int i = 0; i < looks; ++i) {
            now += apart;
            granted(GS_Idle_Data_Req{});
        }
        // A hundred additions of 3.6 to a number near 1.8e9 gather rounding errors, which could
        // leave the sum just short of 360 seconds.
        now = std::round(now);
        // The gains must also survive being reloaded from the world's file.
        restart();
        EXPECT_EQ(goldOf(GS_Idle_GetGain_Req{}), gold) << looks << ' ' << apart;
        EXPECT_EQ(refusal(GS_Idle_GetGain_Req{}), EErrorCode::AwardConditionNotMet);
    }
}

TEST_F(Idle, ANewLevelsRatesCountOnlyFromItsWin) {
    standAt(1001);
    now += 3600;
    // The win closes the hour at the old level's rate, 1000 gold. The hour after it counts at the
    // rate of level 1002.
    fight(EBattleResult::Win3);
    now += 3600;
    EXPECT_EQ(goldOf(GS_Idle_GetGain_Req{}), 1000 + kxIdleLevelTable.getRecord(1002)->gold);
}

TEST_F(Idle, FastGainsCostMoreEachTimeAndComeBackTheNextDay) {
    standAt(0);  // the first may come before the first win
    give({money(EMoneyType::Diamond, 100)});
    std::int64_t diamonds = held(EMoneyType::Diamond);
    for (int price : {0, 20, 20}) {
        EXPECT_EQ(goldOf(GS_Idle_FastGain_Req{}), 2000);
        EXPECT_EQ(held(EMoneyType::Diamond), diamonds -= price);
    }
    // The free gain and the two paid ones use up the day. Tomorrow's first is free again, so the
    // diamonds stay as they are.
    EXPECT_EQ(refusal(GS_Idle_FastGain_Req{}), EErrorCode::DailyLimit);
    now += kDay;
    granted(GS_Idle_FastGain_Req{});
    EXPECT_EQ(held(EMoneyType::Diamond), diamonds);
}

TEST_F(Idle, EveryChapterIsPassedInTurnAndItsAwardClaimedOnce) {
    for (const IdleChapter& chapter : kxIdleChapterTable) {
        if (role().level() < chapter.roleLvl) {
            EXPECT_EQ(refusal(GS_Idle_FightStart_Req{}), EErrorCode::NotPossible);
            commands::setLevel(role().id(), chapter.roleLvl);
        }
        EXPECT_EQ(refusal(GS_Idle_PassChapterAward_Req{chapter.id}), EErrorCode::AwardConditionNotMet);
        while (role().read<IdleInfo>().LevelId < g_DataConfig.getMaxIdleLevelId(chapter.id)) fight(EBattleResult::Win3);
        granted(GS_Idle_PassChapterAward_Req{chapter.id});
        EXPECT_EQ(refusal(GS_Idle_PassChapterAward_Req{chapter.id}), EErrorCode::CollectAward);
        now += 3600;
        granted(GS_Idle_GetGain_Req{});
    }
    EXPECT_EQ(refusal(GS_Idle_PassChapterAward_Req{99}), EErrorCode::InvalidParameter);
    std::int64_t gold = held(EMoneyType::Gold);
    fight(EBattleResult::Win3);
    EXPECT_EQ(held(EMoneyType::Gold), gold) << "the last level gives its awards once";
}

}  // namespace
}  // namespace kx
