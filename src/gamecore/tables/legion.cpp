/*
 * Defines the guild's tables and settings and answers two questions about guild levels. Boss
 * damage awards are also declared as sources of items.
 */
#include "gamecore/tables/legion.h"

#include "gamecore/tables/get_way_items.h"

namespace kx {

LegionLevelTable kxLegionLevelTable{{.file = "config/legion/legionLevelCsv", .key = position()}};
Table<LegionBless> kxLegionBlessTable{{.file = "config/legion/legionBlessCsv", .key = position()}};
Table<LegionBoss> kxLegionBossTable{{.file = "config/legion/legionBossCsv", .key = position()}};
// A boss can have several award rows, so they are grouped by boss, with the damage as the second
// key.
HurtAwardTable kxLegionBossHurtAwardTable{{.file = "config/legion/legionBossHurtAwardCsv",
                                           .key = grouped(&HurtAward::bossid, &HurtAward::hurt),
                                           .sources = gives(EItemGetWayType::GetWay_Legion, &HurtAward::awardList)}};
Table<LegionUnlock> kxLegionUnlockTable{{.file = "config/legion/legionUnlockCsv", .key = by(&LegionUnlock::func)}};
Settings<LegionBase> kLegionBaseTable{"config/legion/legionBaseJson"};

int LegionLevelTable::getMaxLevel() const {
    // Starting from 1 gives an empty table a valid level. The scan compares all rows, so their
    // order does not matter.
    int highest = 1;
    for (const LegionLevel& row : *this) highest = std::max(highest, row.level);
    return highest;
}

int LegionLevelTable::getExpByLevel(int level) const {
    const LegionLevel* row = getRecord(level);
    return row ? row->exp : 0;
}

}  // namespace kx
