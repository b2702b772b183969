// The limited-time hero: another one each week.
#include "gamecore/player/operate.h"
#include "localserver/game/bar/draw.h"
#include "localserver/serve.h"
#include "localserver/world/holdings.h"
#include "localserver/world/hooks.h"
#include "localserver/world/world.h"
#include "network/msg_operate.h"

namespace kx {
namespace {

constexpr int kOnceCost = 1, kOnceScore = 10;
constexpr int kFeaturedFragments = 2;  // what a draw without a hero brings

LimitTimeHero planOfThisWeek() {
    using enum EResourceType;
    std::vector<int> heroes = kxBarPoolNormalTable.getIdListByRarity(ERarityType::S);
    require(!heroes.empty(), EErrorCode::ConfigAbnormal);
    int hero = heroes[static_cast<std::size_t>(world().week()) % heroes.size()];
    int monday = world().day() - world().weekday() + 1;
    return {{.UUID = str("timeHero", world().week()),
             .StartTm = World::startOfDay(monday),
             .EndTm = World::startOfDay(monday + 7)},
            {.HeroTid = hero, .OnceCost = kOnceCost, .OnceScore = kOnceScore},
            {{1, 300, 1, 0, {{Hero, hero, 1}}},
             {2, 100, 3, 0, {{HeroFrag, hero, 10}, money(EMoneyType::HeroSoul, 200)}},
             {3, 50, 3, 0, {money(EMoneyType::BarSoldier, 2), money(EMoneyType::HeroExp, 5000)}},
             {4, 20, 0, 0, {money(EMoneyType::Gold, 20000)}}}};
}

void startPlan(Role& role) { role.record<OperateInfo>().LimitTimeHeroList = {planOfThisWeek()}; }

LimitTimeHero& runningPlan(Role& role, const std::string& uuid) {
    auto& plans = role.record<OperateInfo>().LimitTimeHeroList;
    auto plan = std::ranges::find(plans, uuid, [](const LimitTimeHero& one) { return one.BaseInfo.UUID; });
    require(plan != plans.end(), EErrorCode::ActivityExpired);
    const OperatePlan& time = plan->BaseInfo;
    bool always = time.StartTm == 0 && time.EndTm == 0;
    require(always || (world().now() >= time.StartTm && world().now() <= time.EndTm), EErrorCode::ActivityExpired);
    return *plan;
}

Reply tellPlans(Role& role, Holdings& holdings) {
    return holdings.tell(Reply().add("LimitTimeHeroList", role.read<OperateInfo>().LimitTimeHeroList));
}

}  // namespace

ON_NEW_ROLE(timeHero) { startPlan(role); }
EACH_WEEK(timeHero) { startPlan(role); }

SERVE(GS_Operate_LimitTimeHeroDraw_Req) {
    Role& role = caller.player();
    TimeHeroData& plan = runningPlan(role, request.UUID).BaseData;
    require(request.Count == 1, EErrorCode::InvalidParameter);
    Holdings holdings(role);
    if (plan.NextFreeTm <= world().now()) plan.NextFreeTm = world().now() + World::kDay;
    else holdings.pay(money(EMoneyType::LimitTimeHero, plan.OnceCost));
    plan.LeftScore += plan.OnceScore;
    plan.TotalScore += plan.OnceScore;

    int rarity = rollRarity(EBarTab::Time);
    Award card{EResourceType::Hero, plan.HeroTid, 1};
    if (rarity == kNoHero) card = {EResourceType::HeroFrag, plan.HeroTid, kFeaturedFragments};
    else if (rarity < static_cast<int>(ERarityType::S)) card = pickFrom(kxBarPoolNormalTable, rarity, role);
    holdings.give(card);
    reportDraws(role, {card}, EBarType{});
    return tellPlans(role, holdings);
}

SERVE(GS_Operate_LimitTimeHeroScore_Req) {
    Role& role = caller.player();
    LimitTimeHero& plan = runningPlan(role, request.UUID);
    auto entry = std::ranges::find(plan.ScoreList, request.Index, &TimeHeroScore::Index);
    require(entry != plan.ScoreList.end(), EErrorCode::InvalidParameter);
    require(!entry->usedUp(), EErrorCode::CollectLimit);
    require(entry->Score <= plan.BaseData.LeftScore, EErrorCode::AwardConditionNotMet);
    plan.BaseData.LeftScore -= entry->Score;
    ++entry->Count;
    Holdings holdings(role);
    holdings.give(entry->AwardList);
    return tellPlans(role, holdings);
}

}  // namespace kx
