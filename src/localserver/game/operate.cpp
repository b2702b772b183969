/*
 * Answers two requests about a player's plans: one returns the whole OperateInfo, the other sells
 * goods of a limited-time shop. A purchase first checks that the shop still runs, that the good
 * can be bought and that its limit allows the count. Then it takes the diamonds, gives the award,
 * raises the good's count and returns the updated list of shops.
 */
#include "gamecore/player/operate.h"
#include "localserver/serve.h"
#include "localserver/world/holdings.h"
#include "network/msg_operate.h"

namespace kx {

SERVE(GS_Operate_Data_Req) { return Reply().add(caller.player().read<OperateInfo>()); }

SERVE(GS_Operate_LimitTimeShop_Req) {
    auto& shops = caller.player().record<OperateInfo>().LimitTimeShopList;
    auto shop = std::ranges::find(shops, request.UUID, [](auto& shop) { return shop.BaseInfo.UUID; });
    if (shop == shops.end() || world().now() >= shop->BaseInfo.EndTm) throw Refused{EErrorCode::ActivityExpired};
    auto good = std::ranges::find(shop->ItemList, request.Index, &LimitTimeGood::Index);
    if (good == shop->ItemList.end() || good->SalePrice <= 0 || request.Count < 1)
        throw Refused{EErrorCode::NotPossible};
    // A LimitNum of 0 means no limit. With a limit of 5 and 3 already bought, a request for 3 more
    // is refused, since 3 > 5 - 3.
    if (good->LimitNum && request.Count > good->LimitNum - good->Count) throw Refused{EErrorCode::CollectLimit};

    Holdings holdings(caller.player());
    holdings.pay(
        {EResourceType::Money, static_cast<int>(EMoneyType::Diamond), std::int64_t(good->SalePrice) * request.Count});
    Award award = good->AwardDetail;
    award.Count *= request.Count;
    holdings.give(award);
    good->Count += request.Count;
    return holdings.tell(Reply().add("LimitTimeShopList", shops));
}

}  // namespace kx
