/*
 * Ties the record types of the overlord's season to their design files and to the way a row is
 * found: by its position, or, for rank awards, by the rank at which a bracket begins.
 */
#include "gamecore/tables/overlord.h"

namespace kx {

Table<OverlordExchange> kxOverlordExchangeTable{{.file = "config/overlord/overlordExchangeCsv", .key = position()}};
Table<OverlordLevelAward> kxOverlordLevelAwardTable{
    {.file = "config/overlord/overlordLevelAwardCsv", .key = position()}};
Table<OverlordRankAward> kxOverlordRankAwardTable{
    {.file = "config/overlord/overlordRankAwardCsv", .key = from(&OverlordRankAward::rank)}};
Table<OverlordTask> kxOverlordTaskTable{{.file = "config/overlord/overlordTaskCsv", .key = position()}};
Settings<OverlordBase> kOverlordBaseTable{"config/overlord/overlordBaseJson"};

}  // namespace kx
