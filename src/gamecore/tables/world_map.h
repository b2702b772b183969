#pragma once
#include "gamecore/tables/table.h"
#include "platform/geometry.h"

namespace kx {

// The story's world map: roads between points, and fog that the chapters lift. Coordinates start at the lower left
// corner; fog squares are numbered from there, row by row from 1.

inline constexpr int FORCE_MAP_WIDTH = 5600, FORCE_MAP_HEIGHT = 3500;

struct WorldMapPoint {
    enum Type { Road = 9, Boss, Idle };  // all others are cities, 1 the largest and 5 the smallest

    int id = 0;
    std::string name, desc, icon;
    int type = 0;
    std::array<int, 2> position{};
    std::vector<int> nearId;  // one step away

    Point place() const { return Point(position[0], position[1]); }
};
RECORD(WorldMapPoint, id, name, desc, icon, type, position, nearId)

struct WorldMapTable : Table<WorldMapPoint> {
    using Table::Table;
    Point getPointPos(int id) const;  // 0, 0 without a row
    const WorldMapPoint* getPosRecord(Point) const;
    // The points to walk through, the last one being the goal; none when it is more than six steps away.
    std::vector<int> getPassPointIds(const WorldMapPoint* from, const WorldMapPoint* to) const;
};
extern WorldMapTable kxWorldMapTable;

struct WorldFog {
    int id = 0;
    int fid = 0;                // chapter that may lift it
    std::vector<int> fogGroup;  // its squares
};
RECORD(WorldFog, id, fid, fogGroup)

struct WorldFogTable : Table<WorldFog> {
    static constexpr int kSquare = 140, kColumns = FORCE_MAP_WIDTH / kSquare, kRows = FORCE_MAP_HEIGHT / kSquare;

    using Table::Table;
    static int getFogIndex(Point);  // its square; 0 off the map
    const WorldFog* getFid(int square) const;
    // The groups beside a square, or beside these points, whose chapters the player has passed.
    std::vector<int> getAroundIndex(int square) const;
    std::vector<int> getAroundIndexList(const std::vector<int>& points) const;
};
extern WorldFogTable kxWorldFogTable;

}  // namespace kx
