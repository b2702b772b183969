#include "gamelogic/gift/offers.h"

#include "gamecore/player/gift.h"
#include "gamecore/tables/vip.h"
#include "gamelogic/pay/pay.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/ui_effect.h"
#include "network/msg_gift.h"
#include "platform/draw/label.h"

namespace kx {

void bindFirstDays(Node& node) {
    const auto& awards = kVipBaseTable->firstRecharge.dayAwardList;
    FirstRechargeState first = kGiftHandler.getFirstRechargeData();
    auto days = getAll(node, "day");
    for (std::size_t i = 0; i < std::min(days.size(), awards.size()); ++i) {
        Node& row = get(*days[i], "awards");
        bool taken = std::cmp_less(i, first.Count);
        fillAwards(row, awards[i], {.light = !taken, .held = !taken});
        row.setGrey(taken);
        get(*days[i], "taken").setVisible(taken);
        get(*days[i], "label").setVisible(!taken);
        get(*days[i], "next").setVisible(kGiftHandler.hasFirstBuyGift() && std::cmp_equal(i, first.Count));
    }
}

void claimFirstRecharge() {
    if (!refuse(kGiftHandler.getFirstRechargeData().TodayState == 1, "今日奖励已领取"))
        send(GS_VipShop_FirstRecharge_Req{});
}

void bindFirstClaim(Node& button) {
    button.setGrey(!kGiftHandler.hasFirstBuyGift());
    setDot(button, kGiftHandler.hasFirstBuyGift());
}

void bindHeroPack(Node& node) {
    int pack = kxVipShopTable.getGuanYuGoodId();
    const auto& awards = kxVipShopTable.getGoodsAwardList(pack);
    fillAwards(get(node, "awards"), awards, {.light = true, .held = true});
    get<Label>(node, "held").setText(kGiftHandler.isGuanYuNotBuy() ? spareHeroes(awards) : "");
    get<Label>(node, "price").setText(priceText(kxVipShopTable.getGoodsPrice(pack)));
    get(node, "price").setVisible(kGiftHandler.isGuanYuNotBuy());
    get(node, "bought").setVisible(!kGiftHandler.isGuanYuNotBuy());
}

void buyHeroPack() {
    if (!refuse(!kGiftHandler.isGuanYuNotBuy(), "已购买")) kxChannelUtil_Pay::onPay(kxVipShopTable.getGuanYuGoodId());
}

}  // namespace kx
