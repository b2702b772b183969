#include "gamecore/tables/idle.h"

#include "gamecore/tables/get_way_items.h"

namespace kx {
using enum EItemGetWayType;

Table<IdleChapter> kxIdleChapterTable{{.file = "config/idle/idleChapterCsv", .key = position(),
    .warning = "", .standIn = 1, .sources = gives(GetWay_Idle, &IdleChapter::awardList)}};
Table<IdleLevel> kxIdleLevelTable{{.file = "config/idle/idleLevelCsv", .key = by(&IdleLevel::id),
    .sources = gives(GetWay_Idle, &IdleLevel::awardList)}};
Table<IdleScene> kxIdleSceneTable{{.file = "config/idle/idleSceneCsv", .key = position(), .warning = "", .standIn = 1}};
Table<LineUp> kxIdleNpcTable{{.file = "config/idle/idleNpcCsv", .key = by(&LineUp::id),
    .warning = "", .standIn = 10101}};
Settings<IdleBase> kIdleBaseTable{"config/idle/idleBaseJson"};

}  // namespace kx
