/*
 * Loads the story map and answers two kinds of question about it: how to walk from one point to
 * another, and which fog lies around given places. Walks are searched breadth first over the
 * nearId links. For fog, a point's coordinates become a square number, the square leads to the
 * group holding it, and the player's passed chapters decide whether that group counts. The queries
 * change no state, but the fog ones depend on the player's present progress in kForceHandler.
 */
#include "gamecore/tables/world_map.h"

#include "gamecore/player/story.h"

#include <cmath>
#include <set>

namespace kx {

WorldMapTable kxWorldMapTable{{.file = "config/world/worldMapCsv", .key = by(&WorldMapPoint::id)}};
WorldFogTable kxWorldFogTable{{.file = "config/world/worldFogCsv", .key = position()}};

Point WorldMapTable::getPointPos(int id) const {
    const WorldMapPoint* point = getRecord(id);
    return point ? point->place() : Point();
}

const WorldMapPoint* WorldMapTable::getPosRecord(Point at) const {
    auto found = std::ranges::find(*this, at, &WorldMapPoint::place);
    return found == end() ? nullptr : &*found;
}

std::vector<int> WorldMapTable::getPassPointIds(const WorldMapPoint* from, const WorldMapPoint* to) const {
    constexpr int kMostSteps = 6;
    if (!from || !to) return {};
    struct Way {
        const WorldMapPoint* end;
        std::vector<int> ids;
    };
    std::vector<Way> ways{{from, {}}};
    // The start is not entered here, so a search from a point to itself does not come back
    // empty-handed: with a road there and back it yields the neighbour and then the start.
    std::set<int> reached;  // the start may be a step of the way, too
    for (int step = 0; step < kMostSteps; ++step) {
        std::vector<Way> longer;
        for (const Way& before : ways)
            for (int id : before.end->nearId) {
                Way way{getRecord(id), before.ids};
                // The first way to reach a point has the fewest steps, so later ones are dropped.
                // This also stops roads that lead in circles from multiplying the ways.
                if (!way.end || !reached.insert(id).second) continue;
                way.ids.push_back(id);
                if (id == to->id) return way.ids;
                longer.push_back(std::move(way));
            }
        ways = std::move(longer);
    }
    return {};
}

// A point on a border belongs to the square before it.
int WorldFogTable::getFogIndex(Point at) {
    if (at.x < 0 || at.y < 0 || at.x > FORCE_MAP_WIDTH || at.y > FORCE_MAP_HEIGHT) return 0;
    // At least 1, since a coordinate of 0 would otherwise fall into a column or row 0. With 40
    // columns, the point (300, 150) gives column 3 and row 2, hence square 1 × 40 + 3 = 43.
    auto step = [](float way) { return std::max(static_cast<int>(std::ceil(way / kSquare)), 1); };
    return (step(at.y) - 1) * kColumns + step(at.x);
}

const WorldFog* WorldFogTable::getFid(int square) const {
    for (const WorldFog& group : *this)
        if (std::ranges::count(group.fogGroup, square)) return &group;
    return nullptr;
}

std::vector<int> WorldFogTable::getAroundIndex(int square) const {
    std::set<int> groups;
    for (int offset : {kColumns + 1, kColumns, kColumns - 1, 1, -1, 1 - kColumns, -1 - kColumns}) {
        const WorldFog* group = getFid(square + offset);
        // Progress is tested by the chapter, fid, but the result holds the group's own id. The set
        // keeps a group that covers several of these squares from being listed twice.
        if (group && kForceHandler.isForcePass(group->fid)) groups.insert(group->id);
    }
    return {groups.begin(), groups.end()};
}

std::vector<int> WorldFogTable::getAroundIndexList(const std::vector<int>& points) const {
    std::set<int> groups;
    for (int point : points)
        if (int square = getFogIndex(kxWorldMapTable.getPointPos(point)))
            for (int group : getAroundIndex(square)) groups.insert(group);
    return {groups.begin(), groups.end()};
}

}  // namespace kx
