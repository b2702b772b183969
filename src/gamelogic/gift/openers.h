#pragma once
#include "gamecore/enums.h"

#include <optional>

namespace kx {

void showGiftWnd(std::optional<EGiftTab> = {});  // on its first tab when there is no such one

void showFirstChargeWnd();   // the offer, before the first recharge
void showFirstCharge2Wnd();  // its three days of awards, after it
void showGiftGuanYuWnd();
void showGiftGrowthMainWnd(int goodsId = 0);  // on this gift, or else on the first
void showSubjectWnd();                        // what is on today, when the player enters the game

// What opens by itself when nothing but the city is shown.
void offerFirstCharge();  // once for each role
void checkGrowthGift();   // once for each activation

}  // namespace kx
