#pragma once
#include "gamecore/award.h"
#include "gamecore/event.h"
#include "gamecore/player/member.h"

namespace kx {

struct ShopSlot {
    int ShopIndex = 0;  // the row of the shop's table that it was filled from
    Award SlotGoods;
    EMoneyType MoneyType{};
    int Price = 0, SalePrice = 0;  // the list price; what is charged
    ECommonState SaleState{};

    bool soldOut() const { return SaleState == ECommonState::YES; }
};
RECORD(ShopSlot, ShopIndex, SlotGoods, MoneyType, Price, SalePrice, SaleState)

struct ShopDetail {
    EShopType ShopType{};
    double NextTm = 0;  // server time of the next automatic refresh
    std::vector<ShopSlot> SlotList;
    int ReflushNum = 0;             // paid refreshes today
    std::optional<int> ReflushMax;  // absent: no limit
    int ReflushCost = 0;            // diamonds for the next one
};
RECORD(ShopDetail, ShopType, NextTm, SlotList, ReflushNum, ReflushMax, ReflushCost)

// The last record that the server sent of each shop. The snapshot has none, so a shop is known only once it was asked
// for.
struct ShopList : std::vector<ShopDetail> {
    static constexpr GameEvent event = Event_Update_Shop;
};

EFuncType shopFunction(EShopType);  // the function that unlocks it

// Answers queries on the shops.
class kxShopHandler {
public:
    void updateShopDetail(ShopDetail) const;

    std::shared_ptr<const ShopDetail> getShopData(EShopType) const;  // null until the server has sent it
    std::vector<ShopSlot> getShopListByType(EShopType) const;        // empty until then

    bool needRefreshShop(EShopType) const;
    double getNextRefreshTime(EShopType) const;  // seconds, never negative
};
inline Member<kxShopHandler> kShopHandler;

}  // namespace kx
