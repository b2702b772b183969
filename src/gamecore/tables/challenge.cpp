#include "gamecore/tables/challenge.h"

#include "gamecore/tables/get_way_items.h"

namespace kx {
using enum EItemGetWayType;

Table<BgzBox> kxBgzBoxTable{{.file = "config/bgz/bgzBoxCsv", .key = position(),
    .sources = gives(GetWay_Bgz, &BgzBox::awardList)}};
Table<BgzTarget> kxBgzTargetTable{{.file = "config/bgz/bgzTargetCsv", .key = position(),
    .sources = gives(GetWay_Bgz, &BgzTarget::awardList)}};
Settings<BgzBase> kBgzBaseTable{"config/bgz/bgzBaseJson"};

Table<PataPassAward> kxPataPassAwardTable{{.file = "config/pata/pataPassAwardCsv", .key = position(), .lastBeyond = true,
    .sources = gives(GetWay_Pata, &PataPassAward::awardList)}};
Settings<PataBase> kPataBaseTable{"config/pata/pataBaseJson"};

Table<Trial> kxTrailCsvTable{{.file = "config/trial/trialCsv", .key = by(&Trial::type),
    .sources = [](const Trial& row) {
        kxGetWayItemTable.addComonItem(row.award[1], GetWay_Trial, EResourceType(row.award[0]));
    }}};
Table<TrialUnlock> kxTrailUnlockCsvTable{{.file = "config/trial/trialUnlockCsv", .key = from(&TrialUnlock::roleLvl)}};
Settings<TrialBase> kTrialBaseTable{"config/trial/trialBaseJson"};

Table<WorldBoss> kxWorldBossTable{{.file = "config/worldBoss/worldBossCsv", .key = position()}};
Table<HurtAward> kxWorldBossHurtAwardTable{{.file = "config/worldBoss/worldBossHurtAwardCsv",
    .key = grouped(&HurtAward::bossid, &HurtAward::hurt), .sources = gives(GetWay_WorldBoss, &HurtAward::awardList)}};
Table<BossRankAward> kxWorldBossRankAwardTable{{.file = "config/worldBoss/worldBossRankAwardCsv",
    .key = grouped(&BossRankAward::bossid, &BossRankAward::rank),
    .sources = gives(GetWay_WorldBoss, &BossRankAward::awardList)}};
Settings<WorldBossBase> kWorldBossBaseTable{"config/worldBoss/worldBossBaseJson"};

Table<VisitCity> kxVisitTable{{.file = "config/visit/visitCsv", .key = position()}};
Table<VisitAward> kxVisitAwardTable{{.file = "config/visit/visitAwardCsv",
    .key = by(&VisitAward::setId, &VisitAward::id),
    .sources = gives(GetWay_Visit, &VisitAward::award)}};
Table<VisitOrder> kxVisitOrderTable{{.file = "config/visit/visitOrderCsv", .key = position()}};
Table<VisitNpc> kxVisitNpcTable{{.file = "config/visit/visitNpcCsv", .key = position()}};
Table<VisitStory> kxVisitStoryTable{{.file = "config/visit/visitStoryCsv", .key = position()}};

}  // namespace kx
