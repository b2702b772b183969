#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/settings.h"
#include "gamecore/tables/table.h"

namespace kx {

struct RankAward {  // for everybody, once somebody on the server has come so far
    int id = 0;
    ERankType type{};
    std::int64_t value = 0;
    std::string desc;  // has a place for the value
    std::vector<Award> awardList;
};
RECORD(RankAward, id, type, value, desc, awardList)

struct OpsAward {  // of the race after a server's opening: from this place on
    int rank = 0;
    std::vector<Award> awardList;
};
RECORD(OpsAward, rank, awardList)

struct OpsBase {  // who takes part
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

std::vector<Award> opsAwards(ERankType, int place);  // none for a ranking that is no part of that race

}  // namespace kx
