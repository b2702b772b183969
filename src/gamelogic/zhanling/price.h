#pragma once
#include "gamecore/player/activity_info.h"
#include "gamecore/tables/vip.h"
#include "gamelogic/pay/pay.h"

namespace kx {

// The price of the premium pass, or only the currency sign if the goods table has no row for it.
inline std::string priceText(const ZhanlingInfo& pass) {
    const VipGoods* goods = kxVipShopTable.getRecord(pass.GoodsId);
    return goods ? priceText(goods->price) : "￥";
}

}  // namespace kx
