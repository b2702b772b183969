#pragma once
#include "gamelogic/shared/layout_page.h"

#include <memory>

// The four pages of the VIP window.
namespace kx {

std::unique_ptr<TabPage> createVipWnd_Buy(Node& layer, Button& tab);
// `curLv` is the level that the page shows and turns. The window keeps it, since openers set it before there is a page.
std::unique_ptr<TabPage> createVipWnd_LevelPack(Node& layer, int& curLv);
std::unique_ptr<TabPage> createVipWnd_DailyAward(Node& layer, Button& tab);
std::unique_ptr<TabPage> createVipWnd_FreeVip(Node& layer, Button& tab);

int turnedVipLevel(int level, int by);  // the next or previous level, wrapping at both ends

}  // namespace kx
