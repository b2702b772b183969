// The standing offers: diamond packs, the first recharge, the hero pack, the month cards and the daily packs.
#include "gamecore/player/gift.h"
#include "localserver/game/pay.h"
#include "localserver/game/unclaimed.h"
#include "localserver/serve.h"
#include "network/msg_gift.h"

namespace kx {
namespace {

using enum ECommonState;

// Sells and pays out the standing offers, whose state is held in the role's VipShopInfo.
// ON_NEW_ROLE fills it, and baseOf relies on that. Each GoodsSeller pairs a test of whether goods
// are on offer with their delivery. Diamonds and the hero pack pay on delivery, while cards and
// daily packs only become claimable and are paid by a later request. The daily steps reopen what
// may be claimed again and mail missed card awards.
VipShopInfo& offersOf(Role& role) { return role.record<VipShopInfo>(); }
VipShopBase& baseOf(Role& role) { return offersOf(role).VipShopBaseInfo.value(); }

// The reply carries the offers along with the awards, so callers mark the award as taken before
// they call this.
Reply grant(Role& role, const std::vector<Award>& awards) {
    Holdings holdings(role);
    holdings.give(awards);
    return holdings.addTo(Reply().add(offersOf(role)));
}

// The state moves from NO to YES to END. Only YES pays; END answers that the award was collected,
// and NO that its condition is not met.
Reply claim(Role& role, ECommonState& state, const std::vector<Award>& awards) {
    require(state == YES, state == END ? EErrorCode::CollectAward : EErrorCode::AwardConditionNotMet);
    state = END;
    return grant(role, awards);
}

// END is left alone, so buying a card again reopens neither its first award nor a daily award
// already taken today.
void makeClaimable(ECommonState& state) {
    if (state == NO) state = YES;
}

}  // namespace

ON_NEW_ROLE(gift) {
    VipShopInfo& offers = offersOf(role);
    offers.VipShopBaseInfo.emplace().FirstRecharge.Total =
        static_cast<int>(kVipBaseTable->firstRecharge.dayAwardList.size());
    for (const VipGoods& goods : kxVipShopTable) {
        if (goods.is(ERechargeGoodsType::VipCard)) offers.VipCard.push_back({goods.goodsId, goods.price});
        if (goods.is(ERechargeGoodsType::Common))
            offers.CommonShop.push_back({goods.goodsId, goods.price, 0, goods.diamond, goods.diamond});
        if (goods.is(EFuncGoodsType::Novice)) offers.NoviceShop.push_back({goods.goodsId});
    }
    for (int id : kVipBaseTable->dailyGoods.activeGoods)
        offers.DailyShop.push_back({id, kxVipShopTable.getGoodsPrice(id)});
}

// ---- Diamonds, the first recharge and the hero pack ----

static const GoodsSeller kDiamonds(
    "diamonds", {.offers = [](const Role&, const VipGoods& goods) { return goods.is(ERechargeGoodsType::Common); },
                 .deliver =
                     [](Role& role, Holdings& holdings, const VipGoods& goods) {
                         DiamondPack* pack = findGoods(offersOf(role).CommonShop, goods.goodsId);
                         // The count is read before it is raised, so GiveDiamond is paid here for
                         // the first purchase of each pack. Later purchases only add to the count.
                         if (pack && pack->BoughtCount++ == 0)
                             holdings.give(money(EMoneyType::Diamond, pack->GiveDiamond));
                     }});

ON_DEED(firstRecharge) {
    if (deed == Deed::Recharge) baseOf(role).FirstRecharge.State = 1;
}

EACH_DAY(firstRecharge) {
    FirstRechargeState& first = baseOf(role).FirstRecharge;
    // After the last award TodayState stays at 1, which keeps the claim from reading past the end
    // of the list. With a Total of 3, the third claim leaves Count at 3 and the day no longer
    // reopens it. Count moves only on a claim, so a missed day loses no award.
    if (first.Count < first.Total) first.TodayState = 0;
}

SERVE(GS_VipShop_FirstRecharge_Req) {
    FirstRechargeState& first = baseOf(caller.player()).FirstRecharge;
    require(first.State == 1, EErrorCode::AwardConditionNotMet);
    require(first.TodayState == 0, EErrorCode::CollectAward);
    first.TodayState = 1;
    return grant(caller.player(),
                 kVipBaseTable->firstRecharge.dayAwardList.at(static_cast<std::size_t>(first.Count++)));
}

static bool offersHeroPack(const Role& role, const VipGoods& goods) {
    const NovicePack* pack = findGoods(role.read<VipShopInfo>().NoviceShop, goods.goodsId);
    return pack && pack->BoughtCount == 0;
}

// The goods must be in NoviceShop, which is what offersHeroPack checks. Raising the count closes
// the offer for good, as no daily step resets it.
static void deliverHeroPack(Role& role, Holdings& holdings, const VipGoods& goods) {
    ++findGoods(offersOf(role).NoviceShop, goods.goodsId)->BoughtCount;
    holdings.give(goods.awardList);
    role.did(Deed::GiftBuy);
}

static const GoodsSeller kHeroPack("heroPack", {offersHeroPack, deliverHeroPack});

// ---- Month cards ----

static const VipBase::Card& termsOf(const MonthCard& card) {
    const auto& [month, quarter] = kVipBaseTable->vipCard;
    return card.GoodsId == month.goodsId ? month : quarter;
}

static bool isActive(const MonthCard& card) { return card.ExpireTm > world().now(); }

static bool offersCard(const Role& role, const VipGoods& goods) {
    return findGoods(role.read<VipShopInfo>().VipCard, goods.goodsId) != nullptr;
}

// The day of the purchase is the card's first. Buying an active card adds its days to the end.
static void deliverCard(Role& role, Holdings&, const VipGoods& goods) {
    auto& cards = offersOf(role).VipCard;
    MonthCard& card = *findGoods(cards, goods.goodsId);
    ++card.BoughtCount;
    // A 30-day card bought on day 100 expires at the start of day 130, so day 129 is its last.
    // Bought again on day 110, it runs to day 160. A card that has lapsed starts from today,
    // because the later of the two times is taken.
    card.ExpireTm = std::max(card.ExpireTm, World::startOfDay(world().day())) + termsOf(card).cardDays * kDay;
    makeClaimable(card.FirstAward);
    makeClaimable(card.DailyAward);
    // The first award for two cards asks that each card was bought at some time, active or not.
    // The daily one asks that they are all active now.
    if (!std::ranges::count(cards, 0, &MonthCard::BoughtCount)) makeClaimable(baseOf(role).FirstTwoCard);
    if (std::ranges::all_of(cards, isActive)) makeClaimable(baseOf(role).DailyTwoCard);
}

static const GoodsSeller kCards("cards", {offersCard, deliverCard});

// A card pays for each of its days. What was not claimed comes by mail.
EACH_DAY(cards) {
    auto& cards = offersOf(role).VipCard;
    // The awards are taken by value, so multiplying their counts leaves the table as it is.
    auto renew = [&](ECommonState& state, double expires, const std::string& name, std::vector<Award> awards) {
        int today = world().day(), lastSeen = today - days, over = World::dayOf(expires);
        // Counts the last seen day if its award was still open, plus the covered days between it
        // and today. Last seen on day 107 and back on day 110 with an open award, a card valid to
        // day 130 owes 1 + 2 = 3 days. If it expired on day 109, it owes 1 + 1 = 2. Today is left
        // out, since it becomes claimable in the next step.
        int unclaimed = (state == YES) + std::max(std::min(over, today) - lastSeen - 1, 0);
        state = over > today ? YES : NO;
        for (Award& award : awards) award.Count *= unclaimed;
        if (unclaimed) mailUnclaimed(role, name, awards);
    };
    for (MonthCard& card : cards)
        renew(card.DailyAward, card.ExpireTm, kxVipShopTable.getRecord(card.GoodsId)->goodsName,
              termsOf(card).dailyAward);
    // The double card lasts as long as both cards do, so the earlier expiry is its end.
    renew(baseOf(role).DailyTwoCard, std::ranges::min(cards, {}, &MonthCard::ExpireTm).ExpireTm, "双月卡",
          kVipBaseTable->twoCard.dailyAward);
}

SERVE(GS_VipShop_CardFirstAward_Req) {
    MonthCard& card = existing(findGoods(offersOf(caller.player()).VipCard, request.GoodsId));
    return claim(caller.player(), card.FirstAward, termsOf(card).firstAward);
}

SERVE(GS_VipShop_CardDailyAward_Req) {
    MonthCard& card = existing(findGoods(offersOf(caller.player()).VipCard, request.GoodsId));
    return claim(caller.player(), card.DailyAward, termsOf(card).dailyAward);
}

SERVE(GS_VipShop_TwoCardFirstAward_Req) {
    return claim(caller.player(), baseOf(caller.player()).FirstTwoCard, kVipBaseTable->twoCard.firstAward);
}

SERVE(GS_VipShop_TwoCardDailyAward_Req) {
    return claim(caller.player(), baseOf(caller.player()).DailyTwoCard, kVipBaseTable->twoCard.dailyAward);
}

// ---- Daily packs: bought singly or all at a discount, then claimed ----

static bool isDailyBundle(const VipGoods& goods) { return goods.goodsId == kVipBaseTable->dailyGoods.funcGoodsId; }

// The bundle is on offer only while no pack is marked as bought. One single purchase closes it,
// and so does a paid pack left unclaimed from an earlier day; the other packs can still be bought
// singly.
static bool offersDailyPack(const Role& role, const VipGoods& goods) {
    const auto& packs = role.read<VipShopInfo>().DailyShop;
    if (isDailyBundle(goods)) return std::ranges::none_of(packs, &DailyPack::BoughtCount);
    const DailyPack* pack = findGoods(packs, goods.goodsId);
    return pack && pack->BoughtCount == 0;
}

// Delivery only marks packs as paid; claimDailyPacks gives their contents. The bundle marks each
// pack and reports a GiftBuy for each.
static void deliverDailyPack(Role& role, Holdings&, const VipGoods& goods) {
    for (DailyPack& pack : offersOf(role).DailyShop)
        if (isDailyBundle(goods) || pack.GoodsId == goods.goodsId) {
            pack.BoughtCount = 1;
            role.did(Deed::GiftBuy);
        }
}

static void explainDailyPack(const Role&, const VipGoods& goods) {
    constexpr EErrorCode kPackBought{34701};
    require(!isDailyBundle(goods), kPackBought);
}

static const GoodsSeller kDailyPacks("dailyPacks", {offersDailyPack, deliverDailyPack, explainDailyPack});

// A pack that is paid for stays until it is claimed.
EACH_DAY(dailyPacks) {
    baseOf(role).DailyFreeAward = 0;
    for (DailyPack& pack : offersOf(role).DailyShop)
        if (!pack.claimable()) pack.BoughtCount = pack.GainCount = 0;
}

// Without an id it takes every claimable pack. If nothing was gathered, because the pack is
// unknown, unpaid or already claimed, the request fails.
static Reply claimDailyPacks(Role& role, std::optional<int> only) {
    std::vector<Award> awards;
    for (DailyPack& pack : offersOf(role).DailyShop) {
        if (!pack.claimable() || (only && pack.GoodsId != *only)) continue;
        pack.GainCount = 1;
        std::ranges::copy(kxVipShopTable.getGoodsAwardList(pack.GoodsId), std::back_inserter(awards));
    }
    require(!awards.empty(), EErrorCode::AwardConditionNotMet);
    return grant(role, awards);
}

SERVE(GS_VipShop_DailyGoodsAward_Req) { return claimDailyPacks(caller.player(), request.GoodsId); }
SERVE(GS_VipShop_DailyGoodsAwardAll_Req) { return claimDailyPacks(caller.player(), {}); }

SERVE(GS_VipShop_DailyFreeAward_Req) {
    // The exchange tests and marks the award in one step; on a repeated request the value is
    // already 1 and stays so.
    require(std::exchange(baseOf(caller.player()).DailyFreeAward, 1) == 0, EErrorCode::CollectAward);
    return grant(caller.player(), kVipBaseTable->dailyGoods.freeAward);
}

}  // namespace kx
