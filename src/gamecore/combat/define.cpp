/*
 * Turns a side and a cell number into a place on the design screen.
 */
#include "gamecore/combat/define.h"

namespace kx {
namespace {
constexpr double kLineY[] = {330, 250.5, 171};
constexpr double kFrontX[2][3] = {{564, 520, 475}, {920, 964, 1009}};
}  // namespace

Point towardsEnemy(ForceType side, Point p, double dist) {
    return {p.x + (side == ForceType::Left ? dist : -dist), p.y};
}

Point getCombatHeroPos(ForceType side, int cell) {
    if (cell < 1 || cell > 9) return {};
    int line = lineOf(cell) - 1;
    return towardsEnemy(side, {kFrontX[side == ForceType::Right][line], kLineY[line]},
                        -kColumnGap * (columnOf(cell) - 1));
}

}  // namespace kx
