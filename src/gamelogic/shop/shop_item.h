#pragma once
#include "gamecore/player/shop.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/panel.h"

namespace kx {

// Fills "icon", "name", "moneyIcon" and "price", which a card and the buy confirmation both have.
void bindGoods(Node&, const ShopSlot&, bool shines = false);

// The card of one slot of a shop.
class kxShopItem : public Panel {
public:
    kxShopItem();
    void refresh(const ShopSlot&, EShopType);
    void appearAfter(double seconds);

private:
    void onTap();

    Button& m_card = get<Button>("btnBuy");
    ShopSlot m_slot;
    EShopType m_shop{};
};

}  // namespace kx
