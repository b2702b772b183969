/*
 * Declares a factory for each tab's page. They share one signature so that the window's table can
 * hold them as plain function pointers, and the window is passed for pages that have to hide it.
 */
#pragma once
#include "gamelogic/shared/layout_page.h"

#include <memory>

// The pages of the gift window.
namespace kx {

std::unique_ptr<TabPage> createGiftWnd_FirstBuy(Node& layer, kxBaseWnd&);
std::unique_ptr<TabPage> createGiftWnd_GuanYu(Node& layer, kxBaseWnd&);
std::unique_ptr<TabPage> createGiftWnd_FirstCard(Node& layer, kxBaseWnd&);
std::unique_ptr<TabPage> createGiftWnd_TwoCard(Node& layer, kxBaseWnd&);
std::unique_ptr<TabPage> createGiftWnd_DailyCard(Node& layer, kxBaseWnd&);
std::unique_ptr<TabPage> createGiftWnd_Growth(Node& layer, kxBaseWnd&);
std::unique_ptr<TabPage> createGiftWnd_DirectBuy(Node& layer, kxBaseWnd&);

void leaveForRecharge(kxBaseWnd& giftWnd);

}  // namespace kx
