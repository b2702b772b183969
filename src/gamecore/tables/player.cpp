#include "gamecore/tables/player.h"

namespace kx {

PlayerUpgradeTable kxPlayerUpgradeTable{{.file = "config/playerUpgradeCsv", .key = position(), .lastBeyond = true}};

std::int64_t PlayerUpgradeTable::getExpNeed(int level) const { return getRecord(level + 1)->exp; }

int PlayerUpgradeTable::getLevelAward(int level) const {
    return level >= 1 && level <= size() ? getRecord(level)->tili : 0;
}

}  // namespace kx
