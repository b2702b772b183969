/*
 * Keeps the last record of each shop in one shared list and answers from it what is on sale and
 * when the shop refreshes.
 */
#include "gamecore/player/shop.h"

#include "gamecore/player/game_data.h"
#include "gamecore/player/server_time.h"

namespace kx {

// Keeps the distance from Shop1, so both enums must list the shops in the same order.
EFuncType shopFunction(EShopType shop) {
    return EFuncType{static_cast<int>(EFuncType::Shop1) + static_cast<int>(shop) - static_cast<int>(EShopType::Shop1)};
}

void kxShopHandler::updateShopDetail(ShopDetail shop) const {
    // Readers may still hold the published list, so a copy is changed and then published in its
    // place.
    auto shops = std::make_shared<ShopList>(*gameDataOrEmpty<ShopList>());
    std::erase_if(*shops, [&](const ShopDetail& old) { return old.ShopType == shop.ShopType; });
    shops->push_back(std::move(shop));
    setGameData<ShopList>(std::move(shops));
}

std::shared_ptr<const ShopDetail> kxShopHandler::getShopData(EShopType type) const {
    auto shops = gameDataOrEmpty<ShopList>();
    auto shop = std::ranges::find(*shops, type, &ShopDetail::ShopType);
    // Points at one shop but shares ownership of the whole list, which keeps the entry alive after
    // a newer list is published.
    return shop == shops->end() ? nullptr : std::shared_ptr<const ShopDetail>(shops, &*shop);
}

std::vector<ShopSlot> kxShopHandler::getShopListByType(EShopType type) const {
    auto shop = getShopData(type);
    return shop ? shop->SlotList : std::vector<ShopSlot>();
}

bool kxShopHandler::needRefreshShop(EShopType type) const {
    auto shop = getShopData(type);
    return !shop || kTimeHandler.getServerTime() > shop->NextTm;
}

// 0 also stands for a shop not yet received, for which needRefreshShop is true.
double kxShopHandler::getNextRefreshTime(EShopType type) const {
    auto shop = getShopData(type);
    return shop ? std::max(0.0, shop->NextTm - kTimeHandler.getServerTime()) : 0;
}

}  // namespace kx
