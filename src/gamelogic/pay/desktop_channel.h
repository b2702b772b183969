#pragma once
#include "network/msg_pay.h"

namespace kx {

// The desktop has no store. In its place a window says that no money is taken, and reports the order as paid when the
// player confirms it.
void showDesktopPayWnd(const PayOrder&);

}  // namespace kx
