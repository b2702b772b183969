/*
 * Maps points of the world map to numbered squares, squares to fog groups, and finds ways between
 * points. Fog is tied to story chapters: a group opens once its chapter is passed. Square 0 stands
 * for a place off the map, and the functions that work on fog build on this numbering.
 */
#include "gamecore/player/world_map.h"

#include "gamecore/player/story.h"

#include <cmath>
#include <set>

namespace kx::worldMap {

const WorldMapPoint* of(const Force* chapter) { return chapter ? kxWorldMapTable.getRecord(chapter->bigMapId) : nullptr; }

// What lies on a border belongs to the square before it.
int squareAt(Point at) {
    if (at.x < 0 || at.y < 0 || at.x > kSize.width || at.y > kSize.height) return 0;
    // Counts from 1. If a square were 100 wide, 0 and 100 would give 1, and 101 would give 2; the
    // max is needed for 0, which ceil leaves at 0.
    auto step = [](float way) { return std::max(static_cast<int>(std::ceil(way / kSquare)), 1); };
    return (step(at.y) - 1) * kColumns + step(at.x);
}

const WorldFog* fogOf(int square) {
    for (const WorldFog& group : kxWorldFogTable)
        if (std::ranges::find(group.fogGroup, square) != group.fogGroup.end()) return &group;
    return nullptr;
}

std::vector<int> fogAround(int square) {
    // Neighbouring squares often share a group; the set keeps each id once, in ascending order.
    std::set<int> groups;
    for (int offset : {kColumns + 1, kColumns, kColumns - 1, 1, -1, 1 - kColumns, -1 - kColumns}) {
        const WorldFog* group = fogOf(square + offset);
        if (group && kForceHandler.isForcePass(group->fid)) groups.insert(group->id);
    }
    return {groups.begin(), groups.end()};
}

std::vector<int> fogAlong(const std::vector<const WorldMapPoint*>& way) {
    std::set<int> groups;
    // A point off the map has square 0 and is skipped.
    for (const WorldMapPoint* point : way)
        if (int square = squareAt(place(*point))) std::ranges::copy(fogAround(square), std::inserter(groups, groups.end()));
    return {groups.begin(), groups.end()};
}

bool mayGo(const WorldMapPoint& point) {
    const WorldFog* fog = fogOf(squareAt(place(point)));
    // A point under no fog group is free to enter.
    return !fog || kForceHandler.isForcePass(fog->fid);
}

// Breadth-first search over nearId that gives the points after the start, up to and including the
// target, or an empty list if it is more than six steps away. Fog is not considered. The target is
// compared by address, so it must be the table's own row, not a copy.
std::vector<const WorldMapPoint*> way(const WorldMapPoint& from, const WorldMapPoint& to) {
    constexpr int kMostSteps = 6;
    using Way = std::vector<const WorldMapPoint*>;
    std::vector<Way> ways{{&from}};
    std::set<int> reached;  // the start may be a step of the way, too
    for (int step = 0; step < kMostSteps; ++step) {
        std::vector<Way> longer;
        for (const Way& before : ways)
            for (int id : before.back()->nearId) {
                const WorldMapPoint* next = kxWorldMapTable.getRecord(id);
                // A point is kept only the first time it is met. Each round adds one step to the
                // ways, so that first way is also a shortest one, and loops die out.
                if (!next || !reached.insert(id).second) continue;
                Way way = before;
                way.push_back(next);
                if (next == &to) return {way.begin() + 1, way.end()};
                longer.push_back(std::move(way));
            }
        ways = std::move(longer);
    }
    return {};
}

}  // namespace kx::worldMap
