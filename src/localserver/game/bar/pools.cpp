// The normal, friend and country pools.
#include "gamecore/player/bar.h"
#include "localserver/game/bar/draw.h"
#include "localserver/game/drawn.h"
#include "localserver/serve.h"
#include "localserver/world/holdings.h"
#include "localserver/world/hooks.h"
#include "localserver/world/world.h"
#include "network/msg_bar.h"

namespace kx {
namespace {

constexpr int kTutorialHero = 2010;  // the result of the first normal draw, on which the tutorial relies
// Every tenth draw of a pool brings a hero of at least this rarity.
constexpr int kPromisedRarity = static_cast<int>(ERarityType::A);
constexpr int kDrawsForCountry = 10;  // the number of normal draws that opens the country pool
constexpr int kSwitchPrice = 100;
constexpr int kTarget = 100;  // a multiple of ten, so that a claim does not shift the guaranteed tenth draw
constexpr int kFragmentBox = 1000404, kHeroChoiceBox = 2000401;

// The player's draws over all time; a pool's own count falls with each claim.
struct BarHistory {
    static constexpr bool kServerOnly = true;
    int NormalDraws = 0;
};
RECORD(BarHistory, NormalDraws)

BarPool newPool(const Award& award) { return {.TargetAward = BarTarget{.Target = kTarget, .AwardList = {award}}}; }

// The next country follows when the day turns.
void setCountry(BarPool& pool, ECountryType country) {
    pool.Country = country;
    pool.NextCountry = country == ECountryType::Qun ? ECountryType::Wei : ECountryType{static_cast<int>(country) + 1};
    pool.NextTm = World::startOfDay(world().day() + 1);
    pool.ChangeDiamon = kSwitchPrice;
}

BarPool& poolOf(Role& role, EBarType type) {
    auto& pool = role.record<BarInfo>().*existing(barPoolRules(type), EErrorCode::InvalidParameter).record;
    require(pool && pool->TargetAward);
    return *pool;
}

Award drawOne(Role& role, EBarType type, BarPool& pool) {
    bool promised = ++pool.TargetAward->Count % kTenDraw == 0;
    if (type == EBarType::Normal && ++role.record<BarHistory>().NormalDraws == 1)
        return {EResourceType::Hero, kTutorialHero, 1};
    int rarity = rollRarity(static_cast<EBarTab>(type), promised ? kPromisedRarity : kNoHero);
    return pickFrom(barPoolRules(type)->table, rarity, role, pool.Country);
}

}  // namespace

ON_NEW_ROLE(bar) {
    auto& info = role.record<BarInfo>();
    info.Normal = newPool(money(EMoneyType::BarGeneral, kTenDraw));
    info.Normal->DailyFree = ECommonState::YES;
    info.Friend = newPool({EResourceType::Item, kFragmentBox, 5});
}

EACH_DAY(bar) {
    auto& info = role.record<BarInfo>();
    if (info.Normal) info.Normal->DailyFree = ECommonState::YES;
    if (info.Country) setCountry(*info.Country, info.Country->NextCountry);
}

SERVE(GS_Bar_Draw_Req) {
    Role& role = caller.player();
    BarPool& pool = poolOf(role, request.BarType);
    const BarPoolRules& rules = *barPoolRules(request.BarType);
    require(request.Count == 1 || request.Count == kTenDraw, EErrorCode::InvalidParameter);

    Holdings holdings(role);
    if (request.Count == 1 && pool.DailyFree == ECommonState::YES) pool.DailyFree = ECommonState::END;
    else holdings.pay(money(rules.token, rules.price * request.Count));
    std::vector<Award> cards;
    for (int i = 0; i < request.Count; ++i) cards.push_back(drawOne(role, request.BarType, pool));
    holdings.give(cards);
    reportDraws(role, cards, request.BarType);

    auto& info = role.record<BarInfo>();
    if (!info.Country && role.read<BarHistory>().NormalDraws >= kDrawsForCountry) {
        info.Country = newPool({EResourceType::Item, kHeroChoiceBox, 1});
        setCountry(*info.Country, ECountryType::Wei);
    }
    return drawReply(holdings, Reply().add(info), cards);
}

SERVE(GS_Bar_TargetAward_Req) {
    Role& role = caller.player();
    BarTarget& target = *poolOf(role, request.BarType).TargetAward;
    require(target.reached(), EErrorCode::AwardConditionNotMet);
    target.Count -= target.Target;
    Holdings holdings(role);
    holdings.give(target.AwardList);
    return holdings.addTo(Reply().add(role.read<BarInfo>()));
}

SERVE(GS_Bar_SetCountry_Req) {
    Role& role = caller.player();
    BarPool& pool = poolOf(role, EBarType::Country);
    require(request.Country >= ECountryType::Wei && request.Country <= ECountryType::Qun, EErrorCode::InvalidParameter);
    require(request.Country != pool.Country);
    Holdings holdings(role);
    holdings.pay(money(EMoneyType::Diamond, pool.ChangeDiamon));
    setCountry(pool, request.Country);
    return holdings.addTo(Reply().add(role.read<BarInfo>()));
}

}  // namespace kx
