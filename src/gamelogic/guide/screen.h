#pragma once
#include "platform/geometry.h"

#include <string_view>

// What the tutorial sees of the screen, and does to it. It knows windows by the names in their WndDesc.
namespace kx {

class kxBaseWnd;

kxBaseWnd* frontWnd();  // that would take a touch, were the tutorial's finger not there
bool isInFront(std::string_view window);
bool isWndShown(std::string_view window);
bool isHome(const kxBaseWnd&);  // the city or the story map

void closeAllBut(std::string_view window);  // and the city, and what lies on top of all windows
void tapScreen(Point at);                   // as a finger would

}  // namespace kx
