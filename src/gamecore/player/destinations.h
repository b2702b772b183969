#pragma once
#include "gamecore/tables/get_way_items.h"

#include <initializer_list>
#include <source_location>
#include <string_view>

namespace kx {

// Registers what a link key ("arena", "shop") opens. Tables and windows name places by these keys; destinations.cpp
// lists them with the function that each needs. The feature registers its keys in its own file:
//
//     const Destination kShop({"shop"}, [] { open<kxShopWnd>(); });
class Destination {
public:
    Destination(std::initializer_list<std::string_view> keys, std::function<void()> go,
                std::source_location = std::source_location::current());
};

namespace kxLinkHelper {
// Follows a link. Returns false for an unknown key, and for a locked one, whose lock tip it shows.
bool execLink(std::string_view key);
std::vector<std::string_view> allKeys();
}  // namespace kxLinkHelper

// The sources of a resource, for the where-to-get windows.
namespace kxGetWayHandler {
// The function that this kind of source needs; 0 for one that is always open.
EFuncType functionOf(EItemGetWayType);
// The sources other than story and elite levels, open ones first.
std::vector<ItemWay> getWaysNoForce(int resourceId);
}  // namespace kxGetWayHandler

}  // namespace kx
