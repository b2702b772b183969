#pragma once
#include "gamecore/award.h"
#include "gamecore/event.h"
#include "gamecore/player/game_data.h"

#include <algorithm>
#include <memory>

// The record of the activities. The server may leave out any part of it.
namespace kx {

// A gift for time spent online.
struct OnlineGift {
    double NextTm = 0;  // server time from which it can be taken
    std::vector<Award> AwardList;
};
RECORD(OnlineGift, NextTm, AwardList)

struct SignDay {
    int Day = 0;
    EDailySignState State{};
};
RECORD(SignDay, Day, State)

struct DailySignInfo {
    std::vector<SignDay> SignList{};
    std::vector<int> TargetAward{};  // the day counts whose boxes are claimed
    int SignDays = 0, TodayDays = 0, TotalDays = 0;
    int HeroTid = 0;
    int DailyRepair = 0, RepairCount = 0;  // make-up sign-ins allowed per day, and used today
    int Month = 0;
};
RECORD(DailySignInfo, SignList, TargetAward, SignDays, TodayDays, TotalDays, HeroTid, DailyRepair, RepairCount, Month)

struct TiliMeal {
    int Tili = 0;
    double StartTm = 0, EndTm = 0;
    int State = 0;  // 1: eaten
    int Cost = 0;   // diamonds to claim it after it was missed
};
RECORD(TiliMeal, Tili, StartTm, EndTm, State, Cost)
struct DailyTiliInfo {
    std::vector<TiliMeal> TiliList;
};
RECORD(DailyTiliInfo, TiliList)

struct TurntableSlot {
    int Index = 0;  // the class of its prize, not its place on the wheel
    kx::Award Award{};
    int State = 0;  // 1: won
};
RECORD(TurntableSlot, Index, Award, State)

struct TurntableInfo {
    int RunMax = 0, RunCount = 0, RunCost = 0;  // a cost is 0 or one token
    int RefreshMax = 0, RefreshCount = 0, RefreshCost = 0;
    std::vector<TurntableSlot> SlotList{};

    bool hasSpins() const { return RunCount < RunMax; }
    bool isEmpty() const { return std::ranges::count(SlotList, 0, &TurntableSlot::State) == 0; }
};
RECORD(TurntableInfo, RunMax, RunCount, RunCost, RefreshMax, RefreshCount, RefreshCost, SlotList)

// The next lucky-diamond draw.
struct LuckyDiamondInfo {
    int Diamond = 0;  // its price; 0: all draws are made
    int NeedVip = 0, MaxIncome = 0;
};
RECORD(LuckyDiamondInfo, Diamond, NeedVip, MaxIncome)
struct LuckyWinner {
    std::string RoleName;
    int Diamond = 0;
};
RECORD(LuckyWinner, RoleName, Diamond)
struct LuckyWinnerList : std::vector<LuckyWinner> {  // the latest wins of all players
    static constexpr GameEvent event = Event_Activity_LuckyDiamondRecord_Ack;
};

struct ZhanlingWelfareInfo {
    std::optional<int> BoughtCount{};  // passes of this track sold on the whole server
    std::vector<int> RecordList{};     // the thresholds that are claimed
};
RECORD(ZhanlingWelfareInfo, BoughtCount, RecordList)

// One track of the battle pass.
struct ZhanlingInfo {
    EFuncType FuncType{};
    int GoodsId = 0;
    int Active = 0;  // other than 0 once the premium pass is bought
    int Reach = 0;
    int LowAward = 0, HighAward = 0;  // the highest milestone claimed in the free and in the premium lane
    ZhanlingWelfareInfo WelfareAward{};

    ECommonState lowState(int pass) const;
    ECommonState highState(int pass) const;
    ECommonState welfareState(int count) const;
    bool hasReachNotify() const;  // a milestone can be claimed
    bool hasWelfareNotify() const;
};
RECORD(ZhanlingInfo, FuncType, GoodsId, Active, Reach, LowAward, HighAward, WelfareAward)

struct ForceAwardInfo {
    std::vector<int> RecordList;  // chapters whose awards are claimed
};
RECORD(ForceAwardInfo, RecordList)

struct RebatePart {
    int Amount = 0;  // yuan recharged
    std::vector<Award> AwardList{};
    ECommonState State{};

    bool waits() const { return State == ECommonState::YES; }
};
RECORD(RebatePart, Amount, AwardList, State)
struct RebateAwardInfo {
    RebatePart RechargeRebate, Login7Rebate;
};
RECORD(RebateAwardInfo, RechargeRebate, Login7Rebate)

struct ActivityInfo {
    static constexpr GameEvent event = Event_Activity_Ack;
    std::shared_ptr<const OnlineGift> OnlineAward{};  // null: all have been claimed
    std::optional<DailySignInfo> DailySign{};
    DailyTiliInfo DailyTili{};
    std::optional<TurntableInfo> Turntable{};
    std::optional<LuckyDiamondInfo> LuckyDiamond{};
    std::vector<ZhanlingInfo> ZhanlingList{};  // of the tracks that are offered
    ForceAwardInfo ForceAward{};
    RebateAwardInfo RebateAward{};
};
RECORD(ActivityInfo, OnlineAward, DailySign, DailyTili, Turntable, LuckyDiamond, ZhanlingList, ForceAward, RebateAward)

// Never null: it is empty until the server has sent it.
std::shared_ptr<const ActivityInfo> activityInfo();
inline std::shared_ptr<const OnlineGift> onlineGift() { return activityInfo()->OnlineAward; }

}  // namespace kx
