// The activity record as a whole, and its small parts: online gifts, meals, chapter-clear awards and the rebate.
#include "gamecore/tables/activity.h"
#include "localserver/game/activity/rules.h"
#include "localserver/game/story.h"
#include "localserver/world/deeds.h"
#include "network/msg_activity.h"
#include "platform/sys/data_file.h"

#include <cmath>

namespace kx {

RECORD(ActivityRules::OnlineStep, Minutes, AwardList)
RECORD(ActivityRules::Meal, From, To, Tili, Cost)
RECORD(ActivityRules::Wheel, RunMax, RefreshMax, SlotWeights)
RECORD(ActivityRules::LuckyDraw, Diamond, NeedVip, MinIncome, MaxIncome)
RECORD(ActivityRules::RebateTerms, Days, PerYuan, Login)
RECORD(ActivityRules::Buyers, AtFirst, Daily)
RECORD(ActivityRules, Online, Meals, Turntable, LuckyDraws, Rebate, PassBuyers)

namespace {

// Progress that the client is not sent. OnlineGifts is also the index of the next step in the
// rules.
struct ActivityProgress {
    static constexpr bool kServerOnly = true;
    std::size_t OnlineGifts = 0;  // taken
    int LoginDays = 0;
};
RECORD(ActivityProgress, OnlineGifts, LoginDays)

void offerOnlineGift(Role& role) {
    const auto& steps = activityRules().Online;
    std::size_t next = role.read<ActivityProgress>().OnlineGifts;
    auto& gift = role.record<ActivityInfo>().OnlineAward;
    // Once the steps are used up the gift stays null, and the claim handler refuses a null gift.
    gift = nullptr;
    // The wait starts at this call: a step of 5 minutes offered at second 1000.7 is ready at 1300.
    if (next < steps.size())
        gift = std::make_shared<const OnlineGift>(std::floor(world().now()) + steps[next].Minutes * 60,
                                                  steps[next].AwardList);
}

// Shared by meals eaten in time, which cost nothing, and missed meals, which cost diamonds. The
// exchange tests and sets the mark in one step, so a second try finds 1 and is refused.
Reply eat(Role& role, TiliMeal& meal, int diamonds) {
    require(!std::exchange(meal.State, 1), EErrorCode::CollectAward);
    Holdings holdings(role);
    holdings.buy({money(EMoneyType::Diamond, diamonds)}, {money(EMoneyType::Tili, meal.Tili)});
    return holdings.addTo(Reply().add("DailyTili", role.read<ActivityInfo>().DailyTili));
}

// With Days at 7, a role whose first day is 10 counts from day 10 to day 16.
bool countsForRebate(const Role& role) { return world().day() - role.firstDay() < activityRules().Rebate.Days; }

}  // namespace

// The file is read at the first call and kept until the program ends, so pointers and references
// into the rules stay valid. A changed file takes effect after a restart.
const ActivityRules& activityRules() {
    static const ActivityRules rules = [] {
        ActivityRules read;
        readJson(readJsonFile("localserver/activity.json").root(), read);
        return read;
    }();
    return rules;
}

// The claimed key is tested first, so a repeated claim gets CollectAward even when the condition
// no longer holds. The list changes only after both tests.
void claimOnce(std::vector<int>& claimed, int key, bool earned) {
    require(!std::ranges::count(claimed, key), EErrorCode::CollectAward);
    require(earned, EErrorCode::AwardConditionNotMet);
    claimed.push_back(key);
}

SERVE(GS_Activity_Data_Req) {
    // The passes are brought up to date first, because the reply carries the whole activity
    // record.
    updatePasses(caller.player());
    return Reply().add(caller.player().read<ActivityInfo>());
}

// ---- The gifts for time spent online ----

ON_NEW_ROLE(onlineGift) { offerOnlineGift(role); }

SERVE(GS_Activity_Online_Req) {
    Role& role = caller.player();
    const auto& gift = role.read<ActivityInfo>().OnlineAward;
    require(gift && gift->NextTm <= world().now(), EErrorCode::AwardConditionNotMet);
    Holdings holdings(role);
    // The award must be given before offerOnlineGift, which replaces the gift that holds it.
    holdings.give(gift->AwardList);
    ++role.record<ActivityProgress>().OnlineGifts;
    offerOnlineGift(role);
    // After the last step the reply has no OnlineAward.
    return holdings.addTo(gift ? Reply().add("OnlineAward", *gift) : Reply());
}

// ---- Meals ----

EACH_DAY(meals) {
    constexpr int kFirstHour = 5;
    // The rules give hours of the clock, but the server's day starts at five: hour 12 lies seven
    // hours after the start of the day. Hours after midnight are written above 24, so 26 is two in
    // the morning.
    auto at = [](int hour) { return World::startOfDay(world().day()) + (hour - kFirstHour) * kHour; };
    auto& meals = role.record<ActivityInfo>().DailyTili.TiliList;
    // Yesterday's meals go, and their eaten marks with them.
    meals.clear();
    for (const auto& meal : activityRules().Meals)
        meals.push_back({.Tili = meal.Tili, .StartTm = at(meal.From), .EndTm = at(meal.To), .Cost = meal.Cost});
}

SERVE(GS_Activity_Tili_Req) {
    // Both ends of the window count. The first meal whose window is open decides: if it is already
    // eaten, the request is refused and no later meal is tried.
    for (TiliMeal& meal : caller.player().record<ActivityInfo>().DailyTili.TiliList)
        if (meal.StartTm <= world().now() && world().now() <= meal.EndTm) return eat(caller.player(), meal, 0);
    throw Refused{EErrorCode::AwardConditionNotMet};
}

SERVE(GS_Activity_TiliRepair_Req) {
    auto& meals = caller.player().record<ActivityInfo>().DailyTili.TiliList;
    // The client counts meals from 1.
    require(request.Index >= 1 && request.Index <= std::ssize(meals), EErrorCode::InvalidParameter);
    TiliMeal& meal = meals[static_cast<std::size_t>(request.Index - 1)];
    // A meal can be bought back only after its window has closed; while it is open, the free
    // request serves it.
    require(meal.EndTm < world().now(), EErrorCode::AwardConditionNotMet);
    return eat(caller.player(), meal, meal.Cost);
}

// ---- Chapter-clear awards ----

SERVE(GS_Activity_ForceAward_Req) {
    Role& role = caller.player();
    auto row = std::ranges::find(kxForceAwardTable, request.ForceId, &ForceAward::fid);
    require(row != kxForceAwardTable.end());
    ForceAwardInfo& claimed = role.record<ActivityInfo>().ForceAward;
    // The claim is recorded before the award is given, and the reply then shows the updated list.
    claimOnce(claimed.RecordList, row->fid, isPassed(role.read<ForceInfo>(), row->fid));
    Holdings holdings(role);
    holdings.give(row->awardList);
    return holdings.addTo(Reply().add("ForceAward", claimed));
}

// ---- The rebate ----

ON_DEED(rebate) {
    if (deed == Deed::Recharge && countsForRebate(role))
        role.record<ActivityInfo>().RebateAward.RechargeRebate.Amount += static_cast<int>(amount);
}

EACH_DAY(rebate) {
    const auto& terms = activityRules().Rebate;
    auto& [recharge, login] = role.record<ActivityInfo>().RebateAward;
    // Equality makes this happen once. On later days the count is higher, so an award that was
    // already taken is not offered again.
    if (++role.record<ActivityProgress>().LoginDays == terms.Days)
        login = {.AwardList = terms.Login, .State = ECommonState::YES};
    // The recharge part is settled at the first daily run after the counted days. The state keeps
    // the runs after that from adding the awards again.
    if (countsForRebate(role) || recharge.Amount == 0 || recharge.State != ECommonState::NO) return;
    recharge.State = ECommonState::YES;
    // An award of 10 per yuan and an Amount of 30 give 300.
    for (const Award& each : terms.PerYuan)
        recharge.AwardList.push_back({each.Type, each.Id, each.Count * recharge.Amount});
}

SERVE(GS_Activity_RebateAward_Req) {
    RebateAwardInfo& rebate = caller.player().record<ActivityInfo>().RebateAward;
    // One waiting part is enough. The two parts become ready on different days, and each is closed
    // on its own, so the same request can be used again for the other.
    require(rebate.RechargeRebate.waits() || rebate.Login7Rebate.waits(), EErrorCode::AwardConditionNotMet);
    Holdings holdings(caller.player());
    for (RebatePart* part : {&rebate.RechargeRebate, &rebate.Login7Rebate}) {
        if (!part->waits()) continue;
        holdings.give(part->AwardList);
        part->State = ECommonState::END;
    }
    return holdings.addTo(Reply().add("RebateAward", rebate));
}

}  // namespace kx
