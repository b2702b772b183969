#pragma once
#include "gamecore/player/operate_plans.h"
#include "localserver/game/unclaimed.h"
#include "localserver/world/holdings.h"
#include "network/answer.h"

// What the requests about a player's plans have in common.
namespace kx {

// The plan that a request names; refuses one that is over.
template<class Plan> Plan& runningPlan(Role& role, PlanList<Plan> list, const std::string& uuid) {
    for (Plan& plan : role.record<OperateInfo>().*list)
        if (plan.BaseInfo.UUID == uuid && plan.BaseInfo.runsAt(world().now())) return plan;
    throw Refused{EErrorCode::ActivityExpired};
}

// Every answer carries the whole list of its kind.
template<class Plan> Reply plansOf(const Role& role, PlanList<Plan> list) {
    return Reply().add(detail::fieldName(list), role.read<OperateInfo>().*list);
}

template<class Plan> Reply claimTarget(Role& role, PlanList<Plan> list, const auto& request) {
    auto& target = existing(entryAt(runningPlan(role, list, request.UUID).TargetList, request.Index));
    require(target.State != ECommonState::END, EErrorCode::CollectAward);
    require(target.State == ECommonState::YES, EErrorCode::AwardConditionNotMet);
    target.State = ECommonState::END;
    Holdings holdings(role);
    holdings.give(target.AwardList);
    return holdings.addTo(plansOf(role, list));
}

// Makes every unreached target that passes the test claimable. Returns whether there was one.
bool reachTargets(auto& plan, const auto& isReached) {
    bool any = false;
    for (auto& target : plan.TargetList) {
        if (target.State != ECommonState::NO || !isReached(target)) continue;
        target.State = ECommonState::YES;
        any = true;
    }
    return any;
}
bool reachTargetsUpTo(auto& plan, std::int64_t value) {
    return reachTargets(plan, [&](const PlanTarget& target) { return target.Target <= value; });
}

// Resets all targets. Awards that were reached but not claimed are sent by mail.
void reopenTargets(Role& role, auto& plan) {
    std::vector<Award> reached;
    for (auto& target : plan.TargetList)
        if (std::exchange(target.State, ECommonState::NO) == ECommonState::YES)
            std::ranges::copy(target.AwardList, std::back_inserter(reached));
    mailUnclaimed(role, plan.BaseInfo.Title, reached);
}

// Updates an exchange's boxes from the number of tokens collected. Returns whether a box was newly reached.
inline bool countTokens(PropsExchange& plan, std::int64_t held) {
    plan.Count = std::max(plan.Count, held + plan.tokensSpent());
    return reachTargetsUpTo(plan, plan.Count);
}

}  // namespace kx
