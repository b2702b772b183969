#pragma once
#include "gamecore/tables/table.h"

#include <array>

namespace kx {

// An enemy team. Its cells are those of the battle grid; ids are rows of the hero table, 0 an empty cell.
struct LineUp {
    int id = 0;
    std::array<int, 9> p{};
    int boss = 0;  // cell of the boss, 0 without one
    int lv = 0, bossLvl = 0;
    double diff = 0, bossDiff = 0;  // strength
    int fmid = 0, zwid = 0;         // formation and position
};
RECORD(LineUp, id, p, boss, lv, bossLvl, diff, bossDiff, fmid, zwid)

}  // namespace kx
