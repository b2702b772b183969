// The plans that trade: goods for diamonds, and awards for tokens or words.
#include "localserver/game/operate/plans.h"
#include "localserver/game/shop.h"
#include "localserver/serve.h"
#include "network/msg_operate.h"

namespace kx {
namespace {

// Counts further purchases of an entry against its limit.
auto& take(auto& entries, int index, int count = 1, EErrorCode usedUp = EErrorCode::ExchangeLimit) {
    auto& entry = existing(entryAt(entries, index));
    // Bounds the sum before it is made, so that a huge count from a client cannot overflow Count.
    require(count >= 1 && count <= std::numeric_limits<int>::max() - entry.Count);
    entry.Count += count;
    // A LimitNum of 0 means no limit. The new total is compared: with a limit of 5 and 3 already
    // taken, 2 more pass and 3 more are refused.
    require(entry.LimitNum == 0 || entry.Count <= entry.LimitNum, usedUp);
    return entry;
}

}  // namespace

SERVE(GS_Operate_LimitTimeShop_Req) {
    Role& role = caller.player();
    LimitTimeShop& shop = runningPlan(role, &OperateInfo::LimitTimeShopList, request.UUID);
    const LimitTimeGood& good = take(shop.ItemList, request.Index, request.Count, kSoldOut);
    Holdings holdings(role);
    // The price is widened before it is multiplied, as the cost of many goods can exceed an int.
    holdings.buy({money(EMoneyType::Diamond, std::int64_t(good.SalePrice) * request.Count)},
                 {{good.AwardDetail.Type, good.AwardDetail.Id, good.AwardDetail.Count * request.Count}});
    return holdings.addTo(plansOf(role, &OperateInfo::LimitTimeShopList));
}

// Keeps the boxes of the token plans up to date when items arrive. Awards that are not items, and
// players without such a plan, leave at once.
ON_GIVE(operateTokens) {
    if (award.Type != EResourceType::Item || role.read<OperateInfo>().PropsExchangeList.empty()) return;
    // countTokens adds the tokens already spent to those held, so trading them in does not set the
    // boxes back. The client is notified when a box was newly reached.
    for (PropsExchange& plan : role.record<OperateInfo>().PropsExchangeList)
        if (plan.PropsId == award.Id && countTokens(plan, holdings.count(award.Type, award.Id)))
            role.sync(MSG_ID::GS_Operate_Data_Req);
}

SERVE(GS_Operate_PropsExchange_Req) {
    Role& role = caller.player();
    PropsExchange& plan = runningPlan(role, &OperateInfo::PropsExchangeList, request.UUID);
    const TokenOffer& offer = take(plan.ExchangeList, request.Index);
    Holdings holdings(role);
    // All offers of the plan are paid in the same token, PropsId, and differ in the number they
    // take.
    holdings.buy({{EResourceType::Item, plan.PropsId, offer.PropsNum}}, offer.AwardList);
    return holdings.addTo(plansOf(role, &OperateInfo::PropsExchangeList));
}

SERVE(GS_Operate_PropsExchangeTarget_Req) {
    return claimTarget(caller.player(), &OperateInfo::PropsExchangeList, request);
}

SERVE(GS_Operate_JiZi_Req) {
    Role& role = caller.player();
    const WordOffer& offer = take(runningPlan(role, &OperateInfo::JiZiList, request.UUID).ExchangeList, request.Index);
    Holdings holdings(role);
    // Pays one item per position, so a word that stands twice in the offer is paid twice. All
    // words are paid before the awards are given, so an award cannot serve as part of its own
    // price.
    for (int word : offer.Props) holdings.pay({EResourceType::Item, word, 1});
    holdings.give(offer.AwardList);
    return holdings.addTo(plansOf(role, &OperateInfo::JiZiList));
}

}  // namespace kx
