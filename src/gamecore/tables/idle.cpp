#include "gamecore/tables/idle.h"

#include "gamecore/tables/get_way_items.h"

namespace kx {
using enum EItemGetWayType;

IdleChapterTable kxIdleChapterTable{{.file = "config/idle/idleChapterCsv",
                                     .key = position(),
                                     .warning = "",
                                     .standIn = 1,
                                     .sources = gives(GetWay_Idle, &IdleChapter::awardList)}};
IdleLevelTable kxIdleLevelTable{{.file = "config/idle/idleLevelCsv",
                                 .key = by(&IdleLevel::id),
                                 .sources = gives(GetWay_Idle, &IdleLevel::awardList)}};
Table<IdleScene> kxIdleSceneTable{{.file = "config/idle/idleSceneCsv", .key = position(), .warning = "", .standIn = 1}};
Table<LineUp> kxIdleNpcTable{
    {.file = "config/idle/idleNpcCsv", .key = by(&LineUp::id), .warning = "", .standIn = 10101}};
Settings<IdleBase> kIdleBaseTable{"config/idle/idleBaseJson"};

const WorldMapPoint* IdleChapterTable::getMapRecord(int chapter) const {
    const IdleChapter* row = getRecord(chapter);
    return row ? kxWorldMapTable.getRecord(row->bigMapId) : nullptr;
}

int IdleLevelTable::getLevelType(int level) const {
    const IdleLevel* row = getRecord(level);
    return row ? row->type : 0;
}

}  // namespace kx
