#pragma once
#include "platform/geometry.h"

#include <vector>

// The map of a floor is a grid of lotus leaves. A stage is ten columns wide; its roads part at its start and meet again
// before the next one.
namespace kx::bgz {

struct Cell {
    int column = 0, row = 0;  // row 0 is the middle road; also a step from one cell to another
    auto operator<=>(const Cell&) const = default;
    Point place() const { return {70. * column, 100. * row}; }
};

inline constexpr int kStageColumns = 10;
inline constexpr int kAtStart = 0;  // a hero's point: the stage's start; 1 to 3 are in front of that road's guard

inline Cell stageStart(int stage) { return {kStageColumns * stage, 0}; }
Cell guardCell(int stage, int road);
Cell heroCell(int stage, int point);
std::vector<Cell> stageCells(int stage);

std::vector<Cell> getFightPath(int point, int road);       // the steps to that road's guard
std::vector<Cell> getAwardPath(int point, int rightRoad);  // to the next stage's start; empty if no road is known

}  // namespace kx::bgz
