#include "gamecore/player/bar.h"
#include "gamecore/player/shop.h"
#include "gamecore/tables/resources.h"
#include "habits.h"
#include "network/msg_bag.h"
#include "network/msg_bar.h"
#include "network/msg_shared.h"
#include "network/msg_shop.h"

namespace kx::month {

namespace {

constexpr std::int64_t kDiamondsKept = 400;  // for tomorrow's stamina
constexpr int kOffersInStock = 10;           // an item is skipped once this many offers' worth is held

// How many times its price must be held for a slot to be bought: equipment needs the gold, and stars the jade soul,
// more than the shop does.
int reserve(EMoneyType type) { return type == EMoneyType::Gold ? 10 : type == EMoneyType::HeroSoul ? 3 : 1; }

// Whether to buy a slot. Diamonds are saved for stamina and draws. Fragments are bought only for equipment, for the
// team and for its partners.
bool wants(const Player& player, const ShopSlot& slot) {
    if (slot.soldOut() || slot.MoneyType == EMoneyType::Diamond) return false;
    auto [type, id, count] = slot.SlotGoods;
    if (type == EResourceType::HeroFrag)
        return std::ranges::count(player.team(), id) || std::ranges::count(player.partners(), id);
    if (type == EResourceType::Item && player.held(type, id) >= kOffersInStock * count) return false;
    return player.held(slot.MoneyType) >= reserve(slot.MoneyType) * slot.SalePrice;
}

}  // namespace

void goShopping(Player& player) {
    using enum EShopType;
    for (auto [shop, function] : {std::pair{Shop1, EFuncType::Shop1},
                                  {Shop2, EFuncType::Shop2},
                                  {Shop3, EFuncType::Shop3},
                                  {Shop4, EFuncType::Shop4},
                                  {Shop5, EFuncType::Shop5}}) {
        if (!player.hasOpened(function)) continue;
        for (const ShopSlot& slot : player.askFor<ShopDetail>("ShopDetail", GS_Shop_Data_Req{shop}).SlotList)
            if (wants(player, slot)) player.ask(GS_Shop_Buy_Req{shop, slot.ShopIndex});
    }
    player.ask(GS_Exchange_Money_Req{EMoneyType::Gold, 1});
}

void recruitHeroes(Player& player) {
    while (player.held(EMoneyType::Diamond) > kDiamondsKept &&
           player.ask(GS_Exchange_Money_Req{EMoneyType::BarSoldier, 1})) {
    }
    for (EBarType pool : {EBarType::Normal, EBarType::Friend, EBarType::Country}) {
        player.repeat(GS_Bar_Draw_Req{pool, kTenDraw});
        player.repeat(GS_Bar_Draw_Req{pool, 1});
        player.repeat(GS_Bar_TargetAward_Req{pool});
    }
}

// Opens all boxes. From a box with a choice, it takes a different award each day.
void openBoxes(Player& player) {
    for (const auto& held : player.read<ItemList>()) {
        const Item& item = *kxItemTable.getRecord(held->Id);
        auto count = static_cast<int>(std::min<std::int64_t>(held->Count, kMostBoxesAtOnce));
        if (count == 0) continue;
        if (item.type == EItemType::RandBox) player.ask(GS_Bag_RandBoxOpen_Req{item.id, count});
        if (item.type == EItemType::ComposeBox) player.repeat(GS_Bag_ComposeBoxOpen_Req{item.id, 1});
        if (item.type == EItemType::SelectBox)
            player.ask(
                GS_Bag_SelectBoxOpen_Req{item.id, {{1 + player.day() % static_cast<int>(item.box.size()), count}}});
    }
}

}  // namespace kx::month
