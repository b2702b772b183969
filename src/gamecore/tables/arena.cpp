#include "gamecore/tables/arena.h"

namespace kx {

Table<ArenaBestRankAward> kxArenaBestRankAwardTable{
    {.file = "config/arena/arenaBestRankAwardCsv", .key = by(&ArenaBestRankAward::rank)}};
Table<ArenaDailyAward> kxArenaDailyAwardTable{
    {.file = "config/arena/arenaDailyAwardCsv", .key = upTo(&ArenaDailyAward::rank)}};
Settings<ArenaBase> kArenaBaseTable{"config/arena/arenaBaseJson"};

int ArenaBase::resetPrice(int resetsToday) const {
    constexpr int kWithoutList = 100;
    if (resetDiamond.empty()) return kWithoutList;
    return resetDiamond[std::clamp(resetsToday, 0, static_cast<int>(resetDiamond.size()) - 1)];
}

int arenaDailyHonour(int rank) {
    const ArenaDailyAward* row = rank > 0 ? kxArenaDailyAwardTable.getRecord(rank) : nullptr;
    return row ? row->rankMoney : 0;
}

}  // namespace kx
