#include "gamecore/tables/force.h"

#include "gamecore/tables/get_way_items.h"

namespace kx {
using enum EItemGetWayType;

Table<Force> kxForceTable{{.file = "config/force/forceCsv", .key = position()}};
Table<ForceLevel> kxForceLevelTable{{.file = "config/force/forceLevelCsv", .key = by(&ForceLevel::id),
    .sources = [](const ForceLevel& row) {
        if (row.symbol) kxGetWayItemTable.addForceItem(GetWay_ForceAward, row);
    }}};
Table<LineUp> kxForceNpcTable{{.file = "config/force/forceNpcCsv", .key = by(&LineUp::id),
    .warning = "", .standIn = 1001}};
Table<ForceTarget> kxForceTargetTable{{.file = "config/force/forceTargetCsv", .key = position()}};

Table<ForceElite> kxForceEliteTable{{.file = "config/forceElite/forceEliteCsv", .key = position()}};
Table<ForceEliteLevel> kxForceEliteLevelTable{{.file = "config/forceElite/forceEliteLevelCsv",
    .key = by(&ForceEliteLevel::id),
    .sources = [](const ForceEliteLevel& row) { kxGetWayItemTable.addForceItem(GetWay_ForceElite, row); }}};
Table<LineUp> kxForceEliteNpcTable{{.file = "config/forceElite/forceEliteNpcCsv", .key = by(&LineUp::id),
    .standIn = 1001}};
Settings<ForceEliteBase> kForceEliteBaseTable{"config/forceElite/forceEliteBaseJson"};

Table<WorldMapPoint> kxWorldMapTable{{.file = "config/world/worldMapCsv", .key = by(&WorldMapPoint::id)}};
Table<WorldFog> kxWorldFogTable{{.file = "config/world/worldFogCsv", .key = position()}};

}  // namespace kx
