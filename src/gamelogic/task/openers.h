/*
 * Opens the task window, on the daily tab when none is given.
 */
#pragma once
#include "gamecore/enums.h"

namespace kx {

void showTaskWnd(ETaskTab = ETaskTab::Daily);

}  // namespace kx
