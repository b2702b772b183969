#pragma once

namespace kx {

void showHolidayMainWnd();  // the overview; its cards lead to showHolidayWnd

}  // namespace kx
