// A player's plans follow the calendar: they start from its rows, renew each day, and end.
#include "localserver/game/operate/plans.h"

#include "gamecore/player/task.h"
#include "gamecore/tables/vip.h"
#include "localserver/game/bag.h"
#include "localserver/game/operate/calendar.h"
#include "localserver/serve.h"
#include "network/msg_operate.h"

namespace kx {
namespace {

// ---- From a row of the calendar to a fresh plan ----

// Calls `make(index, entry)` for each entry. An award with id 0 stands for the featured hero or his fragments.
template<class Make> auto numbered(const PlanRun& run, std::span<const CalendarEntry> entries, Make make) {
    std::vector<std::invoke_result_t<Make, int, const CalendarEntry&>> made;
    // Works on a copy of the entry, so that putting the run's subject in place of id 0 leaves the
    // calendar's row as it is. The next run, with another subject, needs the 0 again.
    for (CalendarEntry entry : entries) {
        for (Award& award : entry.awardList)
            if (award.Id == 0) award.Id = run.subject();
        // The size before the push gives the index: the first entry gets 0 + 1 = 1. The claims and
        // exchanges name entries by this number.
        made.push_back(make(static_cast<int>(made.size()) + 1, entry));
    }
    return made;
}
auto offers(const PlanRun& run, auto make) { return numbered(run, run.plan.offerEntries(), make); }

std::vector<PlanTarget> targets(const PlanRun& run) {
    return numbered(run, run.plan.targetEntries(), [](int index, const CalendarEntry& entry) {
        return PlanTarget{.Index = index, .Target = entry.target, .AwardList = entry.awardList};
    });
}

// followCalendar picks one of these overloads by the type of the plan. They receive a newly made
// plan and set what the calendar decides; BaseInfo is set by the caller afterwards, so a fill
// cannot rely on it.
void fill(TargetPlan& plan, const PlanRun& run) { plan.TargetList = targets(run); }

void fill(BarDrawPlan& plan, const PlanRun& run) {
    plan.BarType = static_cast<EBarType>(run.subject());
    plan.TargetList = targets(run);
}

// Takes the award of the first target. There is one, since kNeeds demands targets for DailyActive
// and an empty list is a mistake.
void fill(DailyActivePlan& plan, const PlanRun& run) { plan.AwardList = targets(run).front().AwardList; }
void fill(DoubleDrop& plan, const PlanRun& run) { plan.FuncType = static_cast<EFuncType>(run.subject()); }
// Nothing to copy, because discounted reads the percentage and the shops from the calendar's row.
void fill(ShopDiscount&, const PlanRun&) {}

void fill(LimitTimeShop& plan, const PlanRun& run) {
    // The list price is never below the sale price: a price of 100 with no listPrice gives 100,
    // and with a listPrice of 150 it stays 150. A good carries a single award, so the first one of
    // the entry is taken.
    plan.ItemList = offers(run, [](int index, const CalendarEntry& entry) {
        return LimitTimeGood{index,       entry.price, std::max(entry.price, entry.listPrice),
                             entry.limit, 0,           entry.awardList[0]};
    });
}

void fill(DirectGift& plan, const PlanRun& run) {
    for (const CalendarEntry& entry : run.plan.offerEntries()) {
        // One entry can name several goods. Each becomes an item of its own, with the price and
        // awards of the store and the entry's limit. The record exists, since storeGoods tested
        // the ids when the calendar was loaded.
        for (int id : entry.needs) {
            const VipGoods& goods = *kxVipShopTable.getRecord(id);
            plan.GoodsList.push_back({id, goods.price, entry.limit, 0, goods.awardList});
        }
    }
}

void fill(PropsExchange& plan, const PlanRun& run) {
    plan.PropsId = run.subject();
    plan.TargetList = targets(run);
    // The price of an entry is a number of tokens here, not of diamonds.
    plan.ExchangeList = offers(run, [](int index, const CalendarEntry& entry) {
        return TokenOffer{index, entry.price, entry.limit, 0, entry.awardList};
    });
}

void fill(JiZiPlan& plan, const PlanRun& run) {
    // Takes all the subjects and not the one of this run, since the words of a plan are in play
    // together.
    plan.Props = run.plan.subjects;
    plan.ExchangeList = offers(run, [](int index, const CalendarEntry& entry) {
        return WordOffer{index, entry.needs, entry.limit, 0, entry.awardList};
    });
}

void fill(ScratchCard& plan, const PlanRun& run) {
    plan.PropsId = run.subject();
    plan.ScratchList.assign(ScratchCard::kCards, ScratchCard::kFaceDown);
    plan.ResetDiamond = run.plan.cost;
    plan.ResetMax = run.plan.resets;
    // The needs of an entry become the pictures to collect, and its target is passed on as Prize.
    plan.TargetList = numbered(run, run.plan.targetEntries(), [](int index, const CalendarEntry& entry) {
        return ScratchPrize{
            .Index = index, .Prize = entry.target, .CardList = entry.needs, .AwardList = entry.awardList};
    });
}

void fill(LimitTimeHero& plan, const PlanRun& run) {
    plan.BaseData = {.HeroTid = run.subject(), .OnceCost = run.plan.cost, .OnceScore = run.plan.score};
    // The price is a number of points here. settle later weighs it against the player's LeftScore.
    plan.ScoreList = offers(run, [](int index, const CalendarEntry& entry) {
        return TimeHeroScore{index, entry.price, entry.limit, 0, entry.awardList};
    });
}

void fill(LimitVipHero& plan, const PlanRun& run) {
    plan.BaseData = {.HeroTid = run.subject(),
                     .OnceCost = run.plan.cost,
                     .FiveCost = run.plan.fiveCost,
                     .MaxLucky = run.plan.luck,
                     .LimitVip = run.plan.vip};
    plan.TargetList = targets(run);
    // Keeps the order of the offers, on which drawPrize relies when it turns a drawn offer into a
    // slot of the ring.
    plan.RandList = offers(
        run, [](int index, const CalendarEntry& entry) { return RingPrize{index, entry.rare, entry.awardList[0]}; });
}

// ---- Starting and ending plans ----

// What the player had earned when the plan ended.
void settle(Role&, const auto&) {}
// Chosen for plans with a TargetList: awards that were reached but not claimed are mailed. A plan
// with neither such a list nor an overload of its own takes the empty function above and ends
// without mail.
void settle(Role& role, auto& plan)
    requires requires { plan.TargetList; }
{
    reopenTargets(role, plan);
}
// Mails what the leftover points are worth in the plan's own offers. The member pointer names the
// price, which is Score in one kind and PropsNum in the other. An offer with limit 3 and Count 1
// passes on 2 as still available, and one with limit 0 passes on nullopt, which stands for no
// limit.
template<class Entry>
void settlePoints(Role& role, const OperatePlan& plan, int points, const std::vector<Entry>& entries,
                  int Entry::* price) {
    std::vector<PointsOffer> offers;
    for (const Entry& entry : entries)
        offers.push_back({entry.*price, entry.LimitNum ? std::optional(entry.LimitNum - entry.Count) : std::nullopt,
                          entry.AwardList});
    mailUnclaimed(role, plan.Title, worthOf(points, std::move(offers)));
}
void settle(Role& role, const LimitTimeHero& plan) {
    settlePoints(role, plan.BaseInfo, plan.BaseData.LeftScore, plan.ScoreList, &TimeHeroScore::Score);
}
// The tokens lapse, since they would fill the next run's boxes before it has begun.
void settle(Role& role, PropsExchange& plan) {
    reopenTargets(role, plan);
    Holdings holdings(role);
    // Read before the tokens are removed, because the same number is then traded in as points.
    std::int64_t left = holdings.count(EResourceType::Item, plan.PropsId);
    holdings.add({EResourceType::Item, plan.PropsId, -left});
    settlePoints(role, plan.BaseInfo, static_cast<int>(left), plan.ExchangeList, &TokenOffer::PropsNum);
}

// Starts the plans that are new, and ends those whose time is over. A plan that was only removed from the calendar
// runs on, so that a mistake in the file loses no progress.
void followCalendar(Role& role) {
    auto& info = role.record<OperateInfo>();
    std::vector<PlanRun> runs = runningPlans();
    forEachField(&info, [&](std::string_view listName, auto list) {
        // The list is taken out and rebuilt in the order of the calendar. What remains in old
        // after the loop over the runs belongs to no run of today.
        auto old = std::exchange(info.*list, {});
        for (const PlanRun& run : runs) {
            if (listName != run.plan.kind + "List") continue;
            auto& plan = (info.*list).emplace_back();
            auto begun = std::ranges::find(old, run.header.UUID, [](const auto& one) { return one.BaseInfo.UUID; });
            if (begun == old.end()) {
                fill(plan, run);
            } else {
                // A run that the player has already begun keeps its progress. The emptied plan
                // must leave old, or the loop below would keep or settle it a second time.
                plan = std::move(*begun);
                old.erase(begun);
            }
            // Set for plans already begun as well, so a changed title or end in the calendar
            // reaches them.
            plan.BaseInfo = run.header;
        }
        for (auto& plan : old) {
            // These plans have no run today. One whose own time is not over stays, behind those of
            // the calendar; the others are settled and dropped.
            if (plan.BaseInfo.runsAt(world().now())) (info.*list).push_back(std::move(plan));
            else settle(role, plan);
        }
    });
    for (const ScratchCard& plan : info.ScratchCardList) keepProps(role, plan.PropsId, plan.BaseInfo.EndTm);
    // Tokens that the player already holds count as collected, as his window shows.
    for (PropsExchange& plan : info.PropsExchangeList)
        countTokens(plan, Holdings(role).count(EResourceType::Item, plan.PropsId));
}

}  // namespace

// The day that is over is closed before the calendar is followed. The other way round, a
// DailyActive plan that ended last night would be gone before its pack was mailed, and one that
// starts today would be paid for yesterday's activity.
EACH_DAY(operate) {
    auto& info = role.record<OperateInfo>();
    // These three kinds count within a day, so their sums start from 0 and their targets open
    // again. RechargeDaily is not among them, since it counts days over the whole run.
    for (auto* daily : {&info.RechargeDailySingleList, &info.RechargeDailySumList, &info.ConsumDailySumList}) {
        for (TargetPlan& plan : *daily) {
            plan.Count = 0;
            reopenTargets(role, plan);
        }
    }
    int activity = role.read<DailyTaskInfo>().TaskTarget.Active;  // of the day that is over
    // The exchange sets the state back for the new day and returns the old one. A pack is mailed
    // if it was not claimed although the activity sufficed; a claimed one just becomes available
    // again.
    for (DailyActivePlan& plan : info.DailyActiveList)
        if (std::exchange(plan.State, EPackState::Unclaimed) == EPackState::Unclaimed &&
            activity >= DailyActivePlan::kPointsNeeded)
            mailUnclaimed(role, plan.BaseInfo.Title, plan.AwardList);
    followCalendar(role);
}

// A calendar that was edited counts from the next login on.
BEFORE_SNAPSHOT(operate) { followCalendar(role); }

SERVE(GS_Operate_Data_Req) { return Reply().add(caller.player().read<OperateInfo>()); }

}  // namespace kx
