#pragma once

namespace kx {

void showVisitWnd();       // the cities
void showVisitStoryWnd();  // the wheel of the one whose detail the server has told

}  // namespace kx
