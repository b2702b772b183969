/*
 * Draws one shop slot as a card and turns a tap on it into either a data request or the buy
 * confirmation. refresh() copies the slot and its shop into the card, and onTap() later decides
 * from these copies. appearAfter() is optional and has to follow refresh(), which stops a pending
 * appearance and shows the card at once.
 */
#include "gamelogic/shop/shop_item.h"

#include "gamebase/colors.h"
#include "gamebase/text_util.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/resources.h"
#include "gamecore/tables/shop.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shop/openers.h"
#include "network/msg_shop.h"
#include "platform/sprite.h"

namespace kx {

// A rarity is raised by 2 to fit the colour scale of the qualities, so rarity 3 gives 5. With a
// rarity of 0 the resource's own quality counts.
static int nameQuality(const Award& goods, const Resource& resource) {
    if (goods.Type == EResourceType::Money) return static_cast<int>(EQuality::Golden);
    constexpr int kQualityAboveRarity = 2;
    return resource.rarity ? resource.rarity + kQualityAboveRarity : resource.quality;
}

void bindGoods(Node& node, const ShopSlot& slot, bool shines) {
    CellView cell = view(slot.SlotGoods, {.name = false});
    cell.light = shines;
    get<kxItem>(node, "icon").refresh(cell);

    Resource goods = describe(slot.SlotGoods.Type, slot.SlotGoods.Id);
    auto& name = get<Label>(node, "name");
    name.setText(goods.name);
    kxUtil::setColorName(name, slot.soldOut() ? 1 : nameQuality(slot.SlotGoods, goods));

    setPicture(get<Sprite>(node, "moneyIcon"), kxMoneyTable.getRecord(slot.MoneyType)->moneyIcon);
    get<Label>(node, "price").setText(kxUtil::formatPrice(slot.SalePrice));
}

kxShopItem::kxShopItem() : Panel("layout/shop/tb_shopitem") {
    m_card.onTap([this] { onTap(); });
}

void kxShopItem::refresh(const ShopSlot& slot, EShopType shop) {
    m_slot = slot;
    m_shop = shop;
    const ShopGoods* row = shopGoodsTable(shop).getRecord(slot.ShopIndex);
    bindGoods(*this, slot, row && row->effect && !slot.soldOut());

    // A sale price of 80 against a price of 100 gives round(10.0 * 80 / 100) = 8 tenths. The
    // division is reached only when the sale price is the lower one.
    int price = slot.SalePrice;
    get("discount").setVisible(price != slot.Price);
    get<Label>("tenths").setText(price < slot.Price ? str(std::round(10.0 * price / slot.Price), "折") : "特价");
    get("goods").setGrey(slot.soldOut());
    get("cost").setVisible(!slot.soldOut());
    get("soldOut").setVisible(slot.soldOut());
    stopSteps(m_card);
    m_card.setVisible(true);
}

void kxShopItem::appearAfter(double seconds) {
    if (seconds <= 0) return;
    m_card.setVisible(false);
    play(m_card, steps().wait(seconds).show());
}

void kxShopItem::onTap() {
    // When the shop is due for new goods, the tap asks for them instead of offering the old slot,
    // sold out or not.
    if (kShopHandler.needRefreshShop(m_shop)) return send(GS_Shop_Data_Req{.ShopType = m_shop});
    if (!refuse(m_slot.soldOut(), "该商品已售罄")) showShopBuyConfirm(m_slot, m_shop);
}

}  // namespace kx
