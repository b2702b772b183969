#pragma once
#include "gamecore/enums.h"

namespace kx {

void showVipWnd(EVipTab = EVipTab::Buy);
void showVipLevelPack(int level);  // the same window, turned to this level's pack

}  // namespace kx
