#include "gamecore/player/shop.h"

#include "gamecore/event.h"
#include "gamecore/player/server_time.h"
#include "platform/log.h"

namespace kx {

EFuncType shopFunction(EShopType shop) {
    return EFuncType{static_cast<int>(EFuncType::Shop1) + static_cast<int>(shop) - static_cast<int>(EShopType::Shop1)};
}

static ShopDetail shopDetailOf(JsonView detail) {
    ShopDetail shop;
    readJson(detail, shop);
    return shop;
}

void kxShopHandler::updateShopList(JsonView detail) {
    if (!detail.isObject()) return echoWarning("warning: invalid shopDetail");
    ShopDetail shop = shopDetailOf(detail);
    m_shops[shop.ShopType] = shop;
    sendEvent(Event_Update_Shop);
}

void kxShopHandler::updateShopDetail(JsonView detail) {
    if (!detail.isObject()) return echoWarning("warning: invalid shopInfo");
    if (getShopData(shopDetailOf(detail).ShopType)) updateShopList(detail);
}

const ShopDetail* kxShopHandler::getShopData(EShopType type) const {
    auto shop = m_shops.find(type);
    return shop == m_shops.end() ? nullptr : &shop->second;
}

std::vector<ShopSlot> kxShopHandler::getShopListByType(EShopType type) const {
    const ShopDetail* shop = getShopData(type);
    return shop ? shop->SlotList : std::vector<ShopSlot>();
}

bool kxShopHandler::needRefreshShop(EShopType type) const {
    const ShopDetail* shop = getShopData(type);
    return !shop || kTimeHandler.getServerTime() > shop->NextTm;
}

double kxShopHandler::getNextRefreshTime(EShopType type) const {
    const ShopDetail* shop = getShopData(type);
    return shop ? std::max(0.0, shop->NextTm - kTimeHandler.getServerTime()) : 0;
}

}  // namespace kx
