/*
 * Holds the arena's award tables and settings, and works out the price of a reset and the daily
 * honour of a rank.
 */
#include "gamecore/tables/arena.h"

#include "gamecore/player/attempts.h"

namespace kx {

Table<ArenaBestRankAward> kxArenaBestRankAwardTable{
    {.file = "config/arena/arenaBestRankAwardCsv", .key = by(&ArenaBestRankAward::rank)}};
Table<ArenaDailyAward> kxArenaDailyAwardTable{
    {.file = "config/arena/arenaDailyAwardCsv", .key = upTo(&ArenaDailyAward::rank)}};
Settings<ArenaBase> kArenaBaseTable{"config/arena/arenaBaseJson"};

int ArenaBase::resetPrice(int resetsToday) const {
    constexpr int kWithoutList = 100;
    return resetDiamond.empty() ? kWithoutList : priceOfNext(resetDiamond, resetsToday);
}

int arenaDailyHonour(int rank) {
    // Rows are keyed by the last rank of their bracket: with brackets ending at 10 and 20, rank 11
    // takes the row of 20. Ranks of 0 or less are kept out of the first bracket.
    const ArenaDailyAward* row = rank > 0 ? kxArenaDailyAwardTable.getRecord(rank) : nullptr;
    return row ? row->rankMoney : 0;
}

}  // namespace kx
