#pragma once
#include "network/request.h"

namespace kx {

struct PS_Pay_CreateOrder_Req {
    int GoodsId = 0, ChannelId = 0, Platform = 0;
};
REQUEST(PS_Pay_CreateOrder_Req, GoodsId, ChannelId, Platform)

// Its answer.
struct PayOrder {
    int CCY = 0, GoodsId = 0, Price = 0;
    std::string OrderId;
    std::string Verify;  // the secret with which a channel reports the payment
    double OrderTm = 0;
};
RECORD(PayOrder, CCY, GoodsId, Price, OrderId, Verify, OrderTm)

// Where the desktop's channel posts "order_id" and "verify" to the account service.
inline constexpr std::string_view kDesktopPayPath = "/pay/desktop";

struct GS_Pay_SuccessOrder_Req {};  // fetches the goods of all paid orders
REQUEST(GS_Pay_SuccessOrder_Req)

struct GS_Pay_VipShopInfo_Req {};
REQUEST(GS_Pay_VipShopInfo_Req)

}  // namespace kx
