#pragma once
#include "platform/geometry.h"

#include <string_view>

// How the tutorial inspects and operates the screen. Windows are identified by the name in their WndDesc.
namespace kx {

class kxBaseWnd;

kxBaseWnd* frontWnd();  // The topmost window that takes touches, not counting the guide window.
bool isInFront(std::string_view window);
bool isWndShown(std::string_view window);
bool isHome(const kxBaseWnd&);  // True for the city and the story map.

void closeAllBut(std::string_view window);  // The city, the always-on-top windows and what blocks touches also stay.
void tapScreen(Point at);                   // Injects a touch down and up.

}  // namespace kx
