/*
 * Builds sample activity and novice event records for tests and stores them as game data.
 * everything() and novice() only return a record, which the caller may adjust before passing it to
 * setState. Their times are relative to the server time at the call, and prizes and tasks are
 * copied from the tables, so those must be loaded first.
 */
#pragma once
#include "gamecore/player/activity.h"
#include "gamecore/player/novice.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/zhanling.h"

// The records of the activities, as a server would have told them.
namespace kx::activityState {

// The record is moved into a shared constant object, so later changes need a new record and
// another call.
template<class T> void setState(T record) { setGameData(std::make_shared<const T>(std::move(record))); }

inline Award diamonds(int count) { return {EResourceType::Money, static_cast<int>(EMoneyType::Diamond), count}; }

// On the tenth of a long month, with every part there.
inline ActivityInfo everything() {
    using enum EDailySignState;
    ActivityInfo info;
    info.DailySign = {.TargetAward = {3},
                      .SignDays = 6,
                      .TodayDays = 10,
                      .TotalDays = 31,
                      .HeroTid = 1016,
                      .DailyRepair = 3,
                      .Month = 1};
    // Days 3, 6 and 9 are to repair and day 10 is being signed, which leaves six signed days, in
    // line with SignDays.
    for (int day = 1; day <= 10; ++day)
        info.DailySign->SignList.push_back({day, day == 10 ? Signing : day % 3 ? Signed : Repair});

    double now = kTimeHandler.getServerTime();
    // Three windows of one kHour each: one over, one half way through and one still to come.
    for (double start : {now - 3 * kHour, now - kHour / 2, now + 2 * kHour})
        info.DailyTili.TiliList.push_back({.Tili = 50, .StartTm = start, .EndTm = start + kHour, .Cost = 20});

    info.Turntable = {.RunMax = 20, .RunCount = 2, .RunCost = 1, .RefreshMax = 5};
    for (int index = 1; index <= 8; ++index) {
        // The result is used unchecked, so the table must have a row for each index from 1 to 8.
        // The two flagged slots match RunCount.
        const Turntable& prize = *std::ranges::find(kxTurntableTable, index, &Turntable::index);
        info.Turntable->SlotList.push_back({index, {prize.type, prize.id, prize.count}, index == 2 || index == 6});
    }
    info.LuckyDiamond = {.Diamond = 888, .NeedVip = 12, .MaxIncome = 1288};
    for (const ZhanlingTrack& track : kZhanlingTracks)
        info.ZhanlingList.push_back({.FuncType = track.key,
                                     .GoodsId = track.terms().goodsId,
                                     .Active = track.key == EFuncType::Force,
                                     .Reach = 16,
                                     .LowAward = 10,
                                     .WelfareAward = {120, {30}}});
    info.ForceAward = {{3}};
    info.RebateAward = {{198, {diamonds(1980), {EResourceType::Money, 1, 198000}}, ECommonState::YES},
                        {0, {{EResourceType::Money, 13, 10}}, ECommonState::YES}};
    return info;
}

// On this day of the event, with the second day's tasks claimed and the others in every state.
template<class Info> Info novice(const NoviceEvent& event, int day) {
    Info info;
    double now = kTimeHandler.getServerTime();
    // The half day keeps the end clear of now even on the last day, when kNoviceDays - day is 0.
    info.BaseInfo = {day + event.daysBefore, now - day * kDay, now + (kNoviceDays - day + 0.5) * kDay};
    for (const NoviceTask& row : *event.tasks) {
        // Integer division gives neighbouring ids the same state: 2 and 3 give 1, 4 and 5 give 2,
        // and 6 starts again at 0.
        auto state = row.day == 2 ? ECommonState::END : static_cast<ECommonState>(row.id / 2 % 3);
        info.TaskList.push_back(
            {row.type, row.id, state, state == ECommonState::NO ? row.targetN / 2 : row.targetN, row.targetN});
    }
    info.TaskTarget = {420, {100}};
    info.Discount = {2};
    info.LoginRecord = {1, 3};
    return info;
}

}  // namespace kx::activityState
