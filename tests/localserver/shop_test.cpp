/*
 * Checks what the shops stock, sell and charge. A test reads a shop's slots through shop(), then
 * buys or refreshes and compares refusals, money and goods held. Restocking depends on time, which
 * the tests move by changing now. Money is handed out beforehand wherever a refusal must have
 * another cause than poverty.
 */
#include "gamecore/player/shop.h"

#include "in_world.h"
#include "localserver/game/unlock.h"
#include "network/msg_shop.h"

namespace kx {
namespace {

struct ShopRules : InWorld {
    void openShops() {
        commands::setChapter(role().id(), 10);
        commands::setLevel(role().id(), 40);
    }
    ShopDetail shop(EShopType type = EShopType::Shop1) {
        // Also answers for a shop that is still locked, which the test of locked shops relies on
        // to learn a slot and its price.
        JsonDoc answer = granted(GS_Shop_Data_Req{type});
        ShopDetail detail;
        readJson(answer.root()["ShopDetail"], detail);
        return detail;
    }
};

TEST_F(ShopRules, EveryShopFillsEightSlotsWithWhatThePlayerCanUse) {
    for (int level : {10, 14, 15, 20, 29, 40, 41, 100}) {  // one of them opens at each of the first five
        commands::setLevel(role().id(), level);
        // A day later the shops restock, so the goods are chosen for the level just set.
        now += kDay;
        for (int type = 1; type <= 5; ++type) {
            if (!isUnlocked(role(), shopFunction(EShopType(type)))) continue;
            std::vector<ShopSlot> slots = shop(EShopType(type)).SlotList;
            EXPECT_EQ(slots.size(), 8u) << type << " " << level;
            for (const ShopSlot& slot : slots)
                EXPECT_TRUE(standingOf(role()).canUse(slot.SlotGoods)) << slot.SlotGoods.Id << " " << level;
        }
    }
    // The values just outside the valid range of 1 to 5.
    for (int type : {0, 6}) EXPECT_TRUE(refusal(GS_Shop_Data_Req{EShopType(type)}));
}

TEST_F(ShopRules, ALockedShopNeitherSellsNorRefreshes) {
    ShopSlot slot = shop(EShopType::Shop3).SlotList.at(0);
    // With the price and the diamonds in hand, only the lock is left as a reason for the refusals.
    give({money(slot.MoneyType, slot.SalePrice), money(EMoneyType::Diamond, 100)});
    EXPECT_EQ(refusal(GS_Shop_Buy_Req{EShopType::Shop3, slot.ShopIndex}), EErrorCode::ActivateLimit);
    EXPECT_EQ(refusal(GS_Shop_Reflush_Req{EShopType::Shop3}), EErrorCode::ActivateLimit);
}

TEST_F(ShopRules, ASlotIsSoldOnceAtItsSalePriceUntilTheNextGoodsCome) {
    openShops();
    ShopDetail before = shop(EShopType::Shop3);
    // A discounted slot is needed to tell the sale price from the full one. The test expects at
    // least one among the slots, as the result of the search is used directly.
    ShopSlot slot = *std::ranges::find_if(before.SlotList, [](auto& one) { return one.SalePrice < one.Price; });
    GS_Shop_Buy_Req buy{EShopType::Shop3, slot.ShopIndex};
    EXPECT_TRUE(refusal(buy));  // too little money
    // Money for two purchases: the second refusal then comes from the sold slot, and exactly one
    // sale price must be left.
    give({money(slot.MoneyType, 2 * slot.SalePrice)});
    granted(buy);
    restart();
    EXPECT_TRUE(refusal(buy));
    EXPECT_EQ(held(slot.MoneyType), slot.SalePrice);
    EXPECT_EQ(held(slot.SlotGoods.Type, slot.SlotGoods.Id), slot.SlotGoods.Count);

    now = before.NextTm;
    give({money(EMoneyType::Arena, 9999), money(EMoneyType::Legion, 9999)});
    // The old indices are tried before the shop is read again, so the change of goods must take
    // effect on a purchase too.
    for (const ShopSlot& old : before.SlotList) EXPECT_TRUE(refusal(GS_Shop_Buy_Req{EShopType::Shop3, old.ShopIndex}));
    EXPECT_TRUE(std::ranges::none_of(shop(EShopType::Shop3).SlotList, &ShopSlot::soldOut));
}

TEST_F(ShopRules, PaidRefreshesGrowDearerAndEndForTheDay) {
    openShops();
    give({money(EMoneyType::Diamond, 1000)});
    std::int64_t diamonds = held(EMoneyType::Diamond);
    shop();
    for (int i = 0; i < 20; ++i) granted(GS_Shop_Reflush_Req{EShopType::Shop1});
    // Twenty refreshes: one at 10, two at 20 and seventeen at 50, together 900 of the 1000
    // diamonds given. At least 100 are left, so the next refusal comes from the day's limit and
    // not from the price.
    EXPECT_EQ(diamonds - held(EMoneyType::Diamond), 10 + 20 + 20 + 17 * 50);
    EXPECT_TRUE(refusal(GS_Shop_Reflush_Req{EShopType::Shop1}));
    now += kDay;
    EXPECT_EQ(shop().ReflushNum, 0);
    EXPECT_EQ(shop().ReflushCost, 10);
}

}  // namespace
}  // namespace kx
