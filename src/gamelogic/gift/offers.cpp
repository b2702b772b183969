/*
 * Fills the layouts of the first recharge and the hero pack, and carries out their claim and
 * purchase. The bind functions keep no state: they read the handlers and tables afresh, so callers
 * repeat them after an update. The claim and buy functions test the state themselves before they
 * send or pay, and do not rely on how the button looks.
 */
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
    // Stops at the shorter of the two lists, so surplus days in the layout stay as they are.
    for (std::size_t i = 0; i < std::min(days.size(), awards.size()); ++i) {
        Node& row = get(*days[i], "awards");
        // Days are claimed in order, so those below Count are taken. With a Count of 1, the first
        // day is grey, and the second is marked as next if an award can be claimed now. cmp_less
        // compares the unsigned index with the signed Count by value.
        bool taken = std::cmp_less(i, first.Count);
        fillAwards(row, awards[i], {.light = !taken, .held = !taken});
        row.setGrey(taken);
        get(*days[i], "taken").setVisible(taken);
        get(*days[i], "label").setVisible(!taken);
        get(*days[i], "next").setVisible(kGiftHandler.hasFirstBuyGift() && std::cmp_equal(i, first.Count));
    }
}

void claimFirstRecharge() {
    // A TodayState of 1 means that today's award has been claimed, and then no request is sent.
    if (!refuse(kGiftHandler.getFirstRechargeData().TodayState == 1, "今日奖励已领取"))
        send(GS_VipShop_FirstRecharge_Req{});
}

void bindFirstClaim(Node& button) {
    button.setGrey(!kGiftHandler.hasFirstBuyGift());
    setDot(button, kGiftHandler.hasFirstBuyGift());
}

// Tells whoever has the pack's hero already what he gets instead; else "".
static std::string insteadOfHero(const std::vector<Award>& awards) {
    // Only the first hero in the list counts. A pack without a hero gives "" as well.
    auto hero = std::ranges::find(awards, EResourceType::Hero, &Award::Type);
    if (hero == awards.end() || !kHeroHandler.find(hero->Id)) return "";
    return str("已拥有", describe(hero->Type, hero->Id).name, "，将得到",
               kxHeroStarUpgradeTable.getHeroComposeNeed(hero->Id).frag, "个碎片");
}

void bindHeroPack(Node& node) {
    int pack = kxVipShopTable.getGuanYuGoodId();
    const auto& awards = kxVipShopTable.getGoodsAwardList(pack);
    fillAwards(get(node, "awards"), awards, {.light = true, .held = true});
    // Once the pack is bought the note goes, since the player may own the hero through the pack
    // itself.
    get<Label>(node, "held").setText(kGiftHandler.isGuanYuNotBuy() ? insteadOfHero(awards) : "");
    get<Label>(node, "price").setText(priceText(kxVipShopTable.getGoodsPrice(pack)));
    get(node, "price").setVisible(kGiftHandler.isGuanYuNotBuy());
    get(node, "bought").setVisible(!kGiftHandler.isGuanYuNotBuy());
}

void buyHeroPack() {
    if (!refuse(!kGiftHandler.isGuanYuNotBuy(), "已购买")) kxChannelUtil_Pay::onPay(kxVipShopTable.getGuanYuGoodId());
}

}  // namespace kx
