#pragma once
#include "gamecore/award.h"

#include <functional>

// The windows of the bag. An Award names a stack: what it is and how many are held.

namespace kx {

struct Item;

void showBagWnd();

// ---- Selling ----
void showBagItemSellWnd(const Award& stack);
void showBagItemFastSellWnd();
void showBagItemExpireTmWnd();

// ---- Boxes and recipes ----
void showBagBoxOpenWnd(const Award& stack);                     // how many random boxes to open
void showBagBoxPreViewWnd(const Item& box, std::int64_t held);  // chooses the contents of choice boxes
void showBoxPreViewWnd(const Item& box);                        // only shows what a box may hold
void showComposeBoxWnd(const Award& pieces);
void showComposeWnd(int itemId, int count);  // the item's recipe or, without one, its sources

// Asks how many of the stack to take. The callback gets at least 1, or is not called.
void showBagItemCountSelWnd(const Award& stack, std::function<void(int count)> chosen);

}  // namespace kx
