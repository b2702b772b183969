#include "gamecore/tables/peerage.h"

#include "gamecore/tables/get_way_items.h"

namespace kx {

Table<Peerage> kxPeerageTable{
    {.file = "config/peerage/peerageCsv",
     .key = position(),
     .sources = gives(EItemGetWayType::GetWay_Peerage, &Peerage::dailyAwardList, &Peerage::unlockAwardList)}};
Table<PeerageDailyTask> kxPeerageDailyTaskTable{
    {.file = "config/peerage/peerageDailyTaskCsv",
     .key = position(),
     .sources = gives(EItemGetWayType::GetWay_Peerage, &PeerageDailyTask::award)}};
Table<PeerageUpgradeTask> kxPeerageUpgradeTaskTable{
    {.file = "config/peerage/peerageUpgradeTaskCsv", .key = by(&PeerageUpgradeTask::id)}};
Table<PeerageTalent> kxPeerageTalentTable{{.file = "config/peerage/peerageTalentCsv",
                                           .key = by(&PeerageTalent::id),
                                           .order = ascending(&PeerageTalent::peerageId, &PeerageTalent::index)}};
Table<PeerageAppoint> kxPeerageAppointTable{{.file = "config/peerage/peerageAppointCsv", .key = position()}};
Settings<PeerageBase> kPeerageBaseTable{"config/peerage/peerageBaseJson"};

Table<OverlordExchange> kxOverlordExchangeTable{{.file = "config/overlord/overlordExchangeCsv", .key = position()}};
Table<OverlordLevelAward> kxOverlordLevelAwardTable{
    {.file = "config/overlord/overlordLevelAwardCsv", .key = position()}};
Table<OverlordRankAward> kxOverlordRankAwardTable{
    {.file = "config/overlord/overlordRankAwardCsv", .key = from(&OverlordRankAward::rank)}};
Table<OverlordTask> kxOverlordTaskTable{{.file = "config/overlord/overlordTaskCsv", .key = position()}};
Settings<OverlordBase> kOverlordBaseTable{"config/overlord/overlordBaseJson"};

}  // namespace kx
