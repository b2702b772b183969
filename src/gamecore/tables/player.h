#pragma once
#include "gamecore/tables/table.h"

namespace kx {

struct PlayerUpgrade {
    int lvl = 0;
    std::int64_t exp = 0;  // from the level below to this one
    int tili = 0;          // stamina given on reaching it
};
RECORD(PlayerUpgrade, lvl, exp, tili)

struct PlayerUpgradeTable : Table<PlayerUpgrade> {
    using Table::Table;
    std::int64_t getExpNeed(int level) const;  // for the next level; at the last one its own
    int getLevelAward(int level) const;
};
extern PlayerUpgradeTable kxPlayerUpgradeTable;

}  // namespace kx
