// The plans that count deeds towards targets, and the pack for the day's activity.
#include "gamecore/player/task.h"
#include "gamecore/player/vip.h"
#include "localserver/game/operate/plans.h"
#include "localserver/serve.h"
#include "network/msg_operate.h"

namespace kx {
namespace {

// Diamonds recharged, summed by day and kept outside the plans. A RechargeDaily target asks on how
// many days enough was recharged, which a single running sum could not tell.
struct RechargeDays {
    static constexpr bool kServerOnly = true;
    std::map<int, std::int64_t> Diamonds;  // by `World::day`
};
RECORD(RechargeDays, Diamonds)

// Each of these functions returns whether a target was newly reached.

bool addTo(TargetPlan& plan, std::int64_t amount) { return reachTargetsUpTo(plan, plan.Count += amount); }

bool addToAll(std::vector<TargetPlan>& plans, std::int64_t amount) {
    bool reached = false;
    // The |= does not stop at the first plan that reaches a target, so all plans receive the
    // amount.
    for (TargetPlan& plan : plans) reached |= addTo(plan, amount);
    return reached;
}

bool countRecharge(Role& role, std::int64_t diamonds) {
    auto& info = role.record<OperateInfo>();
    auto& days = role.record<RechargeDays>().Diamonds;
    // Has to happen before the RechargeDaily plans are checked below, since they read today's sum
    // from this map.
    days[world().day()] += diamonds;

    bool reached = false;
    // Sums collect all recharges, while the single kinds below compare this one recharge with
    // their targets. Two recharges of 30 reach a sum target of 60, but not a single target of 60.
    for (auto* sums : {&info.RechargeDailySumList, &info.RechargeSumList}) reached |= addToAll(*sums, diamonds);
    for (auto* singles : {&info.RechargeDailySingleList, &info.RechargeSingleList})
        for (TargetPlan& plan : *singles) reached |= reachTargetsUpTo(plan, diamonds);
    for (TargetPlan& plan : info.RechargeDailyList) {
        // A target is reached once as many days as its Index, from the plan's first day on, lie
        // above its Target. With a Target of 59 on each and days of 60, 100 and 20, two days
        // count: targets 1 and 2 become claimable and target 3 does not.
        reached |= reachTargets(plan, [&](const PlanTarget& target) {
            return target.Index <= std::count_if(days.lower_bound(World::dayOf(plan.BaseInfo.StartTm)), days.end(),
                                                 [&](const auto& day) { return day.second > target.Target; });
        });
    }
    return reached;
}

bool countSpending(OperateInfo& info, std::int64_t diamonds) {
    bool today = addToAll(info.ConsumDailySumList, diamonds);
    // The call stands left of the ||, so it runs even if a daily target was reached. In the other
    // order the running total would miss that spending.
    return addToAll(info.ConsumSumList, diamonds) || today;
}

bool countDraws(OperateInfo& info, EBarType pool, std::int64_t draws) {
    bool reached = false;
    // Draws count for the plans of the same bar; plans of another bar are left as they are.
    for (BarDrawPlan& plan : info.BarDrawList)
        if (plan.BarType == pool) reached |= addTo(plan, draws);
    return reached;
}

}  // namespace

// The client requests the totals when it opens the window, so it is notified only when a red dot should appear.
ON_DEED(operate) {
    bool reached = false;
    if (deed == Deed::Recharge) reached = countRecharge(role, amount * static_cast<int>(kVipExpPerYuan));
    if (deed == Deed::SpendMoney && detail == static_cast<int>(EMoneyType::Diamond))
        reached = countSpending(role.record<OperateInfo>(), amount);
    if (deed == Deed::BarDraw) reached = countDraws(role.record<OperateInfo>(), static_cast<EBarType>(detail), amount);
    // A new day brings the client a whole snapshot anyway.
    if (deed == Deed::LoginDay) addToAll(role.record<OperateInfo>().LoginSumList, amount);
    if (reached) role.sync(MSG_ID::GS_Operate_Data_Req);
}

// The claims from here to BarDraw differ in the list they name. claimTarget refuses a target that
// is not reached or already claimed, marks it END and gives its award, so a second request for it
// fails.
SERVE(GS_Operate_RechargeDaily_Req) { return claimTarget(caller.player(), &OperateInfo::RechargeDailyList, request); }
SERVE(GS_Operate_RechargeDailySingle_Req) {
    return claimTarget(caller.player(), &OperateInfo::RechargeDailySingleList, request);
}
SERVE(GS_Operate_RechargeDailySum_Req) {
    return claimTarget(caller.player(), &OperateInfo::RechargeDailySumList, request);
}
SERVE(GS_Operate_RechargeSingle_Req) { return claimTarget(caller.player(), &OperateInfo::RechargeSingleList, request); }
SERVE(GS_Operate_RechargeSum_Req) { return claimTarget(caller.player(), &OperateInfo::RechargeSumList, request); }
SERVE(GS_Operate_ConsumDailySum_Req) { return claimTarget(caller.player(), &OperateInfo::ConsumDailySumList, request); }
SERVE(GS_Operate_ConsumSum_Req) { return claimTarget(caller.player(), &OperateInfo::ConsumSumList, request); }
SERVE(GS_Operate_LoginSum_Req) { return claimTarget(caller.player(), &OperateInfo::LoginSumList, request); }
SERVE(GS_Operate_BarDraw_Req) { return claimTarget(caller.player(), &OperateInfo::BarDrawList, request); }

SERVE(GS_Operate_DailyActive_Req) {
    Role& role = caller.player();
    DailyActivePlan& plan = runningPlan(role, &OperateInfo::DailyActiveList, request.UUID);
    // A claimed pack stays so until EACH_DAY sets it back to Unclaimed, which allows one pack a
    // day.
    require(plan.State == EPackState::Unclaimed, EErrorCode::CollectAward);
    require(role.read<DailyTaskInfo>().TaskTarget.Active >= DailyActivePlan::kPointsNeeded,
            EErrorCode::AwardConditionNotMet);
    // Also keeps the pack out of the mail at the turn of the day, since only packs still Unclaimed
    // are sent.
    plan.State = EPackState::Claimed;
    Holdings holdings(role);
    holdings.give(plan.AwardList);
    return holdings.addTo(plansOf(role, &OperateInfo::DailyActiveList));
}

}  // namespace kx
