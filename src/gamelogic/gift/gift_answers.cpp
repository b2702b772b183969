/*
 * Feeds the server's VIP shop replies into the client's data. The award replies are applied to
 * VipShopInfo as deltas, while the growth gift's reply replaces its GiftShop and leaves an id and
 * a flag in kVipHandler, which checkGrowthGift reads later.
 */
#include "gamecore/player/vip.h"
#include "network/answer.h"

namespace kx {

ANSWER(GS_VipShop_FirstRecharge_Ack, store<VipShopInfo>, applyDelta)
ANSWER(GS_VipShop_CardFirstAward_Ack, store<VipShopInfo>, applyDelta)
ANSWER(GS_VipShop_CardDailyAward_Ack, store<VipShopInfo>, applyDelta)
ANSWER(GS_VipShop_TwoCardFirstAward_Ack, store<VipShopInfo>, applyDelta)
ANSWER(GS_VipShop_TwoCardDailyAward_Ack, store<VipShopInfo>, applyDelta)
ANSWER(GS_VipShop_DailyGoodsAward_Ack, store<VipShopInfo>, applyDelta)
ANSWER(GS_VipShop_DailyFreeAward_Ack, store<VipShopInfo>, applyDelta)
ANSWER(GS_VipShop_DailyGoodsAwardAll_Ack, store<VipShopInfo>, applyDelta)

// The city shows the gift when nothing else is open.
ANSWER(GS_VipShop_GrowthGiftActive_Ack, [](const Answer& answer) {
    // Without VipShopInfo there is nothing to replace, but the id and the flag are set all the
    // same.
    if (gameData<VipShopInfo>()) replace<&VipShopInfo::GiftShop>(answer);
    kVipHandler.newGrowGiftId = answer.get<int>("GoodsId");
    kVipHandler.bnewGrowGift = true;
})

}  // namespace kx
