/*
 * Fetches a shop's data, buys the entry at a ShopIndex or refreshes the shop; the ShopType in each
 * request selects the shop.
 */
#pragma once
#include "gamecore/enums.h"
#include "network/request.h"

namespace kx {

struct GS_Shop_Data_Req {
    EShopType ShopType{};
};
REQUEST(GS_Shop_Data_Req, ShopType)

struct GS_Shop_Buy_Req {
    EShopType ShopType{};
    int ShopIndex = 0;
};
REQUEST(GS_Shop_Buy_Req, ShopType, ShopIndex)

struct GS_Shop_Reflush_Req {
    EShopType ShopType{};
};
REQUEST(GS_Shop_Reflush_Req, ShopType)

}  // namespace kx
