/*
 * Defines the server-wide rank awards and the three bracket tables of the opening race, and picks
 * the table that belongs to a ranking.
 */
#include "gamecore/tables/rank.h"

namespace kx {

RankAwardTable kxRankAwardTable{{.file = "config/rankAwardCsv", .key = by(&RankAward::type, &RankAward::id)}};
Table<OpsAward> kxOpsMainTable{{.file = "config/openServer/opsMainCsv", .key = from(&OpsAward::rank)}};
Table<OpsAward> kxOpsLevelTable{{.file = "config/openServer/opsLevelCsv", .key = from(&OpsAward::rank)}};
Table<OpsAward> kxOpsFVTable{{.file = "config/openServer/opsFVCsv", .key = from(&OpsAward::rank)}};
Settings<OpsBase> kOpsBaseTable{"config/openServer/opsBaseJson"};

// The pointers lead to the table's own rows, in table order, and own nothing.
std::vector<const RankAward*> RankAwardTable::getRecordsByType(ERankType type) const {
    std::vector<const RankAward*> rows;
    for (const RankAward& row : *this)
        if (row.type == type) rows.push_back(&row);
    return rows;
}

// A bracket row holds only its first rank: with rows for 1 and 4, place 3 gets the row of 1.
// Another ranking leaves the row null and gives an empty list.
std::vector<Award> opsAwards(ERankType type, int place) {
    const OpsAward* row = nullptr;
    if (type == ERankType::Force) row = kxOpsMainTable.getRecord(place);
    if (type == ERankType::RoleLevel) row = kxOpsLevelTable.getRecord(place);
    if (type == ERankType::FV) row = kxOpsFVTable.getRecord(place);
    return row ? row->awardList : std::vector<Award>();
}

}  // namespace kx
