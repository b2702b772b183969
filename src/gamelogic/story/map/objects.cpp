/*
 * Builds the tappable points of the world map and draws cities and the world boss from the
 * player's progress. The base constructor places a point from its table record and the subclasses
 * add their own pictures. A city's plate is a separate node in the map's content, so code that
 * moves, scales or hides a city has to handle the plate too. Progress, fog and zoom reach a city
 * through separate calls, none of which triggers the others.
 */
#include "gamelogic/story/map/objects.h"

#include "gamecore/player/game_data.h"
#include "gamecore/player/server_time.h"
#include "gamecore/player/story.h"
#include "gamecore/player/world_boss.h"
#include "gamecore/tables/force.h"
#include "gamelogic/shared/star_row.h"
#include "gamelogic/story/map/force_map.h"
#include "platform/draw/label.h"

namespace kx {

kxForceMapObject::kxForceMapObject(std::string_view layout, const WorldMapPoint& point, kxForceMap& map)
    : Panel(layout), record(point), m_map(map) {
    setName(str("point", point.id));
    setAnchor({0.5, 0.5});
    setPosition(point.place());
}

void kxForceMapObject::doClickAction() {
    if (m_map.isCanTouch(record.place())) m_map.gotoMapNode(record);
}

kxForceMapNode::kxForceMapNode(const WorldMapPoint& point, kxForceMap& map)
    : kxForceMapObject("layout/story/force_map_node", point, map) {
    // Without an icon in the table the layout's own picture stays.
    if (!point.icon.empty()) setPicture(get<Sprite>("spriteNode"), point.icon);
}

// ---- Cities ----

kxForceMapCity::kxForceMapCity(const WorldMapPoint& point, kxForceMap& map)
    : kxForceMapObject("layout/story/tb_force_map", point, map),
      m_plate(map.content().emplace<Panel>("layout/story/force_map_plate")) {
    m_plate.setName(str("plate", point.id));
    m_plate.setOrder(MapOrder::Plates);
    m_plate.setAnchor(anchor());
    m_plate.setPosition(position());
    m_plate.get<Label>("lbCityName").setText(point.name);
}

void kxForceMapCity::showPlate() { m_plate.setVisible(m_map.isCanTouch(record.place())); }

// The name is as large on the screen at every zoom, and stays at the city's foot.
void kxForceMapCity::keepPlateSize(double zoom) {
    constexpr double kFoot = 62;  // from the city's middle down to the plate
    // The plate is anchored at the city's middle, so scaling alone would pull the name towards it.
    // At zoom 2 the scale is 0.5 and the distance of 62 shrinks to 31; the shift of 62 * (0.5 - 1)
    // = -31 restores it. The zoom must not be 0.
    m_plate.setScale(1 / zoom);
    m_plate.setPosition(position() + Point{0, kFoot * (1 / zoom - 1)});
}

void kxForceMapCity::refresh() {
    int current = kForceHandler.getCurForceId();
    auto chapters = kxForceTable.getForceByBigMapId(record.id);
    const Force* latest = nullptr;  // the latest chapter that the player has reached here
    // The last match wins, which relies on the chapters being listed in ascending order.
    for (const Force* chapter : chapters)
        if (chapter->id <= current) latest = chapter;

    // With current chapter 7, a city with chapters 3 and 7 is open, one with 3 and 5 is passed and
    // one with 8 and 9 is locked. A city without chapters keeps the passed look.
    const char* look = "map/city_passed";
    if (!latest && !chapters.empty()) look = "map/city_locked";
    if (latest && latest->id == current) look = "map/city_open";
    setPicture(get<Sprite>("spriteCity"), look);

    std::vector<StarRow::Star> stars;  // one for each box that is earned
    // The flag is true while the chapter's stars fall short of the box. Where no chapter is
    // reached, the row of stars stays empty.
    if (latest)
        for (int need : latest->levelNum)
            stars.push_back({"frames/star", kForceHandler.getStarsByForceId(latest->id) < need});
    m_plate.get<StarRow>("stars").refresh(stars);
}

Rect kxForceMapCity::getAbsRect() const {
    constexpr double kMargin = 30;  // above and at the right, where the flag flies
    Size whole = size();
    Point corner = position() - Point{whole.width / 2, whole.height / 2};
    return {corner.x, corner.y, whole.width - kMargin, whole.height - kMargin};
}

void kxForceMapCity::doClickAction() {
    // The walk starts only after the bounce of 0.1 seconds.
    play(*this, steps().scaleTo(1.1, 0.05).scaleTo(1, 0.05).call([this] { onClick(); }));
}

// ---- The world boss ----

kxForceMapBoss::kxForceMapBoss(const WorldMapPoint& point, kxForceMap& map)
    : kxForceMapObject("layout/story/force_map_boss", point, map) {
    if (!point.icon.empty()) setPicture(get<Sprite>("spriteNode"), point.icon);
}

void kxForceMapBoss::refresh() {
    auto boss = gameData<WorldBossDetail>();
    bool here = kWorldHandler.isWorldBossShowTime() && boss && boss->MapId == record.id;
    get("effectNoBoss").setVisible(here);
    get("sign").setVisible(here);
    if (!here) return;
    bool comes = kTimeHandler.getServerTime() < gameData<WorldBossInfo>()->StartTm;
    const char* sign = comes ? "image/force/force_tipbig4.png" : "image/force/force_tipbig5.png";
    // During the fight time its own sign wins; otherwise the start time decides between the other
    // two.
    setPicture(get<Sprite>("spriteBoss"), kWorldHandler.isWorldBossTime() ? "image/force/force_tipbig3.png" : sign);
}

// Unlike the base class, this does not ask isCanTouch() first.
void kxForceMapBoss::doClickAction() { m_map.gotoMapNode(record); }

}  // namespace kx
