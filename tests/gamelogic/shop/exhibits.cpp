/*
 * Fills the shops with sample goods from the tables and shows them as gallery pictures, along with
 * an empty shop and the purchase window. The shop pictures hand their data to the shop handler
 * before the window opens, while the purchase window gets one slot directly.
 */
#include "../gallery.h"
#include "gamecore/player/server_time.h"
#include "gamecore/player/shop.h"
#include "gamecore/tables/shop.h"
#include "gamelogic/shop/openers.h"
#include "network/ws_msg_handler.h"

namespace kx {
namespace {

// The first goods of each grid; one is at half price, one has the longest price, and one is sold.
ShopDetail stocked(EShopType type) {
    ShopDetail shop{type, kTimeHandler.getServerTime() + 6138, {}, 2, 20, 20};
    // A row is taken when its grid number exceeds the slots so far, which keeps the first row of
    // each grid if grids count up from 1. With 2 slots filled, another row of grid 2 is passed
    // over and one of grid 3 is added.
    for (const ShopGoods& goods : shopGoodsTable(type))
        if (goods.grid > std::ssize(shop.SlotList))
            shop.SlotList.push_back(
                {goods.index, {goods.type, goods.id, goods.count}, goods.moneyType, goods.price, goods.price});
    // The slots are indexed without a check, so the table of each type needs at least five grids,
    // and six for the picture that confirms slot 5.
    shop.SlotList[0].SalePrice /= 2;
    shop.SlotList[3].Price = 160'000, shop.SlotList[3].SalePrice = 128'000;
    shop.SlotList[4].SaleState = ECommonState::YES;
    return shop;
}

void show(const ShopDetail& shop) {
    kShopHandler.updateShopDetail(shop);
    showShopWnd(shop.ShopType);
    g_WsMsgHandler.start();  // nobody waits for a reply
}

void confirm(EShopType type, std::size_t slot) { showShopBuyConfirm(stocked(type).SlotList[slot], type); }

const Exhibit kExhibits[] = {
    {"shop_general", [] { show(stocked(EShopType::Shop1)); }},
    {"shop_black_market", [] { show(stocked(EShopType::Shop2)); }},
    {"shop_honour", [] { show(stocked(EShopType::Shop3)); }},
    {"shop_mystery", [] { show(stocked(EShopType::Shop4)); }},
    {"shop_salary", [] { show(stocked(EShopType::Shop5)); }},
    {"shop_empty", [] { show({.ShopType = EShopType::Shop1}); }},
    {"shop_buy_hero", [] { confirm(EShopType::Shop1, 0); }},
    {"shop_buy_equip", [] { confirm(EShopType::Shop2, 5); }},
    {"shop_buy_item", [] { confirm(EShopType::Shop1, 3); }},
};

}  // namespace
}  // namespace kx
