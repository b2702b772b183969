#include "gamelogic/gift/offers.h"

#include "gamecore/player/gift.h"
#include "gamecore/player/heroes.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/hero_growth.h"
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

// Names the heroes among the awards whom the player has or would get twice, and the fragments that he would get
// instead; else "".
static std::string spareHeroes(std::span<const Award> awards) {
    std::string names;
    for (const Award& award : awards) {
        if (award.Type != EResourceType::Hero) continue;
        auto held = kHeroHandler.find(award.Id);
        std::int64_t spare = award.Count - (held ? 0 : 1);
        if (spare <= 0) continue;
        std::string name = describe(award.Type, award.Id).name;
        names += str(names.empty() ? "" : "，", held ? str("已拥有", name, "，将得到") : str("一位", name, "和"),
                     kxHeroStarUpgradeTable.getHeroComposeNeed(award.Id).frag * spare, "个碎片");
    }
    return names;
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
