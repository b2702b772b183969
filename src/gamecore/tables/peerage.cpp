/*
 * Defines the peerage tables and the one settings record, with the file and the row key of each.
 * Ranks and dispatches also register their award fields as item sources under GetWay_Peerage, so a
 * new award field has to be added to that list as well.
 */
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
// Lookup goes by id, but iteration follows rank and then index, which keeps the talents of one
// rank together.
Table<PeerageTalent> kxPeerageTalentTable{{.file = "config/peerage/peerageTalentCsv",
                                           .key = by(&PeerageTalent::id),
                                           .order = ascending(&PeerageTalent::peerageId, &PeerageTalent::index)}};
Table<PeerageAppoint> kxPeerageAppointTable{{.file = "config/peerage/peerageAppointCsv", .key = position()}};
Settings<PeerageBase> kPeerageBaseTable{"config/peerage/peerageBaseJson"};

}  // namespace kx
