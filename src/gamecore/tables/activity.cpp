/*
 * Defines the tables of the activities and the battle pass, each tied to its file and to the key
 * by which its rows are found.
 */
#include "gamecore/tables/activity.h"

#include "gamecore/tables/get_way_items.h"

namespace kx {

Table<ForceAward> kxForceAwardTable{{.file = "config/activity/forceAwardCsv", .key = position()}};
Table<Sign> kxSignTable{{.file = "config/activity/signCsv", .key = position()}};
// Ordered by day, so that a walk through the table meets the targets from the fewest days to the
// most, whatever the order in the file.
Table<SignTarget> kxSignTargetTable{
    {.file = "config/activity/signTargetCsv", .key = by(&SignTarget::day), .order = ascending(&SignTarget::day)}};
// The wheel also reports its prizes, by type and id, as a source from which those items can be
// had.
Table<Turntable> kxTurntableTable{
    {.file = "config/activity/turntableCsv",
     .key = position(),
     .sources = gives(EItemGetWayType::GetWay_Turntable, &Turntable::type, &Turntable::id)}};

Table<ZhlAward> kxZhlForceTable{{.file = "config/zhanling/zhlForceCsv", .key = by(&ZhlAward::pass)}};
Table<ZhlAward> kxZhlLevelTable{{.file = "config/zhanling/zhlLevelCsv", .key = by(&ZhlAward::pass)}};
Table<ZhlAward> kxZhlPataTable{{.file = "config/zhanling/zhlPataCsv", .key = by(&ZhlAward::pass)}};
Table<ZhlWelfare> kxZhlForceWelfareTable{{.file = "config/zhanling/zhlForceWelfareCsv", .key = by(&ZhlWelfare::count)}};
Table<ZhlWelfare> kxZhlLevelWelfareTable{{.file = "config/zhanling/zhlLevelWelfareCsv", .key = by(&ZhlWelfare::count)}};
Table<ZhlWelfare> kxZhlPataWelfareTable{{.file = "config/zhanling/zhlPataWelfareCsv", .key = by(&ZhlWelfare::count)}};
Settings<ZhlBase> kZhlBaseTable{"config/zhanling/zhlBaseJson"};

}  // namespace kx
