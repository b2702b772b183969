#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/settings.h"
#include "gamecore/tables/table.h"

namespace kx {

// An award for everybody once one player of the server has reached the value.
struct RankAward {
    int id = 0;
    ERankType type{};
    std::int64_t value = 0;
    std::string desc;  // a template for the value
    std::vector<Award> awardList;
};
RECORD(RankAward, id, type, value, desc, awardList)

// An award of the server-opening race, for a bracket that begins at this rank.
struct OpsAward {
    int rank = 0;
    std::vector<Award> awardList;
};
RECORD(OpsAward, rank, awardList)

// The minimums for taking part in that race.
struct OpsBase {
    int mainLimit = 0, levelLimit = 0, fvLimit = 0;
};
RECORD(OpsBase, mainLimit, levelLimit, fvLimit)

struct RankAwardTable : Table<RankAward> {
    using Table::Table;
    std::vector<const RankAward*> getRecordsByType(ERankType) const;
    bool isRankAwardByType(ERankType type) const { return !getRecordsByType(type).empty(); }
};
extern RankAwardTable kxRankAwardTable;
extern Table<OpsAward> kxOpsMainTable, kxOpsLevelTable, kxOpsFVTable;
extern Settings<OpsBase> kOpsBaseTable;

std::vector<Award> opsAwards(ERankType, int place);  // empty for a ranking outside that race

}  // namespace kx
