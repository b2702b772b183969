/*
 * Loads the story and elite tables and answers lookups about chapters, levels and pass-count
 * targets. The level tables also hand their awards to kxGetWayItemTable through their sources
 * callbacks, so that an item can be traced back to the levels that give it. A level id carries its
 * chapter, so queries split it with chapterOfLevel and numberOfLevel, while LevelTable finds the
 * levels of a chapter as one unbroken run of rows. That run depends on the sort by fid and then
 * id. The queries here answer an unknown id with "", 0, -1, null or an empty list.
 */
#include "gamecore/tables/force.h"

#include "gamebase/text_util.h"
#include "gamecore/tables/get_way_items.h"

namespace kx {

ForceTable kxForceTable{{.file = "config/force/forceCsv", .key = position()}};
// The order is more than cosmetic: getRecordsByFid does a binary search on fid, and
// getPassChapterId and getLastLevelId take the last row of a chapter as its highest id.
ForceLevelTable kxForceLevelTable{{.file = "config/force/forceLevelCsv",
                                   .key = by(&ForceLevel::id),
                                   .order = ascending(&ForceLevel::fid, &ForceLevel::id),
                                   .sources = [](const ForceLevel& row) {
                                       // Ordinary levels, with symbol 0, are not registered, so
                                       // they never show up as a source of an item.
                                       if (row.symbol)
                                           kxGetWayItemTable.addForceItem(EItemGetWayType::GetWay_ForceAward, row);
                                   }}};
Table<LineUp> kxForceNpcTable{
    {.file = "config/force/forceNpcCsv", .key = by(&LineUp::id), .warning = "", .fallback = 1001}};
ForceTargetTable kxForceTargetTable{{.file = "config/force/forceTargetCsv", .key = position()}};

Table<ForceElite> kxForceEliteTable{{.file = "config/forceElite/forceEliteCsv", .key = position()}};
LevelTable<ForceEliteLevel> kxForceEliteLevelTable{{.file = "config/forceElite/forceEliteLevelCsv",
                                                    .key = by(&ForceEliteLevel::id),
                                                    .order = ascending(&ForceEliteLevel::fid, &ForceEliteLevel::id),
                                                    .sources = [](const ForceEliteLevel& row) {
                                                        // Unlike the story table, this registers every
                                                        // level. addForceItem reads only Id and Type from
                                                        // each entry, so it takes a Drop as well as an
                                                        // Award.
                                                        kxGetWayItemTable.addForceItem(
                                                            EItemGetWayType::GetWay_ForceElite, row);
                                                    }}};
Table<LineUp> kxForceEliteNpcTable{
    {.file = "config/forceElite/forceEliteNpcCsv", .key = by(&LineUp::id), .fallback = 1001}};
Settings<ForceEliteBase> kForceEliteBaseTable{"config/forceElite/forceEliteBaseJson"};

// Level 12003 becomes "12-3": 12003 / 1000 is 12 and 12003 % 1000 is 3.
std::string levelLabel(int level) { return str(chapterOfLevel(level), '-', numberOfLevel(level)); }

// Chance is dropped on the way, so the result lists possible awards, not guaranteed ones.
std::vector<Award> ForceEliteLevel::awards() const {
    std::vector<Award> all;
    for (const Drop& drop : awardList) all.push_back({drop.Type, drop.Id, drop.Count});
    return all;
}

// ---- Chapters ----

std::string ForceTable::getRecordName(int chapter) const {
    const Force* row = getRecord(chapter);
    return row ? row->name : "";
}

// The last box needs every star of the chapter, so its threshold doubles as the total.
int ForceTable::getAllStars(int chapter) const {
    const Force* row = getRecord(chapter);
    return row ? row->levelNum.back() : 0;
}

int ForceTable::getRoleLevel(int chapter) const {
    const Force* row = getRecord(chapter);
    return row ? row->roleLvl : -1;
}

// Cuts the tip into three parts, before, inside and after the brackets, and colours each one. The
// brackets themselves fall in the green part.
std::string ForceTable::getUnlockTip(int chapter) const {
    constexpr std::string_view kOpens = "【", kCloses = "】", kWhite = "0xFFFFFF", kGreen = "0x0DFF2F";
    const Force* row = getRecord(chapter);
    if (!row) return "";
    std::string_view tip = row->tip;
    // Searching from the front for the opening and from the back for the closing bracket makes one
    // green span, even if the tip holds several pairs.
    std::size_t from = tip.find(kOpens), to = tip.rfind(kCloses);
    // A missing opening bracket gives npos, which is greater than any position, so this test
    // covers both missing and reversed brackets. The tip then goes back without colour codes.
    if (to == tip.npos || from > to) return row->tip;
    // Moves past the closing bracket by its full byte length, as it takes several bytes in UTF-8.
    to += kCloses.size();
    return kxUtil::getRichColorString(tip.substr(0, from), kWhite) +
           kxUtil::getRichColorString(tip.substr(from, to - from), kGreen) +
           kxUtil::getRichColorString(tip.substr(to), kWhite);
}

const WorldMapPoint* ForceTable::getMapRecord(int chapter) const {
    const Force* row = getRecord(chapter);
    return row ? kxWorldMapTable.getRecord(row->bigMapId) : nullptr;
}

// The pointers lead to the table's own rows, in table order, so they must not outlive those rows.
std::vector<const Force*> ForceTable::getForceByBigMapId(int point) const {
    std::vector<const Force*> chapters;
    for (const Force& row : *this)
        if (row.bigMapId == point) chapters.push_back(&row);
    return chapters;
}

// ---- Levels ----

template<class Row> std::span<const Row> LevelTable<Row>::getRecordsByFid(int chapter) const {
    // equal_range needs the rows sorted by fid. A chapter without levels gives an empty span.
    auto [first, last] = std::ranges::equal_range(this->records(), chapter, {}, &Row::fid);
    return {first, last};
}

// Steps to the following number within a chapter, or to number 1 of the next chapter after the
// last level. With eight levels in chapter 1, 1004 leads to 1005 and 1008 to 2001.
template<class Row> int LevelTable<Row>::getNextId(int level) const {
    constexpr int kUsualLevels = 8;
    const Row* row = this->getRecord(level);
    // A level without a row, such as 0 before the first battle, has no chapter to count, so the
    // usual size stands in.
    int count = row ? static_cast<int>(getRecordsByFid(row->fid).size()) : kUsualLevels;
    if (numberOfLevel(level) > count) return 0;
    // Level 0 counts as the end of a chapter 0, which makes the next id (0 + 1) * 1000 + 1 = 1001.
    bool endsChapter = level == 0 || numberOfLevel(level) == count;
    int next = endsChapter ? (chapterOfLevel(level) + 1) * kLevelIds + 1 : level + 1;
    // The computed id may lie beyond the last chapter, so it counts only if it has a row.
    return this->getRecord(next) ? next : 0;
}

// The members of LevelTable are defined in this source file, so other files can link only against
// the row types instantiated here. A new row type needs its own line.
template struct LevelTable<ForceLevel>;
template struct LevelTable<ForceEliteLevel>;

int ForceLevelTable::getForceId(int level) const {
    const ForceLevel* row = getRecord(level);
    return row ? row->fid : -1;
}

int ForceLevelTable::getLevelType(int level) const {
    const ForceLevel* row = getRecord(level);
    return row ? row->symbol : 0;
}

// A level with symbol 2 gives "image/force/force_tag2.png"; ordinary and unknown levels give "".
std::string ForceLevelTable::getRecordTagPath(int level) const {
    return isBigLevel(level) ? str("image/force/force_tag", getLevelType(level), ".png") : "";
}

// Relies on chapters being numbered 1, 2, 3 and so on: passing the last level of chapter 3 gives
// 3, any earlier level of it gives 2.
int ForceLevelTable::getPassChapterId(int level) const {
    const ForceLevel* row = getRecord(level);
    if (!row) return 0;
    // back() is valid here, because the run for row->fid contains at least this row.
    return level == getRecordsByFid(row->fid).back().id ? row->fid : row->fid - 1;
}

int ForceLevelTable::getLastLevelId(int chapter) const {
    auto levels = getRecordsByFid(chapter);
    return levels.empty() ? 0 : numberOfLevel(levels.back().id);
}

// ---- Targets ----

const Award* ForceTargetTable::getTargetAward(int id) const {
    const ForceTarget* row = getRecord(id);
    return row && !row->awardList.empty() ? &row->awardList.front() : nullptr;
}

// Takes the first row in table order whose target is above the total, which is the nearest one as
// long as targets ascend. Null once all targets are reached.
const Award* ForceTargetTable::getNextTargetAward(int passTotal) const {
    auto row = std::ranges::find_if(*this, [&](const ForceTarget& one) { return one.target > passTotal; });
    return row == end() ? nullptr : getTargetAward(row->id);
}

// Matches only a total that hits a target exactly; between two targets it gives null.
const Award* ForceTargetTable::getCurTargetAward(int passTotal) const {
    auto row = std::ranges::find(*this, passTotal, &ForceTarget::target);
    return row == end() ? nullptr : getTargetAward(row->id);
}

std::span<const ForceTarget> ForceTargetTable::getListByTarget(int target) const {
    constexpr int kPage = 4;
    auto row = std::ranges::find(*this, target, &ForceTarget::target);
    if (row == end()) return {};
    // Integer division rounds the index down to the start of its page. With 10 rows, index 9 gives
    // 9 / 4 * 4 = 8, and the page holds min(4, 10 - 8) = 2 rows.
    int first = static_cast<int>(row - begin()) / kPage * kPage;
    return std::span(records()).subspan(first, std::min(kPage, size() - first));
}

}  // namespace kx
