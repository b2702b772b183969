/*
 * Collects where each resource can be obtained and picks the levels to send the player to.
 * Registration fills one list per resource id; the queries filter a copy of it by kind of source
 * and by the player's progress.
 */
#include "gamecore/tables/get_way_items.h"

#include "gamecore/player/force_elite.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/story.h"

#include <algorithm>

namespace kx {

void GetWayItems::addComonItem(int id, EItemGetWayType wayType, EResourceType itemType) {
    auto found = m_itemWays.find(id);
    // One entry per kind of source is enough here, as these entries carry no level to tell them
    // apart.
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
    // An unknown id gives an empty list that still carries the id, and adds nothing to the map.
    return found == m_itemWays.end() ? kxItemWays{id, {}} : found->second;
}

int GetWayItems::getWaysMaxForce(int id) const {
    int best = 0, lowest = kNoStoryLevel;
    // Binding the loop to a member of the returned temporary keeps the whole copy alive until the
    // loop ends.
    for (const ItemWay& way : getWays(id).ways) {
        if (way.wayType != EItemGetWayType::GetWay_ForceAward) continue;
        lowest = std::min(lowest, way.levelId);
        if (way.forceId && kForceHandler.getForceCanFightSweep(way.levelId).sweep) best = std::max(best, way.levelId);
    }
    // If 1004, 2008 and 3008 give the item and the first two can be swept, the result is 2008; if
    // none can, it is 1004.
    return best ? best : lowest;
}

std::vector<int> GetWayItems::getWaysForceEliteIds(int id) const {
    // Without elite progress data no level counts as passed, so the list stays empty.
    auto passed = gameData<ForceEliteInfo>();
    std::vector<int> levels;
    for (const ItemWay& way : getWays(id).ways)
        if (way.wayType == EItemGetWayType::GetWay_ForceElite && passed && way.levelId <= passed->LevelId)
            levels.push_back(way.levelId);
    std::ranges::sort(levels, std::greater());
    return levels;
}

}  // namespace kx
