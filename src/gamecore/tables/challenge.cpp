/*
 * Defines the tables of the challenge modes, each with its design file, the key that finds its
 * rows and, for some, how its awards are registered as item sources. The rows arrive when
 * loadTables() runs, so the lookups below need that call first. They turn damage, a rank or a map
 * point into the row that applies, with a fixed answer when none fits.
 */
#include "gamecore/tables/challenge.h"

#include "gamecore/tables/data_config.h"
#include "gamecore/tables/get_way_items.h"

namespace kx {

Table<BgzBox> kxBgzBoxTable{{.file = "config/bgz/bgzBoxCsv",
                             .key = position(),
                             .sources = gives(EItemGetWayType::GetWay_Bgz, &BgzBox::awardList)}};
Table<BgzTarget> kxBgzTargetTable{{.file = "config/bgz/bgzTargetCsv",
                                   .key = position(),
                                   .sources = gives(EItemGetWayType::GetWay_Bgz, &BgzTarget::awardList)}};
Settings<BgzBase> kBgzBaseTable{"config/bgz/bgzBaseJson"};

PataPassAwardTable kxPataPassAwardTable{{.file = "config/pata/pataPassAwardCsv",
                                         .key = position(),
                                         .lastBeyond = true,
                                         .sources = gives(EItemGetWayType::GetWay_Pata, &PataPassAward::awardList)}};
Settings<PataBase> kPataBaseTable{"config/pata/pataBaseJson"};

Table<Trial> kxTrailCsvTable{
    {.file = "config/trial/trialCsv", .key = by(&Trial::type), .sources = [](const Trial& row) {
         // The row stores the type before the id, while the registration takes the id first, so
         // award[1] comes before award[0].
         kxGetWayItemTable.addComonItem(row.award[1], EItemGetWayType::GetWay_Trial, EResourceType(row.award[0]));
     }}};
Table<TrialUnlock> kxTrailUnlockCsvTable{{.file = "config/trial/trialUnlockCsv", .key = from(&TrialUnlock::roleLvl)}};
Settings<TrialBase> kTrialBaseTable{"config/trial/trialBaseJson"};

Table<WorldBoss> kxWorldBossTable{{.file = "config/worldBoss/worldBossCsv", .key = position()}};
HurtAwardTable kxWorldBossHurtAwardTable{{.file = "config/worldBoss/worldBossHurtAwardCsv",
                                          .key = grouped(&HurtAward::bossid, &HurtAward::hurt),
                                          .sources = gives(EItemGetWayType::GetWay_WorldBoss, &HurtAward::awardList)}};
BossRankAwardTable kxWorldBossRankAwardTable{
    {.file = "config/worldBoss/worldBossRankAwardCsv",
     .key = grouped(&BossRankAward::bossid, &BossRankAward::rank),
     .sources = gives(EItemGetWayType::GetWay_WorldBoss, &BossRankAward::awardList)}};
Settings<WorldBossBase> kWorldBossBaseTable{"config/worldBoss/worldBossBaseJson"};

VisitTable kxVisitTable{{.file = "config/visit/visitCsv", .key = position()}};
Table<VisitAward> kxVisitAwardTable{{.file = "config/visit/visitAwardCsv",
                                     .key = by(&VisitAward::setId, &VisitAward::id),
                                     .sources = gives(EItemGetWayType::GetWay_Visit, &VisitAward::award)}};
Table<VisitOrder> kxVisitOrderTable{{.file = "config/visit/visitOrderCsv", .key = position()}};
Table<VisitNpc> kxVisitNpcTable{{.file = "config/visit/visitNpcCsv", .key = position()}};
Table<VisitStory> kxVisitStoryTable{{.file = "config/visit/visitStoryCsv", .key = position()}};

// ---- A boss's boxes ----

static constexpr const char* kPlainBox = "image/icon/item/1000401.png";

// Box 1 is the row at index 0. Null for box 0, for a number past the last box and for a boss
// without rows.
const HurtAward* HurtAwardTable::getBox(int boss, int box) const {
    auto boxes = getRecords(boss);
    return box >= 1 && box <= std::ssize(boxes) ? &boxes[box - 1] : nullptr;
}

// Counts the rows whose hurt is at most the damage, which needs them in rising order. With 100,
// 200 and 300, damage 200 stops at index 2 and gives 2 boxes: an exact hit earns the box.
int HurtAwardTable::getBoxCount(int boss, std::int64_t damage) const {
    auto boxes = getRecords(boss);
    return static_cast<int>(std::ranges::upper_bound(boxes, damage, {}, &HurtAward::hurt) - boxes.begin());
}

std::int64_t HurtAwardTable::getLastHurt(int boss, int box) const {
    // A number past the last box is lowered to the last one, while box 0 still finds no row and
    // gives 0.
    const HurtAward* row = getBox(boss, std::min(box, static_cast<int>(getRecords(boss).size())));
    return row ? row->hurt : 0;
}

HurtAwardTable::Next HurtAwardTable::getNextHurtAndIcon(int boss, int box) const {
    // The box is the number already earned, so 0 asks for the first one; after the last, Next
    // keeps its defaults.
    const HurtAward* row = getBox(boss, box + 1);
    return row ? Next{row->hurt, row->icon} : Next{};
}

std::string HurtAwardTable::getBoxIcon(int boss, int box) const {
    const HurtAward* row = getBox(boss, box);
    return row ? row->icon : kPlainBox;
}

std::string HurtAwardTable::getBoxAwardIcon(int boss, int box) const {
    const HurtAward* row = getBox(boss, box);
    if (!row || row->awardList.empty()) return kPlainBox;
    return describe(row->awardList.front().Type, row->awardList.front().Id).icon;
}

std::vector<Award> BossRankAwardTable::getRankAward(int boss, int rank) const {
    auto brackets = getRecords(boss);
    // A row holds the last rank of its bracket, so the first row not below the given rank applies:
    // with rows 1, 3 and 10, rank 2 takes row 3 and rank 11 finds none. A rank under 1 would match
    // the first row, hence its own test.
    auto bracket = std::ranges::lower_bound(brackets, rank, {}, &BossRankAward::rank);
    return rank < 1 || bracket == brackets.end() ? std::vector<Award>() : bracket->awardList;
}

// ---- Visits ----

const VisitCity* VisitTable::getRecordByMapId(int point) const {
    // The table is keyed by position, not by mapId, so this scans the rows and takes the first
    // match.
    auto city = std::ranges::find(*this, point, &VisitCity::mapId);
    return city == end() ? nullptr : &*city;
}

}  // namespace kx
