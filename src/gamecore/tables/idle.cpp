/*
 * Loads the chapters, levels, scenes and units of the idle expedition and resolves links between
 * them. Chapters, scenes and units have a fallback row for unknown ids, while levels have none, so
 * a level lookup can return null and its callers must expect that. Chapter and level awards are
 * also declared as sources of items.
 */
#include "gamecore/tables/idle.h"

#include "gamecore/player/attempts.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/get_way_items.h"

namespace kx {

IdleChapterTable kxIdleChapterTable{{.file = "config/idle/idleChapterCsv",
                                     .key = position(),
                                     .warning = "",
                                     .fallback = 1,
                                     .sources = gives(EItemGetWayType::GetWay_Idle, &IdleChapter::awardList)}};
IdleLevelTable kxIdleLevelTable{{.file = "config/idle/idleLevelCsv",
                                 .key = by(&IdleLevel::id),
                                 .sources = gives(EItemGetWayType::GetWay_Idle, &IdleLevel::awardList)}};
Table<IdleScene> kxIdleSceneTable{
    {.file = "config/idle/idleSceneCsv", .key = position(), .warning = "", .fallback = 1}};
Table<LineUp> kxIdleNpcTable{
    {.file = "config/idle/idleNpcCsv", .key = by(&LineUp::id), .warning = "", .fallback = 10101}};
Settings<IdleBase> kIdleBaseTable{"config/idle/idleBaseJson"};

int IdleBase::FastGain::price(int usedToday) const { return priceOfNext(cost, usedToday); }

std::string IdleChapterTable::getRecordName(int chapter) const {
    // An unknown chapter takes the name of chapter 1; the empty name remains for when even that
    // row is absent.
    const IdleChapter* row = getRecord(chapter);
    return row ? row->name : "";
}

const WorldMapPoint* IdleChapterTable::getMapRecord(int chapter) const {
    const IdleChapter* row = getRecord(chapter);
    return row ? kxWorldMapTable.getRecord(row->bigMapId) : nullptr;
}

const IdleLevel* IdleLevelTable::getRecordByChapterAndIndex(int chapter, int index) const {
    // Chapter 3, index 12 becomes id 3012. An index of 1000 or more would run into the ids of the
    // next chapter.
    return getRecord(chapter * kLevelIds + index);
}

int IdleLevelTable::getLevelType(int level) const {
    const IdleLevel* row = getRecord(level);
    // An unknown level counts as ordinary, so isBigLevel is false for it.
    return row ? row->type : 0;
}

}  // namespace kx
