#pragma once
#include "gamecore/player/activity_info.h"
#include "gamecore/tables/vip.h"
#include "gamelogic/pay/pay.h"

namespace kx {

// What the premium pass costs; only the sign for goods that the table does not know.
inline std::string priceText(const ZhanlingInfo& pass) {
    const VipGoods* goods = kxVipShopTable.getRecord(pass.GoodsId);
    return goods ? priceText(goods->price) : "￥";
}

}  // namespace kx
