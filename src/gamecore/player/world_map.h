#pragma once
#include "gamecore/tables/force.h"
#include "platform/geometry.h"

namespace kx {

// The map of the story: roads from point to point, and fog that the chapters lift. It lies on squares, counted from the
// lower left.
namespace worldMap {
inline constexpr int kColumns = 40, kRows = 25, kSquare = 140;
inline constexpr Size kSize{kColumns * kSquare, kRows * kSquare};

inline Point place(const WorldMapPoint& point) { return Point(point.position[0], point.position[1]); }
const WorldMapPoint* of(const Force* chapter);

int squareAt(Point);                             // 0: off the map
const WorldFog* fogOf(int square);
std::vector<int> fogAround(int square);          // groups that may lift there
std::vector<int> fogAlong(const std::vector<const WorldMapPoint*>& way);
bool mayGo(const WorldMapPoint&);                // not into the fog of a later chapter

// The points to walk through, the last one being the goal; none when it is more than six steps away.
std::vector<const WorldMapPoint*> way(const WorldMapPoint& from, const WorldMapPoint& to);
}  // namespace worldMap

}  // namespace kx
