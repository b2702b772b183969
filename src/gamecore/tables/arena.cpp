#include "gamecore/tables/arena.h"

namespace kx {

Table<ArenaBestRankAward> kxArenaBestRankAwardTable{
    {.file = "config/arena/arenaBestRankAwardCsv", .key = by(&ArenaBestRankAward::rank)}};
Table<ArenaDailyAward> kxArenaDailyAwardTable{
    {.file = "config/arena/arenaDailyAwardCsv", .key = upTo(&ArenaDailyAward::rank)}};
Settings<ArenaBase> kArenaBaseTable{"config/arena/arenaBaseJson"};

Table<Grade> kxGradeTable{{.file = "config/crossRace/gradeCsv", .key = position()}};
Settings<GradeBase> kGradeBaseTable{"config/crossRace/gradeBaseJson"};

Table<RankAward> kxRankAwardTable{{.file = "config/rankAwardCsv", .key = by(&RankAward::type, &RankAward::id)}};
Table<OpsAward> kxOpsMainTable{{.file = "config/openServer/opsMainCsv", .key = from(&OpsAward::rank)}};
Table<OpsAward> kxOpsLevelTable{{.file = "config/openServer/opsLevelCsv", .key = from(&OpsAward::rank)}};
Table<OpsAward> kxOpsFVTable{{.file = "config/openServer/opsFVCsv", .key = from(&OpsAward::rank)}};
Settings<OpsBase> kOpsBaseTable{"config/openServer/opsBaseJson"};

}  // namespace kx
