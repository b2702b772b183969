/*
 * Keeps the list of all design files and loads them in a fixed order. Each file adds itself to the
 * list when constructed and leaves it when destroyed, so no central list of objects has to be
 * maintained. loadTables() sorts the registered files by their place in kOrder and calls load() on
 * each, which replaces the content; read() supplies the text and turns a missing file into a
 * TableError.
 */
#include "gamecore/tables/design_file.h"

#include "gamecore/tables/get_way_items.h"
#include "platform/sys/files.h"
#include "platform/text.h"

#include <algorithm>
#include <vector>

namespace kx {
namespace {

// A function, because tables register during static initialisation.
std::vector<DesignFile*>& files() {
    // Built on first use, so it exists whichever source file is initialised first. As the first
    // constructor of a DesignFile creates it, it is complete before any static table is, and is
    // therefore destroyed after them: the destructors can still erase from it.
    static std::vector<DesignFile*> list;
    return list;
}

// The load order of the files under config/; unlisted files follow. Item sources are registered in this order, and when
// one kind of source gives an id under two resource types, the first is kept.
constexpr std::string_view kOrder[] = {
    "activity/forceAwardCsv",
    "activity/signCsv",
    "activity/signTargetCsv",
    "activity/turntableCsv",
    "zhanling/zhlForceCsv",
    "zhanling/zhlForceWelfareCsv",
    "zhanling/zhlLevelCsv",
    "zhanling/zhlLevelWelfareCsv",
    "zhanling/zhlPataCsv",
    "zhanling/zhlPataWelfareCsv",
    "arena/arenaBestRankAwardCsv",
    "arena/arenaDailyAwardCsv",
    "bar/barProbabilityCsv",
    "bar/barPoolCountryCsv",
    "bar/barPoolFriendCsv",
    "bar/barPoolNormalCsv",
    "bgz/bgzBoxCsv",
    "bgz/bgzTargetCsv",
    "equip/equipCuilianUpgradeCsv",
    "equip/equipHoleCsv",
    "equip/equipLevelUpgradeCsv",
    "equip/equipQualityCsv",
    "equip/equipQualityUpgradeCsv",
    "equip/equipStarUpgradeCsv",
    "equip/equipSuitCsv",
    "resource/equipCsv",
    "resource/heroCsv",
    "resource/itemCsv",
    "resource/moneyCsv",
    "resource/moneyExchangeCsv",
    "resource/propsCsv",
    "campaign/campaignCsv",
    "campaign/earthCsv",
    "campaign/eventBoxCsv",
    "campaign/eventBuffCardCsv",
    "campaign/eventEnemyCsv",
    "campaign/eventHelperCsv",
    "campaign/eventTalkCsv",
    "force/forceCsv",
    "force/forceLevelCsv",
    "force/forceTalkCsv",
    "force/forceNpcCsv",
    "force/forceTargetCsv",
    "world/worldFogCsv",
    "forceElite/forceEliteCsv",
    "forceElite/forceEliteLevelCsv",
    "forceElite/forceEliteNpcCsv",
    "formation/formationCsv",
    "formation/formationActSkillUpgradeCsv",
    "formation/formationAttrCsv",
    "formation/formationGradeCsv",
    "formation/formationSkillCsv",
    "formation/formationUpgradeCsv",
    "zhanhun/zhanhunCsv",
    "crossRace/gradeCsv",
    "hero/fateEquipCsv",
    "hero/fateHeroCsv",
    "hero/heroBuffCsv",
    "hero/heroEffectCsv",
    "hero/heroAvatarCsv",
    "hero/heroAvatarSoundCsv",
    "hero/heroAwakeCsv",
    "hero/heroLevelUpgradeCsv",
    "hero/heroQualityCsv",
    "hero/heroRarityCsv",
    "hero/heroSkillCsv",
    "hero/heroSkillUpgradeCsv",
    "hero/heroSoulCsv",
    "hero/heroSoulUpgradeCsv",
    "hero/heroStarUpgradeCsv",
    "hero/heroXiulianUpgradeCsv",
    "hero/heroBuffCardCsv",
    "idle/idleChapterCsv",
    "idle/idleSceneCsv",
    "idle/idleLevelCsv",
    "idle/idleNpcCsv",
    "idle/idleTalkCsv",
    "trial/trialCsv",
    "trial/trialUnlockCsv",
    "shop/shop1Csv",
    "shop/shop2Csv",
    "shop/shop3Csv",
    "shop/shop4Csv",
    "shop/shop5Csv",
    "shop/shopBaseCsv",
    "functionUnlockCsv",
    "playerUpgradeCsv",
    "pata/pataPassAwardCsv",
    "randBoxCsv",
    "randomNameCsv",
    "rankAwardCsv",
    "legion/legionLevelCsv",
    "legion/legionBlessCsv",
    "legion/legionBossCsv",
    "legion/legionBossHurtAwardCsv",
    "legion/legionUnlockCsv",
    "logTempCsv",
    "npc/npcShowCsv",
    "task/achieveTaskCsv",
    "task/dailyTaskCsv",
    "task/dailyTaskTargetCsv",
    "task/weekTaskCsv",
    "task/weekTaskTargetCsv",
    "task/mainTaskCsv",
    "task/noviceDiscount7Csv",
    "task/noviceLogin7Csv",
    "task/noviceTask14Csv",
    "task/noviceTask14TargetCsv",
    "task/noviceTask7Csv",
    "task/noviceTask7TargetCsv",
    "task/taskClientCsv",
    "vip/freeVipCsv",
    "vip/vipCsv",
    "vip/vipLevelPackCsv",
    "vip/vipShopCsv",
    "vip/viptdescCsv",
    "vip/vipShopChannelCsv",
    "world/worldMapCsv",
    "worldBoss/worldBossCsv",
    "worldBoss/worldBossHurtAwardCsv",
    "worldBoss/worldBossRankAwardCsv",
    "peerage/peerageCsv",
    "peerage/peerageDailyTaskCsv",
    "peerage/peerageUpgradeTaskCsv",
    "peerage/peerageTalentCsv",
    "peerage/peerageAppointCsv",
    "overlord/overlordExchangeCsv",
    "overlord/overlordLevelAwardCsv",
    "overlord/overlordRankAwardCsv",
    "overlord/overlordTaskCsv",
    "openServer/opsFVCsv",
    "openServer/opsLevelCsv",
    "openServer/opsMainCsv",
    "visit/visitCsv",
    "visit/visitAwardCsv",
    "guideTalkCsv",
    "headFrameCsv",
    "processCsv",
    "scrollTempCsv",
};

// Drops the text up to the first slash, so "config/bgz/bgzBoxCsv" is looked up as "bgz/bgzBoxCsv"
// and gives 16. An unlisted name gives the length of kOrder, which is beyond every listed place.
// The match is exact, so a misspelt entry raises no error but sends its file to the end.
std::size_t place(std::string_view file) { return std::ranges::find(kOrder, file.substr(file.find('/') + 1)) - kOrder; }

}  // namespace

// Only the pointer is stored here. The derived object is not built yet, so load() must wait for
// loadTables().
DesignFile::DesignFile(std::string_view file) : m_file(file) { files().push_back(this); }
// Without this the list would keep a pointer to a dead object, and the next loadTables() would
// call through it.
DesignFile::~DesignFile() { std::erase(files(), this); }

std::string DesignFile::read(std::string_view ending) const {
    auto text = readFile(m_file + std::string(ending));
    // The message holds the full name with its ending, since one file may be read under several
    // endings.
    if (!text) throw TableError(str(m_file, ending, ": the file is missing"));
    return std::move(*text);
}

void loadTables() {
    // Loading registers the item sources again, so those of an earlier load must go first or they
    // would remain beside the new ones.
    kxGetWayItemTable.clear();
    std::vector<std::pair<std::size_t, DesignFile*>> sorted;
    for (DesignFile* file : files()) sorted.emplace_back(place(file->file()), file);
    // Unlisted files share one place, and the stable sort leaves them in order of registration.
    // Between source files that order is not fixed by the language, so a table that must load
    // before another needs an entry in kOrder.
    std::ranges::stable_sort(sorted, {}, &std::pair<std::size_t, DesignFile*>::first);
    // An exception from load() ends the loop: files before it already have their new content, and
    // those after it keep what they had.
    for (auto& [place, file] : sorted) file->load();
}

}  // namespace kx
