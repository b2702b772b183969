#pragma once
#include "gamecore/award.h"
#include "gamecore/tables/table.h"

namespace kx {

// ---- Player levels ----

struct PlayerUpgrade {
    int lvl = 0;
    std::int64_t exp = 0;  // from the level below to this one
    int tili = 0;          // stamina given on reaching it
};
RECORD(PlayerUpgrade, lvl, exp, tili)

class PlayerUpgradeTable : public Table<PlayerUpgrade> {
public:
    using Table::Table;
    std::int64_t getExpNeed(int level) const;  // for the next level; at the top level, that level's own
    int getLevelAward(int level) const;        // stamina
};
extern PlayerUpgradeTable kxPlayerUpgradeTable;

// ---- Frames around a player's portrait ----

struct HeadFrame {
    int id = 0;
    std::string name, desc, desc2;  // desc2 tells the bonus
    std::string icon;
    std::optional<int> itemId;  // unlocks it; the default frame needs none
    int quality = 0;
    double rate = 0;  // added to attack, defence and HP of the heroes in battle
    int sort = 0;
};
RECORD(HeadFrame, id, name, desc, desc2, icon, itemId, quality, rate, sort)

// The head frames, in display order.
class HeadFrameTable : public Table<HeadFrame> {
public:
    using Table::Table;
    std::optional<int> getItemId(int id) const;  // -1 without a row
    int getHeadFrameId(int itemId) const;        // -1 for an item that unlocks none
    std::string getHeadFramePath(int id) const;
    std::vector<int> getHeadFrameList() const;
};
extern HeadFrameTable kxHeadFrameTable;

// ---- What random boxes may hold; getRecords(pid) gives one box ----

struct RandBoxContent {
    int pid = 0;
    EResourceType type{};
    int id = 0, count = 0;
    int weight = 0;
    bool preview = false;  // shown before the box is opened
};
RECORD(RandBoxContent, pid, type, id, count, weight, preview)

extern Table<RandBoxContent> kxRandBoxTable;

}  // namespace kx
