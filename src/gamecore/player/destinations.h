#pragma once
#include "gamecore/tables/get_way_items.h"

#include <initializer_list>
#include <source_location>
#include <string_view>

namespace kx {

// Tables and windows name a place of the game by a link key: "arena", "shop". Each key has the function that must be
// open; what then happens the place's own file says:
//
//     const Destination kShop({"shop"}, [] { open<kxShopWnd>(); });
class Destination {
public:
    Destination(std::initializer_list<std::string_view> keys, std::function<void()> go,
                std::source_location = std::source_location::current());
};

namespace kxLinkHelper {
// Goes there. False, with the tip of what opens it, while it is locked; an unknown key leads nowhere, silently.
bool execLink(std::string_view key);
std::vector<std::string_view> allKeys();
}  // namespace kxLinkHelper

// Where a resource can be got, for the windows that tell it.
namespace kxGetWayHandler {
// The function that must be open for this kind of source; none: it always is.
EFuncType functionOf(EItemGetWayType);
// All but the levels of the story: the open ones first.
std::vector<ItemWay> getWaysNoForce(int resourceId);
}  // namespace kxGetWayHandler

}  // namespace kx
