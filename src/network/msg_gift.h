/*
 * Declares the requests with which the client claims awards of the VIP shop: the first recharge,
 * the cards, the daily goods and the growth gift. Claims on a single card or article carry a
 * GoodsId; the others are empty, so the message name alone says what is wanted. The REQUEST line
 * under a struct lists its fields again, so a new field has to be added in both places.
 */
#pragma once
#include "network/request.h"

namespace kx {

struct GS_VipShop_FirstRecharge_Req {};
REQUEST(GS_VipShop_FirstRecharge_Req)

struct GS_VipShop_CardFirstAward_Req {
    int GoodsId = 0;
};
REQUEST(GS_VipShop_CardFirstAward_Req, GoodsId)

struct GS_VipShop_CardDailyAward_Req {
    int GoodsId = 0;
};
REQUEST(GS_VipShop_CardDailyAward_Req, GoodsId)

struct GS_VipShop_TwoCardFirstAward_Req {};
REQUEST(GS_VipShop_TwoCardFirstAward_Req)

struct GS_VipShop_TwoCardDailyAward_Req {};
REQUEST(GS_VipShop_TwoCardDailyAward_Req)

struct GS_VipShop_DailyGoodsAward_Req {
    int GoodsId = 0;
};
REQUEST(GS_VipShop_DailyGoodsAward_Req, GoodsId)

struct GS_VipShop_DailyFreeAward_Req {};
REQUEST(GS_VipShop_DailyFreeAward_Req)

struct GS_VipShop_DailyGoodsAwardAll_Req {};
REQUEST(GS_VipShop_DailyGoodsAwardAll_Req)

struct GS_VipShop_GrowthGiftActive_Req {};
REQUEST(GS_VipShop_GrowthGiftActive_Req)

}  // namespace kx
