#pragma once
#include "gamecore/enums.h"

#include <optional>

namespace kx {

struct ShopSlot;

// Other features use the link keys "shop" and "shop_1" to "shop_5", which test the lock first.
void showShopWnd(std::optional<EShopType> = {});  // without one, the shop that was selected last
void showShopBuyConfirm(const ShopSlot&, EShopType);

}  // namespace kx
