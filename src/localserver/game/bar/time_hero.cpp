// The draws and score awards of the limited-time heroes, whom the calendar of events names.
#include "localserver/game/bar/draw.h"
#include "localserver/game/operate/plans.h"
#include "localserver/serve.h"
#include "localserver/world/holdings.h"
#include "localserver/world/hooks.h"
#include "localserver/world/world.h"
#include "network/msg_operate.h"

namespace kx {
namespace {

constexpr int kFeaturedFragments = 20;  // what a draw without a hero brings: a quarter of a hero

// Both handlers pass this member to the shared plan functions, which thereby work on the list of
// limited-time heroes.
constexpr auto kPlans = &OperateInfo::LimitTimeHeroList;

}  // namespace

SERVE(GS_Operate_LimitTimeHeroDraw_Req) {
    Role& role = caller.player();
    TimeHeroData& plan = runningPlan(role, kPlans, request.UUID).BaseData;
    require(request.Count == 1, EErrorCode::InvalidParameter);
    Holdings holdings(role);
    // The next free draw comes a full day after this one was used, not when the day turns.
    if (plan.NextFreeTm <= world().now()) plan.NextFreeTm = world().now() + kDay;
    else holdings.pay(money(EMoneyType::LimitTimeHero, plan.OnceCost));
    // Both scores grow with a draw, free or paid, but only LeftScore is spent on awards below.
    plan.LeftScore += plan.OnceScore;
    plan.TotalScore += plan.OnceScore;

    int rarity = rollRarity(EBarTab::Time);
    Award card{EResourceType::Hero, plan.HeroTid, 1};
    // The missing hero is tested first, since kNoHero would also count as a rarity below S. A roll
    // of S keeps the featured hero, and a lower rarity takes a hero from the normal pool.
    if (rarity == kNoHero) card = {EResourceType::HeroFrag, plan.HeroTid, kFeaturedFragments};
    else if (rarity < static_cast<int>(ERarityType::S)) card = pickFrom(kxBarPoolNormalTable, rarity, role);
    holdings.give(card);
    reportDraws(role, {card}, EBarType{});
    return holdings.addTo(plansOf(role, kPlans));
}

SERVE(GS_Operate_LimitTimeHeroScore_Req) {
    Role& role = caller.player();
    LimitTimeHero& plan = runningPlan(role, kPlans, request.UUID);
    auto entry = std::ranges::find(plan.ScoreList, request.Index, &TimeHeroScore::Index);
    require(entry != plan.ScoreList.end(), EErrorCode::InvalidParameter);
    require(!isUsedUp(*entry), EErrorCode::ExchangeLimit);
    require(entry->Score <= plan.BaseData.LeftScore, EErrorCode::ShortOfScore);
    // With 250 points, an entry of 200 leaves 50, so a second claim of it fails for want of score
    // even if its count allows more.
    plan.BaseData.LeftScore -= entry->Score;
    ++entry->Count;
    Holdings holdings(role);
    holdings.give(entry->AwardList);
    return holdings.addTo(plansOf(role, kPlans));
}

}  // namespace kx
