#pragma once

namespace kx {

void showOverlordWnd();         // the answer to the city's button opens it
void showOverlordActiveWnd();   // sells the emperor tier
void showOverlordLevelUpWnd();  // sells levels

}  // namespace kx
