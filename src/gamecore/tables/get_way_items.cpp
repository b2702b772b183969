#include "gamecore/tables/get_way_items.h"

#include <algorithm>

namespace kx {

void GetWayItems::addComonItem(int id, EItemGetWayType wayType, EResourceType itemType) {
    auto found = m_itemWays.find(id);
    if (found != m_itemWays.end() && std::ranges::count(found->second.ways, wayType, &ItemWay::wayType)) return;
    addItemNewWays(id, wayType, 0, 0, itemType);
}

void GetWayItems::addItemNewWays(int id, EItemGetWayType wayType, int forceId, int levelId, EResourceType itemType) {
    kxItemWays& item = m_itemWays[id];
    item.templateId = id;
    item.ways.push_back({wayType, forceId, levelId, itemType});
}

kxItemWays GetWayItems::getWays(int id) const {
    auto found = m_itemWays.find(id);
    return found == m_itemWays.end() ? kxItemWays{id, {}} : found->second;
}

}  // namespace kx
