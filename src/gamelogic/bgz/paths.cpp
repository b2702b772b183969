/*
 * Computes where the guards, the hero and the leaves of a stage are, and the steps between them.
 * Every route is put together from wayIn and wayOut, so the drawn leaves and the walks agree.
 * Paths hold relative steps, which have to be added up from the hero's cell.
 */
#include "gamelogic/bgz/paths.h"

#include "gamecore/player/bgz.h"

#include <algorithm>

namespace kx::bgz {

static constexpr int kMiddle = 2, kHeroColumn = 2, kGuardColumn = 4;

static int side(int road) { return kMiddle - road; }  // 1: the upper road, -1: the lower one

// `wayIn` leads from the stage's start to a guard, `wayOut` from there to the next stage's start.
static std::vector<Cell> wayIn(int road) {
    if (road == kMiddle) return {{2, 0}};
    return {{1, side(road)}, {1, side(road)}};
}
static std::vector<Cell> wayOut(int road) {
    // Way in and way out together must span kStageColumns and end on row 0. The middle road makes
    // 2 + 8 columns; a side road makes 2 + 2 + 2 + 1 + 1 + 2 and climbs two rows and back.
    if (road == kMiddle) return {{2, 0}, {2, 0}, {2, 0}, {2, 0}};
    return {{2, 0}, {2, 0}, {1, -side(road)}, {1, -side(road)}, {2, 0}};
}

Cell guardCell(int stage, int road) { return {stageStart(stage).column + kGuardColumn, 2 * side(road)}; }

Cell heroCell(int stage, int point) {
    // Must equal the sum of wayIn: on stage 0 road 1 gives column 2, row 2, which is two steps of
    // {1, 1}.
    return point == kAtStart ? stageStart(stage) : Cell{stageStart(stage).column + kHeroColumn, 2 * side(point)};
}

std::vector<Cell> stageCells(int stage) {
    std::vector<Cell> cells{stageStart(stage)};
    for (int road = 1; road <= kBgzRoads; ++road) {
        Cell at = stageStart(stage);
        for (Cell step : getAwardPath(kAtStart, road)) {
            at = {at.column + step.column, at.row + step.row};
            // The roads share cells where they meet, such as column 8 of row 0, and the next
            // stage's start belongs to that stage.
            if (at != stageStart(stage + 1) && !std::ranges::count(cells, at)) cells.push_back(at);
        }
    }
    return cells;
}

std::vector<Cell> getFightPath(int point, int road) {
    std::vector<Cell> path;
    if (point == road) return path;
    // Back to the start first. The steps need no reversing, since those of one way in are all
    // equal: from 1 to 3 is {-1, -1} twice, then {1, -1} twice.
    if (point != kAtStart)
        for (Cell step : wayIn(point)) path.push_back({-step.column, -step.row});
    std::ranges::copy(wayIn(road), std::back_inserter(path));
    return path;
}

std::vector<Cell> getAwardPath(int point, int rightRoad) {
    // A hero in front of a guard goes on along that guard's road; rightRoad counts only at the
    // start.
    int road = point == kAtStart ? rightRoad : point;
    if (road == 0) return {};
    std::vector<Cell> path = getFightPath(point, road);
    std::ranges::copy(wayOut(road), std::back_inserter(path));
    return path;
}

}  // namespace kx::bgz
