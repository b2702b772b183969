#pragma once

namespace kx {

void showVisitWnd();       // the list of cities
void showVisitStoryWnd();  // the wheel of the city in the stored VisitDetail

}  // namespace kx
