#pragma once
#include "gamecore/tables/vip.h"
#include "localserver/world/holdings.h"

namespace kx {

// A feature sells rows of the paid goods table from its own file:
//
//     const GoodsSeller kSeason("season", {
//         .offers = [](const Role& role, const VipGoods& goods) { return goods.goodsId == kTier && !hasTier(role); },
//         .deliver = [](Role& role, Holdings&, const VipGoods&) { role.record<OverlordInfo>().BaseInfo.Active = 1; }});
//
// The payment itself gives the row's diamonds and VIP experience and reports Deed::Recharge. Its answer contains the
// changed holdings and VipShopInfo; for any other record that `deliver` changes, call `role.sync`.
struct SellerRule {
    // Whether the player can buy these goods from this feature now. Asked for the order and again before the delivery.
    bool (*offers)(const Role&, const VipGoods&);
    void (*deliver)(Role&, Holdings&, const VipGoods&);  // once for each paid order
    // Refuses the feature's own goods with a better reason than that they are not on sale.
    void (*explain)(const Role&, const VipGoods&) = nullptr;
};
class GoodsSeller {
public:
    GoodsSeller(std::string_view feature, SellerRule, std::source_location = std::source_location::current());
};

// Called when a payment channel reports an order as paid. Returns false for an unknown order or a wrong secret. A
// repeated report changes nothing.
bool confirmPayment(const std::string& orderId, const std::string& verify);

}  // namespace kx
