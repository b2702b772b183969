/*
 * Paints the map's ground once and its roads anew at each refresh(). The constructor tiles the
 * parchment and puts the table's landmarks on it. refresh() walks the neighbour lists of the
 * points, chooses a look for each link from the story's progress, and lets addRoad() lay the
 * dashes.
 */
#include "gamelogic/story/map/landscape.h"

#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "gamelogic/story/map/force_map.h"
#include "platform/draw/pictures.h"

#include <numbers>

namespace kx {
namespace {

constexpr Size kParchment{800, 700};
constexpr double kDash = 34;  // the spacing of a road's dashes

// A piece of scenery, such as a mountain or a river. config/world/landscape.py writes the table.
struct Landmark {
    std::string piece;
    std::array<double, 2> position{};
    double turn = 0, scale = 1;
    int depth = 0;
};
RECORD(Landmark, piece, position, turn, scale, depth)
Table<Landmark> kLandscapeTable{{.file = "config/world/landscapeCsv", .key = position()}};

RoadEnd endAt(const WorldMapPoint& point) { return {point.place(), point.type < WorldMapPoint::Road ? 84. : 34.}; }

}  // namespace

void addRoad(Batch& dashes, RoadEnd from, RoadEnd to, RoadLook look) {
    constexpr const char* kPictures[] = {"map/road_passed", "map/road_open", "map/road_locked"};
    auto dash = picture(kPictures[static_cast<int>(look)]);
    Point way = to.place - from.place;
    double length = std::hypot(way.x, way.y), turn = -std::atan2(way.y, way.x) * 180 / std::numbers::pi;
    // Dashes start and stop at each end's clear distance. A road of length 200 with 84 and 34 kept
    // clear gets dashes at 84, 118 and 152, as 186 would pass 166. Points that are too close get
    // none, so a zero length is never divided by.
    for (double at = from.clear; at <= length - to.clear; at += kDash)
        dashes.add({.position = from.place + way * (at / length), .scale = {0.8, 0.8}, .rotation = turn, .own = dash});
}

Landscape::Landscape() {
    auto parchment = picture("map/parchment");
    parchment->setSoft();  // rendering it again after each zoom would stall a frame
    for (double x = kParchment.width / 2; x < FORCE_MAP_WIDTH; x += kParchment.width)
        for (double y = kParchment.height / 2; y < FORCE_MAP_HEIGHT; y += kParchment.height)
            m_ground.add({.position = {x, y}, .depth = -1, .own = parchment});
    for (const Landmark& mark : kLandscapeTable)
        m_ground.add({.position = {mark.position[0], mark.position[1]},
                      .scale = {mark.scale, mark.scale},
                      .rotation = mark.turn,
                      .depth = mark.depth,
                      .own = picture("map/" + mark.piece)});
}

void Landscape::refresh() {
    m_roads.clear();
    const WorldMapPoint* goal = kxForceTable.getMapRecord(kForceHandler.getCurForceId());
    for (const WorldMapPoint& from : kxWorldMapTable)
        for (int id : from.nearId) {
            const WorldMapPoint* to = kxWorldMapTable.getRecord(id);
            // A link listed at both ends is drawn from the lower id: if 3 and 7 name each other, 7
            // skips it. A link listed at one end only is still drawn.
            if (!to || (id < from.id && std::ranges::count(to->nearId, from.id))) continue;  // drawn from its other end
            RoadLook look = to == goal || &from == goal ? RoadLook::Open : RoadLook::Passed;
            // Must come after the choice above, because a locked end outweighs the current goal.
            if (!kxForceMap::isCanGoto(from) || !kxForceMap::isCanGoto(*to)) look = RoadLook::Locked;
            addRoad(m_roads, endAt(from), endAt(*to), look);
        }
}

}  // namespace kx
