#include "gamecore/player/vip.h"
#include "network/answer.h"

namespace kx {

static void takeClaim(const Answer& answer) {
    store<VipShopInfo>(answer);
    applyDelta(answer);
    sendEvent(Event_Update_VipShopInfo);
}

ANSWER(GS_VipShop_FirstRecharge_Ack, takeClaim)
ANSWER(GS_VipShop_CardFirstAward_Ack, takeClaim)
ANSWER(GS_VipShop_CardDailyAward_Ack, takeClaim)
ANSWER(GS_VipShop_TwoCardFirstAward_Ack, takeClaim)
ANSWER(GS_VipShop_TwoCardDailyAward_Ack, takeClaim)
ANSWER(GS_VipShop_DailyGoodsAward_Ack, takeClaim)
ANSWER(GS_VipShop_DailyFreeAward_Ack, takeClaim)
ANSWER(GS_VipShop_DailyGoodsAwardAll_Ack, takeClaim)

// The city shows the gift when nothing else is open.
ANSWER(GS_VipShop_GrowthGiftActive_Ack, [](const Answer& answer) {
    if (gameData<VipShopInfo>()) replace<&VipShopInfo::GiftShop>(answer);
    kVipHandler.newGrowGiftId = answer.get<int>("GoodsId");
    kVipHandler.bnewGrowGift = true;
})

}  // namespace kx
