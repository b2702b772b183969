#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/settings.h"
#include "gamecore/tables/table.h"

namespace kx {

struct ArenaBestRankAward {
    int rank = 0;        // the first rank of its bracket
    double diamond = 0;  // for each rank of the bracket that is reached for the first time
};
RECORD(ArenaBestRankAward, rank, diamond)

struct ArenaDailyAward {
    int rank = 0;       // the last rank of its bracket
    int rankMoney = 0;  // honour a day
    std::string showRank;
};
RECORD(ArenaDailyAward, rank, rankMoney, showRank)

struct ArenaBase {
    int dailyCombatNum = 0;
    std::vector<int> resetDiamond;  // of the day's first, second ... reset
    std::vector<Award> winAwardList, failAwardList;

    int resetPrice(int resetsToday) const;
};
RECORD(ArenaBase, dailyCombatNum, resetDiamond, winAwardList, failAwardList)

extern Table<ArenaBestRankAward> kxArenaBestRankAwardTable;
extern Table<ArenaDailyAward> kxArenaDailyAwardTable;
extern Settings<ArenaBase> kArenaBaseTable;

int arenaDailyHonour(int rank);  // 0 where no bracket covers the rank

}  // namespace kx
