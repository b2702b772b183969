/*
 * Plays one visit to the shop against the local server, from a purchase through a paid refresh and
 * a locked shop to the next restocking. The test taps the controls as a player would and compares
 * the results with what the client's handlers hold. Its steps build on each other: the refresh
 * must clear the sold out mark that the purchase left.
 */
#include "../end_to_end.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/shop.h"
#include "localserver/commands.h"
#include "localserver/world/holdings.h"

namespace kx {
namespace {

using ShopEndToEnd = EndToEnd;

TEST_F(ShopEndToEnd, BuysRefreshesAndGetsNewGoodsWhenTheirTimeComes) {
    // Returns a copy, so a slot read earlier keeps its price after the handler's data is replaced.
    // The handler must already hold this shop.
    auto shop = [] { return *kShopHandler.getShopData(EShopType::Shop1); };
    beginAnew();
    commands::setLevel(g_Self.getPlayerId(), 10);
    comeBack();
    kxLinkHelper::execLink("shop");
    driver->waitFor("tb_shopitem#8/btnBuy");
    driver->run(1);

    ShopSlot slot = shop().SlotList[0];
    std::int64_t diamonds = kMoneyHandler.count(EMoneyType::Diamond);
    driver->tap("tb_shopitem#1/btnBuy");
    driver->tap("shopbuyconfirm/btnBuy");
    driver->waitFor("tb_shopitem#1/soldOut");
    EXPECT_FALSE(driver->find("shopbuyconfirm"));
    // The price paid is SalePrice, which may be lower than Price.
    EXPECT_EQ(kMoneyHandler.count(EMoneyType::Diamond), diamonds - slot.SalePrice);
    EXPECT_EQ(getResourceByType(slot.SlotGoods.Type, slot.SlotGoods.Id), slot.SlotGoods.Count);

    commands::give(g_Self.getPlayerId(), {money(EMoneyType::Diamond, 100)});
    driver->waitFor("the diamonds",
                    [&] { return kMoneyHandler.count(EMoneyType::Diamond) > diamonds - slot.SalePrice; });
    driver->run(3);
    driver->tap("shop/btnKeeper");
    EXPECT_TRUE(driver->find("bubbleTalk"));
    picture("shop_bought");
    driver->tap("shop/btnRefresh");
    driver->tap("messagebox/confirm");
    driver->waitFor("other goods", [&] { return shop().ReflushNum == 1; });
    EXPECT_FALSE(driver->find("soldOut"));

    // At level 10 this shop is still locked: the tip appears and no data for it reaches the
    // client.
    driver->tap("shop/shop2");
    driver->waitFor("locktip");
    EXPECT_FALSE(kShopHandler.getShopData(EShopType::Shop2));

    double restock = shop().NextTm;
    // Leaves 30 seconds until the restocking, so it happens while the shop is open. If restock is
    // 6000 and now is 1000, the clock moves by 4970. The wait of 40 below outlasts the rest.
    world().advanceClock(restock - world().now() - 30);
    comeBack();
    kxLinkHelper::execLink("shop");
    driver->waitFor(
        "the next goods", [&] { return kShopHandler.getShopData(EShopType::Shop1) && shop().NextTm > restock; }, 40);
}

}  // namespace
}  // namespace kx
