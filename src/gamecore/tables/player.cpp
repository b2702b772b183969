/*
 * Defines the tables of player levels, head frames and random boxes, and the lookups that replace
 * an unknown level or frame with a default.
 */
#include "gamecore/tables/player.h"

namespace kx {

PlayerUpgradeTable kxPlayerUpgradeTable{{.file = "config/playerUpgradeCsv", .key = position()}};
HeadFrameTable kxHeadFrameTable{
    {.file = "config/headFrameCsv", .key = by(&HeadFrame::id), .order = ascending(&HeadFrame::sort)}};
Table<RandBoxContent> kxRandBoxTable{{.file = "config/randBoxCsv", .key = grouped(&RandBoxContent::pid)}};

std::int64_t PlayerUpgradeTable::getExpNeed(int level) const {
    // The row of a level holds the experience that leads up to it, hence level + 1. With 100 rows,
    // levels 99 and 100 both read row 100.
    const PlayerUpgrade* next = getRecord(std::min(level + 1, size()));
    return next ? next->exp : 0;
}

int PlayerUpgradeTable::getLevelAward(int level) const {
    const PlayerUpgrade* row = getRecord(level);
    return row ? row->tili : 0;
}

// An empty optional means that the frame needs no item, which differs from the -1 of an unknown
// frame.
std::optional<int> HeadFrameTable::getItemId(int id) const {
    const HeadFrame* row = getRecord(id);
    return row ? row->itemId : -1;
}

int HeadFrameTable::getHeadFrameId(int itemId) const {
    // A frame without an item holds an empty optional, which equals no number, so it is never
    // found here.
    auto found = std::ranges::find(records(), itemId, &HeadFrame::itemId);
    return found == end() ? -1 : found->id;
}

std::string HeadFrameTable::getHeadFramePath(int id) const {
    const HeadFrame* row = getRecord(id);
    return row ? row->icon : "image/icon/headframe/0.png";
}

std::vector<int> HeadFrameTable::getHeadFrameList() const {
    std::vector<int> ids;
    for (const HeadFrame& row : *this) ids.push_back(row.id);
    return ids;
}

}  // namespace kx
