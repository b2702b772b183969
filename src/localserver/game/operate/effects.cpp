/*
 * Applies the running plans to results of other features: more drops for a win, and a lower price
 * in a shop. Both public functions go through runningPlans on each call and keep nothing between
 * calls.
 */
#include "localserver/game/operate/effects.h"

#include "localserver/game/operate/calendar.h"
#include "localserver/world/world.h"

namespace kx {

static std::optional<Award> collectible(const PlanRun& run) {
    const CalendarPlan& plan = run.plan;
    if (plan.kind == "PropsExchange") return Award{EResourceType::Item, run.subject(), 1};
    if (plan.kind == "ScratchCard") return Award{EResourceType::Props, run.subject(), 1};
    // Picks one of all the words at random, where the kinds above drop the single subject of the
    // run.
    if (plan.kind == "JiZi") return Award{EResourceType::Item, world().pick(plan.subjects), 1};
    return {};
}

std::vector<Award> withEventDrops(EFuncType mode, std::vector<Award> drops) {
    bool doubled = false;
    for (const PlanRun& run : runningPlans()) {
        doubled |= run.plan.kind == "DoubleDrop" && run.subject() == static_cast<int>(mode);
        if (auto thing = collectible(run); thing && world().chance(run.plan.percent / 100.0)) drops.push_back(*thing);
    }
    // Doubling waits until all plans have been seen, so an added token is doubled wherever
    // DoubleDrop stands in the calendar. Two such plans still double once.
    for (Award& drop : drops) {
        bool experience = drop.Type == EResourceType::Money && drop.Id == static_cast<int>(EMoneyType::RoleExp);
        if (doubled && !experience) drop.Count *= 2;
    }
    return drops;
}

int discounted(EShopType shop, int price) {
    int off = 0;
    for (const PlanRun& run : runningPlans())
        if (run.plan.kind == "ShopDiscount" && run.plan.concerns(shop)) off = std::max(off, run.plan.percent);
    // The largest discount counts; they do not add up. The amount taken off is rounded down: 15
    // percent of 99 is 14.85, so 14 comes off and 85 remains.
    return price - static_cast<int>(std::int64_t(price) * off / 100);
}

}  // namespace kx
