#pragma once
#include "gamecore/enums.h"

#include <optional>

namespace kx {

void showGiftWnd(std::optional<EGiftTab> = {});  // falls back to the first tab

void showFirstChargeWnd();   // the offer, before the first recharge
void showFirstCharge2Wnd();  // its three days of awards, after it
void showGiftGuanYuWnd();
void showGiftGrowthMainWnd(int goodsId = 0);  // on this gift, or else on the first
void showSubjectWnd();                        // the day's offers, shown on entering the game

// Pop-ups that open by themselves while only the city is shown.
void offerFirstCharge();  // once for each role
void checkGrowthGift();   // once for each activation

}  // namespace kx
