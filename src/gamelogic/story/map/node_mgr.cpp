/*
 * Creates an object for every point in the world map table, sorted by type into three lists, and
 * the markers for the idle camp and the current chapter. initNodes() brings cities, bosses and
 * markers up to date after progress. follow() is meant for each frame and adapts markers and city
 * plates to the zoom and the city tip. pickObject() finds what lies under a tap.
 */
#include "gamelogic/story/map/node_mgr.h"

#include "gamecore/player/fun_helper.h"
#include "gamecore/player/idle.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/idle.h"
#include "gamelogic/shared/attribute_line.h"
#include "gamelogic/story/map/city_tip.h"
#include "gamelogic/story/map/force_map.h"

#include <ranges>

namespace kx {

// Markers start hidden; refreshMarkers() shows them once it knows their place.
static Panel& addMarker(kxForceMap& map, std::string_view layout) {
    auto& marker = map.content().emplace<Panel>(layout);
    marker.setOrder(MapOrder::Markers);
    marker.setAnchor({0.5, 0.5});
    marker.setVisible(false);
    return marker;
}

kxForceMapNodeMgr::kxForceMapNodeMgr(kxForceMap& map)
    : cityTip(map.content().emplace<kxForceMapTip>(map)), m_idle(addMarker(map, "layout/story/force_map_idle")),
      m_main(addMarker(map, "layout/story/force_map_main")),
      m_unlockTip(m_main.get("lbUnlockTip").emplace<kxAttributeLine>(20)) {
    cityTip.setOrder(MapOrder::Tip);
    m_main.setOrder(MapOrder::Story);  // its note reaches beyond the clear land around the city
    Node& land = map.content();
    for (const WorldMapPoint& point : kxWorldMapTable) {
        if (point.type == WorldMapPoint::Boss) bosslist[point.id] = &land.emplace<kxForceMapBoss>(point, map);
        else if (point.type == WorldMapPoint::Road || point.type == WorldMapPoint::Idle)
            nodelist[point.id] = &land.emplace<kxForceMapNode>(point, map);
        else citylist[point.id] = &land.emplace<kxForceMapCity>(point, map);
    }
}

void kxForceMapNodeMgr::initNodes() {
    for (kxForceMapCity* city : citylist | std::views::values) city->refresh();
    for (kxForceMapBoss* boss : bosslist | std::views::values) boss->refresh();
    refreshMarkers();
}

void kxForceMapNodeMgr::refreshMarkers() {
    const WorldMapPoint* camp = nullptr;
    // The camp stays null while the idle feature is locked, which hides its marker and frees the
    // story marker from the comparison below.
    if (!kxFunHelper::isLockNoTip(EFuncType::Idle))
        camp = kxIdleChapterTable.getMapRecord(kIdleHandler.getCurLevelId().chapter);
    m_idle.setVisible(camp);
    if (camp) m_idle.setPosition(camp->place());

    int chapter = kForceHandler.getCurForceId();
    const WorldMapPoint* city = kxForceTable.getMapRecord(chapter);
    if (!city) return;
    m_main.setPosition(city->place());
    // When both would stand on the same point, the camp's marker is shown and the story's gives
    // way.
    m_main.setVisible(!camp || camp->place() != city->place());
    std::string tip = kxForceTable.getUnlockTip(chapter);
    m_main.get("spriteUnlockTip").setVisible(!tip.empty());
    double width = m_unlockTip.refresh(tip);
    // Centres the line by its measured width: 200 in a parent of 300 starts at 50. The text must
    // be refreshed first to yield that width.
    m_unlockTip.setPosition({(m_unlockTip.parent()->size().width - width) / 2, 0});
}

void kxForceMapNodeMgr::follow(double zoom) {
    // Done before the early return, because the tip can open or close while the zoom stays the
    // same.
    for (Panel* marker : {&m_main, &m_idle})
        marker->get("pin").setVisible(!cityTip.visible());  // its buttons lie there
    // Stores the new zoom and compares the old one, so the plates are resized only after a change.
    if (std::exchange(m_zoom, zoom) == zoom) return;
    constexpr double kNear = 0.75;
    m_main.get("note").setVisible(zoom > kNear);
    for (kxForceMapCity* city : citylist | std::views::values) city->keepPlateSize(zoom);
}

kxForceMapObject* kxForceMapNodeMgr::pickObject(Point at) const {
    // The first hit is kept, so where areas overlap, roads and idle points win over cities, and
    // cities over bosses.
    kxForceMapObject* found = nullptr;
    auto search = [&](const auto& objects) {
        for (kxForceMapObject* object : objects | std::views::values)
            if (!found && object->pickTest(at)) found = object;
    };
    search(nodelist);
    search(citylist);
    search(bosslist);
    return found;
}

}  // namespace kx
