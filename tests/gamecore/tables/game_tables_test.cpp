// The game's own tables: whether they fit together, and what is looked up in them.
#include "../player/play.h"
#include "gamebase/art/skeletons.h"
#include "gamecore/combat/mode.h"
#include "gamecore/player/force_elite.h"
#include "gamecore/player/local_settings.h"
#include "gamecore/tables/activity.h"
#include "gamecore/tables/arena.h"
#include "gamecore/tables/bar.h"
#include "gamecore/tables/buffs.h"
#include "gamecore/tables/campaign.h"
#include "gamecore/tables/challenge.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/equip_growth.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/formations.h"
#include "gamecore/tables/friends.h"
#include "gamecore/tables/function_unlock.h"
#include "gamecore/tables/get_way_items.h"
#include "gamecore/tables/grade_race.h"
#include "gamecore/tables/hero_art.h"
#include "gamecore/tables/hero_bonds.h"
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/hero_skills.h"
#include "gamecore/tables/idle.h"
#include "gamecore/tables/legion.h"
#include "gamecore/tables/overlord.h"
#include "gamecore/tables/peerage.h"
#include "gamecore/tables/player.h"
#include "gamecore/tables/rank.h"
#include "gamecore/tables/resources.h"
#include "gamecore/tables/scene.h"
#include "gamecore/tables/shop.h"
#include "gamecore/tables/talks.h"
#include "gamecore/tables/task.h"
#include "gamecore/tables/texts.h"
#include "gamecore/tables/vip.h"
#include "gamecore/tables/zhanhun.h"
#include "platform/log.h"
#include "platform/sys/random.h"

#include <gtest/gtest.h>

#include <set>

namespace kx {
namespace {

// The tables are loaded once for the whole suite, while the player's data are cleared after each
// test. A test may therefore call play() freely, but must not count on what an earlier one left
// behind.
class GameTables : public testing::Test {
protected:
    static void SetUpTestSuite() { g_DataConfig.init(); }
    void TearDown() override { resetGameData(); }
};

// Sets the player's story progress.
void playStory(int lastLevel) { play(str(R"({"ForceInfo": {"LevelId": )", lastLevel, "}}")); }

// ---- References between tables ----

bool exists(EResourceType type, int id) {
    // Heroes and their fragments share ids, so both are looked up in the hero table. Types without
    // a case of their own go through the general catalogue, which answers with an empty optional
    // for an unknown id.
    switch (type) {
        case EResourceType::Money: return !kxMoneyTable.getRecords(id).empty();  // getRecord would give gold
        case EResourceType::Hero:
        case EResourceType::HeroFrag: return !kxHeroTable.getRecords(id).empty();
        default: return g_DataConfig.getResourceRecord(type, id).has_value();
    }
}

// All resources that a record names, however deep.
template<class T> void checkResources(const T& value, const std::string& where) {
    // The shape of the value picks the branch at compile time: a pair of Type and Id is a
    // resource, another record is searched field by field, and a container item by item. Anything
    // else, such as a number, ends the search.
    if constexpr (requires {
                      value.Type;
                      value.Id;
                  }) {
        // An id of 0 stands for no resource and passes. The lower-case pair below has no such
        // exception.
        EXPECT_TRUE(value.Id == 0 || exists(value.Type, value.Id)) << where << ": " << toJson(value);
    } else if constexpr (Record<T>) {
        // Many records have a type and an id of some other kind. Asking whether exists() accepts
        // them picks out those whose type is a resource type. The fields are still searched
        // afterwards, since such a record may hold more resources.
        if constexpr (requires { exists(value.type, value.id); }) {
            EXPECT_TRUE(exists(value.type, value.id)) << where << ": " << toJson(value);
        }
        // The field's name is added to the path, so a failure tells the table and the way down to
        // the faulty value.
        forEachField(&value, [&](const char* name, auto field) { checkResources(value.*field, where + " " + name); });
    } else if constexpr (!std::is_same_v<T, std::string> && requires { value.begin(); }) {
        for (const auto& item : value) checkResources(item, where);
    }
}
// Each table hands over its records as a container, so the search begins in the branch for
// containers, with the file as the start of the path.
template<class... Tables> void checkAwards(const Tables&... tables) {
    (checkResources(tables.records(), tables.file()), ...);
}

// The tables are listed by hand. A new table with awards or costs is not checked until it is added
// here.
TEST_F(GameTables, AllAwardsAndCostsExist) {
    checkAwards(kxForceAwardTable, kxSignTable, kxSignTargetTable, kxTurntableTable, kxZhlForceTable, kxZhlLevelTable,
                kxZhlPataTable, kxZhlForceWelfareTable, kxRankAwardTable, kxGradeTable, kxOpsMainTable, kxOpsLevelTable,
                kxOpsFVTable, kxBarPoolNormalTable, kxBarPoolFriendTable, kxBarPoolCountryTable, kxBgzBoxTable,
                kxBgzTargetTable, kxPataPassAwardTable, kxWorldBossTable, kxWorldBossHurtAwardTable,
                kxWorldBossRankAwardTable, kxVisitAwardTable, kxVisitNpcTable, kxForceTable, kxForceLevelTable,
                kxForceTargetTable, kxForceEliteTable, kxForceEliteLevelTable, kxFunctionUnlockTable,
                kxIdleChapterTable, kxIdleLevelTable, kxLegionBossTable);
    checkAwards(kxLegionBossHurtAwardTable, kxPeerageTable, kxPeerageDailyTaskTable, kxOverlordExchangeTable,
                kxOverlordLevelAwardTable, kxOverlordRankAwardTable, kxRandBoxTable, kxShop1CsvTable, kxShop2CsvTable,
                kxShop3CsvTable, kxShop4CsvTable, kxShop5CsvTable, kxDailyTaskTable, kxWeekTaskTable,
                kxDailyTaskTargetTable, kxWeekTaskTargetTable, kxMainTaskTable, kxAchieveTaskTable, kxNoviceTask7Table,
                kxNoviceTask14Table, kxNoviceTask7TargetTable, kxNoviceTask14TargetTable, kxNoviceDiscount7Table,
                kxNoviceLogin7Table, kxVipLevelPackTable, kxFreeVipTable, kxVipShopTable, kxHeroQualityTable,
                kxHeroAwakeTable, kxHeroSoulUpgradeTable, kxHeroHuijuanTable, kxEquipQualityUpgradeTable,
                kxEquipStarUpgradeTable, kxEquipCuilianUpgradeTable, kxFormationActSkillUpgradeTable,
                kxFormationGradeCsvTable);
    // These hold one record instead of rows, so the record itself is passed on.
    checkResources(*kArenaBaseTable, "arena");
    checkResources(*kFriendsBaseTable, "friends");
    checkResources(*kLegionBaseTable, "legion");
    checkResources(*kVipBaseTable, "vip");
}

// The column of each row, or each entry of it, is a key of the other table; 0 is none.
template<class From, class Row, class Column, class To>
void refers(const From& from, Column Row::* column, const To& to) {
    // The key becomes a number for the test against 0 and for the message, but the lookup takes it
    // as it is, so columns of an enum type work too. It asks for the list of rows because a single
    // lookup may answer with a stand-by row, as the money table does with gold.
    auto check = [&](auto key) {
        int id = static_cast<int>(key);
        EXPECT_TRUE(!id || !to.getRecords(key).empty()) << from.file() << " has " << id << ", not in " << to.file();
    };
    for (const auto& row : from) {
        // A column that holds a list has each entry checked, another column is checked as one key.
        // The choice is made at compile time, because a plain number has no begin().
        if constexpr (requires { (row.*column).begin(); }) std::ranges::for_each(row.*column, check);
        else check(row.*column);
    }
}

// A reference that is one column into one table gets a refers() line. The loops are for what that
// cannot express: lists inside base records, optional ids, lookups by two keys and boxes of mixed
// content.
TEST_F(GameTables, RowsPointToRows) {
    refers(kxHeroTable, &Hero::avatarId, kxHeroAvatarTable);
    refers(kxHeroTable, &Hero::skillId, kxHeroSkillTable);
    refers(kxHeroSoulTable, &HeroSoul::id, kxHeroTable);
    refers(kxHeroHuijuanTable, &HeroHuijuan::tids, kxHeroTable);
    refers(kxFateHeroTable, &FateHero::hid, kxHeroTable);
    refers(kxFateHeroTable, &FateHero::tid, kxHeroTable);
    refers(kxFateEquipTable, &FateEquip::hid, kxHeroTable);
    refers(kxFateEquipTable, &FateEquip::tid, kxEquipTable);
    refers(kxEquipTable, &Equip::quality, kxEquipQualityTable);
    refers(kxEquipTable, &Equip::suitId, kxEquipSuitTable);
    refers(kxHeroSkillTable, &HeroSkill::hitEffectId, kxHeroEffectTable);
    refers(kxHeroSkillTable, &HeroSkill::riseEffectId, kxHeroEffectTable);
    refers(kxHeroSkillTable, &HeroSkill::flyEffectId, kxHeroEffectTable);
    refers(kxHeroSkillTable, &HeroSkill::targetEffectId, kxHeroEffectTable);
    refers(kxHeroBuffCardTable, &HeroBuffCard::buffid, kxHeroBuffTable);
    refers(kxFormationCsvTable, &Formation::peerageId, kxPeerageTable);
    refers(kxFormationCsvTable, &Formation::actSkill, kxFormationSkillCsvTable);
    refers(kxFormationCsvTable, &Formation::pasSkill, kxFormationSkillCsvTable);

    for (auto* lineUps : {&kxForceNpcTable, &kxForceEliteNpcTable, &kxIdleNpcTable, &kxEventEnemyTable}) {
        refers(*lineUps, &LineUp::p, kxHeroTable);
        refers(*lineUps, &LineUp::zwid, kxZhanweiCsvTable);
        refers(*lineUps, &LineUp::fmid, kxFormationCsvTable);
        // The boss is a place in the line-up counted from 1, with 0 for none: boss 3 needs a hero
        // in p[2]. A place beyond the line-up makes at() throw, which fails the test as well.
        for (const LineUp& row : *lineUps)
            EXPECT_TRUE(!row.boss || row.p.at(row.boss - 1)) << lineUps->file() << " " << row.id;
    }
    for (auto* talks : {&kxGuideTalkTable, &kxForceTalkTable, &kxIdleTalkTable, &kxEventTalkTable})
        refers(*talks, &TalkLine::avatarId, kxHeroAvatarTable);

    refers(kxForceTable, &Force::bigMapId, kxWorldMapTable);
    refers(kxForceTable, &Force::showAvatar, kxHeroAvatarTable);
    refers(kxForceLevelTable, &ForceLevel::fid, kxForceTable);
    refers(kxForceLevelTable, &ForceLevel::sceneId, kSceneTable);
    refers(kxForceLevelTable, &ForceLevel::npcList, kxForceNpcTable);
    refers(kxForceLevelTable, &ForceLevel::talkId, kxForceTalkTable);
    refers(kxForceEliteTable, &ForceElite::mainId, kxForceTable);
    refers(kxForceEliteLevelTable, &ForceEliteLevel::fid, kxForceEliteTable);
    refers(kxForceEliteLevelTable, &ForceEliteLevel::sceneId, kSceneTable);
    refers(kxForceEliteLevelTable, &ForceEliteLevel::npcList, kxForceEliteNpcTable);
    refers(kxWorldMapTable, &WorldMapPoint::nearId, kxWorldMapTable);
    refers(kxIdleChapterTable, &IdleChapter::bigMapId, kxWorldMapTable);
    refers(kxIdleChapterTable, &IdleChapter::sceneId, kxIdleSceneTable);
    refers(kxIdleChapterTable, &IdleChapter::talkId, kxIdleTalkTable);
    refers(kxIdleChapterTable, &IdleChapter::idleEnemy, kxHeroTable);
    refers(kxIdleLevelTable, &IdleLevel::chapterId, kxIdleChapterTable);
    refers(kxIdleLevelTable, &IdleLevel::heroSet, kxIdleNpcTable);
    refers(kxIdleLevelTable, &IdleLevel::sceneId, kSceneTable);
    refers(kxVisitTable, &VisitCity::mainId, kxForceTable);
    refers(kxVisitTable, &VisitCity::mapId, kxWorldMapTable);
    refers(kxVisitNpcTable, &VisitNpc::vid, kxVisitTable);
    // The column is named through LineUp, which the rows of this table build on; refers() takes
    // the row type from the column, not from the table.
    refers(kxVisitNpcTable, &LineUp::p, kxHeroTable);
    refers(kxWorldBossTable, &WorldBoss::bossShow, kxHeroTable);
    refers(kxLegionBossTable, &LegionBoss::tid, kxHeroTable);
    refers(kxCampaignTable, &Campaign::peerageId, kxPeerageTable);
    refers(kxEventBuffCardTable, &EventBuffCard::cid, kxHeroBuffCardTable);
    refers(kxPeerageTalentTable, &PeerageTalent::peerageId, kxPeerageTable);
    refers(kxPeerageUpgradeTaskTable, &PeerageUpgradeTask::peerageId, kxPeerageTable);
    refers(kxPeerageAppointTable, &PeerageAppoint::peerageId, kxPeerageTable);
    // A table may point into itself, as here to the talent that comes before. A first talent has 0
    // and passes.
    refers(kxZhanhunTable, &Zhanhun::preId, kxZhanhunTable);
    refers(kxZhanhunTable, &Zhanhun::type, kxZhanhunTypeTable);
    refers(kxVipShopTable, &VipGoods::referId, kxVipShopTable);
    refers(kxVipChanenlGoodsTable, &VipChannelGoods::goodsId, kxVipShopTable);
    for (int buff : kLegionBaseTable->bless.buffList) EXPECT_TRUE(kxHeroBuffTable.getRecord(buff)) << buff;
    for (auto& buff : kLegionBaseTable->boss.combatBuff)
        EXPECT_TRUE(kxHeroBuffTable.getRecord(buff.buffId)) << buff.buffId;
    for (int buff : kGradeBaseTable->upgrade.buffList) EXPECT_TRUE(kxHeroBuffTable.getRecord(buff)) << buff;
    for (int point : kWorldBossBaseTable->bigMapId) EXPECT_TRUE(kxWorldMapTable.getRecord(point)) << point;
    // The item is optional: a frame without one passes, but an item that is named must exist, even
    // if its number is 0.
    for (auto& frame : kxHeadFrameTable) EXPECT_TRUE(!frame.itemId || kxItemTable.getRecord(*frame.itemId)) << frame.id;

    // Awakening rows are found by plan and level together. A hero who names a plan needs at least
    // its row for level 1.
    for (const Hero& hero : kxHeroTable)
        EXPECT_TRUE(!hero.awakeId || kxHeroAwakeTable.getRecord(hero.awakeId, 1)) << hero.id;
    // There is no exception for 0 here: each piece needs a row for the very quality it starts
    // with.
    for (const Equip& equip : kxEquipTable)
        EXPECT_TRUE(kxEquipQualityUpgradeTable.getRecord(equip.qualityUpId, equip.quality)) << equip.id;
    for (const Item& item : kxItemTable) {
        for (auto& content : item.box) {
            // An entry of three numbers is a resource, type first and then id; an entry of one
            // number is a key of the random boxes. Any other length is an error. The third number
            // is not checked.
            bool found = content.size() == 3 ? exists(EResourceType(content[0]), content[1])
                                             : content.size() == 1 && !kxRandBoxTable.getRecords(content[0]).empty();
            EXPECT_TRUE(found) << item.id;
        }
        for (auto& part : item.itemCompose) EXPECT_TRUE(kxItemTable.getRecord(part.id)) << item.id;
    }
    for (const VisitOrder& order : kxVisitOrderTable) {
        // The two zeros count once in the set, so 27 different values mean 26 different numbers
        // besides 0.
        EXPECT_EQ(std::ranges::count(order.s, 0), 2) << order.id;
        EXPECT_EQ(std::set(order.s.begin(), order.s.end()).size(), 27u) << order.id;
    }
}

TEST_F(GameTables, NoChapterIsHiddenByItsOwnFog) {
    for (const Force& chapter : kxForceTable) {
        auto [x, y] = kxWorldMapTable.getRecord(chapter.bigMapId)->position;
        // The map is cut into squares of 140 by 140, 40 to a row and numbered from 1. The point
        // (280, 140) lies in square 1 * 40 + 2 + 1 = 43.
        int square = y / 140 * 40 + x / 140 + 1;
        auto over = std::ranges::find_if(kxWorldFogTable,
                                         [&](const WorldFog& fog) { return std::ranges::count(fog.fogGroup, square); });
        // A chapter's point may lie in the open or under fog that belongs to an earlier chapter.
        // With an equal or later fid the chapter would be covered by fog that it has to lift
        // itself. The search stops at the first fog over the square.
        EXPECT_TRUE(over == kxWorldFogTable.end() || over->fid < chapter.id) << chapter.name;
    }
}

TEST_F(GameTables, EveryChapterOpensAndClosesWithATalk) {
    for (const Force& chapter : kxForceTable) {
        auto levels = kxForceLevelTable.getRecordsByFid(chapter.id);
        // The talk before a level is entry 0 and the talk after it is entry 1, so the first level
        // is asked for one and the last level for the other. The rows must come in playing order,
        // and a chapter needs at least one level for front() and back().
        EXPECT_TRUE(levels.front().talkId.at(0) && levels.back().talkId.at(1)) << chapter.name;
    }
}

TEST_F(GameTables, TheLastBoxOfAChapterNeedsAllItsStars) {
    for (const Force& chapter : kxForceTable) {
        auto levels = kxForceLevelTable.getRecordsByFid(chapter.id);
        auto withStars = std::ranges::count_if(
            levels, [](const ForceLevel& level) { return kxForceLevelTable.isBigLevel(level.id); });
        // Small levels give no stars and are left out of the count. With 8 big levels the last box
        // has to ask for 3 * 8 = 24: a higher number could not be reached, and a lower one would
        // open the box early.
        EXPECT_EQ(chapter.levelNum.back(), 3 * withStars) << chapter.name;
    }
}

TEST_F(GameTables, HeroesSpeakUnderTheirOwnNames) {
    constexpr int kFirstHero = 1001;
    for (auto* talks : {&kxGuideTalkTable, &kxForceTalkTable, &kxIdleTalkTable, &kxEventTalkTable})
        for (const TalkLine& line : *talks) {
            if (line.avatarId < kFirstHero) continue;  // soldiers lend their figures to others
            // Only the end of the name is compared, so a title may stand before it. From the first
            // hero on, a figure's number must also be a hero's, because the record is used without
            // a check for null.
            EXPECT_TRUE(line.npcName.ends_with(kxHeroTable.getRecord(line.avatarId)->name))
                << line.talkId << " " << line.npcName;
        }
}

TEST_F(GameTables, EveryFigureHasItsSkeleton) {
    for (const HeroAvatar& avatar : kxHeroAvatarTable)
        EXPECT_TRUE(skeletonAt(avatar.bone)) << avatar.avatarId << " " << avatar.bone;
}

// ---- Lookups ----

TEST_F(GameTables, ChaptersHaveAFirstAndALastLevel) {
    // A level's id is its chapter times 1000 plus its place: 3008 is the eighth level of chapter
    // 3.
    EXPECT_EQ(std::pair(g_DataConfig.getMinForceLevelId(1), g_DataConfig.getMaxForceLevelId(3)), std::pair(1001, 3008));
    EXPECT_EQ(std::pair(g_DataConfig.getMinIdleLevelId(1), g_DataConfig.getMaxIdleLevelId(1)), std::pair(1001, 1008));
    EXPECT_EQ(g_DataConfig.getMaxForceEliteLevelId(2), 2005);
    std::string warning;
    // The listener keeps the last line only. It refers to the local string, so it is taken off
    // before the test goes on.
    setLogListener([&](LogLevel, std::string_view line) { warning = line; });
    EXPECT_EQ(g_DataConfig.getMinIdleLevelId(99), 0);
    setLogListener({});
    EXPECT_EQ(warning, "warning: can not find MinIdleLevelId for chapterId: 99");

    resetGameData();
    EXPECT_EQ(combatSkip(COMBAT_TYPE_LOCALTEST), "");  // this type has no chapter limit
    // The gate opens with the chapter's last level. One level short of it the answer is the text
    // shown to the player, and at the last level it is empty, which means that the fight may
    // start.
    for (auto [type, chapter] : {std::pair(COMBAT_TYPE_VISIT, 6), {COMBAT_TYPE_IDLE, 20}}) {
        int last = g_DataConfig.getMaxForceLevelId(chapter);
        playStory(last - 1);
        EXPECT_EQ(combatSkip(type), str("通过主线第", chapter, "章解锁"));
        playStory(last);
        EXPECT_EQ(combatSkip(type), "");
    }
}

TEST_F(GameTables, ResourcesAreDescribedByTheirCatalogue) {
    // An unknown id or type is no failure: it gets an empty name and the icon for invalid things.
    // Fragments show the picture of the whole piece or hero.
    struct {
        EResourceType type;
        int id;
        const char* name;
        const char* icon;
    } cases[] = {{EResourceType::Money, 2, "钻石", "image/icon/money/diamond_big.png"},
                 {EResourceType::Money, 5, "金币", "image/icon/money/gold_big.png"},
                 {EResourceType::Item, 4030201, "1阶青龙之魂", "image/icon/item/4030201.png"},
                 {EResourceType::EquipFrag, 1020101, "铁剑", "image/icon/equip/1020101.png"},
                 {EResourceType::HeroFrag, 2014, "赵云", "image/icon/hero/2014.png"},
                 {EResourceType::Hero, 110, "", "image/icon/hero/daodunbing.png"},  // no hero, but a figure
                 {EResourceType::Item, 7, "", "image/icon/invalid/invald.png"},
                 {EResourceType(99), 1, "", "image/icon/invalid/invald.png"}};
    for (auto& c : cases) {
        Resource resource = describe(c.type, c.id);
        EXPECT_EQ(resource.name + " " + resource.icon, str(c.name, " ", c.icon)) << c.id;
    }
}

TEST_F(GameTables, SourcesAreInLoadOrder) {
    // Writes the kinds as numbers in a row, each with a space after it, so that one comparison
    // covers both the sources and their order.
    auto kinds = [](int id) {
        std::string text;
        for (auto& way : kxGetWayItemTable.getWays(id).ways) text += str(static_cast<int>(way.wayType), ' ');
        return text;
    };
    EXPECT_EQ(kinds(19), "16 ");             // guild coins: many boxes, one entry
    EXPECT_EQ(kinds(2003), "1 7 7 7 2 3 ");  // recruited, won in three levels of the story, sold in two shops
    EXPECT_EQ(kinds(999), "");

    // A small list filled by hand, so that the expected levels do not depend on the game's tables.
    GetWayItems ways;
    // Has just the fields that are needed here, and serves for story levels and elite levels
    // alike.
    struct Level {
        int id, fid;
        std::vector<Award> awardList;
    };
    // The levels go in out of order, so that the answers below show a choice by level and not by
    // the order of adding.
    for (int id : {1004, 1002})
        ways.addForceItem(EItemGetWayType::GetWay_ForceAward, Level{id, 1, {{EResourceType::Item, 7, 1}}});
    for (int id : {2001, 2003, 2002, 2004})
        ways.addForceItem(EItemGetWayType::GetWay_ForceElite, Level{id, 2, {{EResourceType::Item, 7, 1}}});
    // Nothing drops item 8, and the answer is a number above the ids of the levels here.
    EXPECT_EQ(ways.getWaysMaxForce(8), 999999);
    EXPECT_EQ(ways.getWaysMaxForce(7), 1002);                      // the first one to reach
    // With two stars on level 1004 the furthest level to sweep is 1002; with three it is 1004
    // itself.
    for (auto [stars, level] : {std::pair(2, 1002), {3, 1004}}) {  // only three stars can be swept
        play(str(
            R"({"ForceInfo": {"LevelId": 1004, "ForceList": [{"ForceId": 1, "LevelList": [{"LevelId": 1002, "Star": 3},)",
            R"({"LevelId": 1004, "Star": )", stars, R"(}]}]}, "ForceEliteInfo": {"LevelId": 2003}})"));
        EXPECT_EQ(ways.getWaysMaxForce(7), level);
    }
    // Still uses the progress from the last round above, where the elite story stands at 2003.
    // Level 2004 is therefore left out, and the rest come highest first.
    EXPECT_EQ(ways.getWaysForceEliteIds(7), (std::vector{2003, 2002, 2001}));
}

TEST_F(GameTables, FunctionsOpenByLevelAndByStory) {
    // Turns a missing row into an empty name, so that a wrong answer fails the comparison instead
    // of reading through null.
    auto nameOf = [](const FunctionUnlock* row) { return row ? row->name : ""; };
    EXPECT_EQ(kxFunctionUnlockTable.getParterOpenLevel(2), 44);
    EXPECT_EQ(kxFunctionUnlockTable.getParterOpenLevel(4), 0);  // row 68 waits for the story
    EXPECT_EQ(kxFunctionUnlockTable.getUnlockDesc(EFuncType::Visit), "通过第3章解锁");
    EXPECT_EQ(kxFunctionUnlockTable.getUnlockDesc(EFuncType(999)), "");

    // One player for the next answers: level 14, the awards 41 and 43 already taken, and the story
    // at the end of chapter 3.
    play(
        R"({"RoleBaseInfo": {"RoleId": 5, "Level": 14}, "FuncAwardInfo": {"FuncList": [41, 43]}, "ForceInfo": {"LevelId": 3008}})");
    EXPECT_EQ(nameOf(kxFunctionUnlockTable.getNextFunction()), "武将试炼");  // the earlier awards are taken
    EXPECT_EQ(nameOf(kxFunctionUnlockTable.getCurNewFunction(true)), "竞技场");
    EXPECT_EQ(kxFunctionUnlockTable.getCurNewFunction(false), nullptr);

    EXPECT_EQ(nameOf(kxFunctionUnlockTable.getNextMainFunction()), "史诗战役");
    EXPECT_EQ(nameOf(kxFunctionUnlockTable.getMainLevelFunction()), "天下寻访");
    // Once the first function is marked as seen, the same question moves on to the next one,
    // although level and story have not changed.
    kSetHandler.newFunction(EFuncType::Visit).see();
    EXPECT_EQ(nameOf(kxFunctionUnlockTable.getMainLevelFunction()), "魔将讨伐");
    playStory(4001);
    EXPECT_EQ(kxFunctionUnlockTable.getMainLevelFunction(), nullptr);
    play(R"({"RoleBaseInfo": {"Level": 28}})");
    EXPECT_EQ(nameOf(kxFunctionUnlockTable.getCurNewFunction(true)), "军团");  // others open silently
}

TEST_F(GameTables, ExchangePricesRise) {
    using enum EMoneyType;
    // The cost covers the whole batch and starts from the exchanges already made: five more gold
    // exchanges after 20 cost 5 * 50 = 250. A kind without prices costs 0.
    struct {
        EMoneyType id;
        int made, count, cost;
    } batches[] = {
        {Gold, 0, 3, 20}, {Gold, 20, 5, 250}, {Gold, 21, 3, 150}, {BarSoldier, 7, 10, 2400}, {Arena, 0, 3, 0}};
    // Sets the two things that the answers depend on: the exchanges made so far and the diamonds,
    // which are money 2.
    auto exchanged = [](EMoneyType id, int made, std::int64_t diamonds) {
        play(str(R"({"ExchangeList": [{"MoneyType": )", static_cast<int>(id), R"(, "Count": )", made,
                 R"(}], "MoneyList": [{"Id": 2, "Count": )", diamonds, "}]}"));
    };
    for (auto& c : batches) {
        // No diamonds are needed here, as the cost of a batch does not depend on what the player
        // can pay.
        exchanged(c.id, c.made, 0);
        EXPECT_EQ(kxMoneyExchangeTable.getMoneyTypeCostByCount(c.id, c.count), c.cost) << c.made;
    }
    // An empty purse still allows one gold exchange, so the first is free. A count of -1 is
    // treated like 0: both give 9 for 100 diamonds. A kind without prices gives 0, however many
    // diamonds there are.
    struct {
        EMoneyType id;
        int made;
        std::int64_t diamonds;
        int count;
    } affordable[] = {{Gold, 0, 100, 9}, {Gold, 0, 0, 1}, {Gold, 30, 149, 2}, {Gold, -1, 100, 9}, {Arena, 0, 999, 0}};
    for (auto& c : affordable) {
        exchanged(c.id, c.made, c.diamonds);
        EXPECT_EQ(kxMoneyExchangeTable.getMoneyTypeExchangeCount(c.id), c.count) << c.diamonds;
    }
    EXPECT_EQ(kxMoneyExchangeTable.getCostByIdAndCount(Tili, 9), 300);
    // For a single exchange, unlike for a batch, a kind without prices is told apart by -1.
    EXPECT_EQ(kxMoneyExchangeTable.getCostByIdAndCount(Arena, 1), -1);
}

TEST_F(GameTables, EquipmentForAHero) {
    const Hero& zhaoyun = *kxHeroTable.getRecord(2014);
    // These are the only fragments the player has. The fated weapon therefore leads the list
    // without fragments of its own, and the 40 lift one other piece above the rest.
    play(R"({"EquipFragList": [{"Id": 1030101, "Count": 40}]})");
    auto list = kxEquipTable.getNeedShowEquipList(EEquipType::Weapon, zhaoyun);
    // Stops the test if the list is too short, because its first entries are read by index.
    ASSERT_GT(list.size(), 3u);
    EXPECT_EQ(list[0]->name + list[1]->name + list[2]->name,
              "龙胆亮银枪钢刀铁剑");  // the fate piece, most fragments, low quality
    for (const Equip* equip : list) EXPECT_TRUE(std::ranges::count(equip->heroType, EHeroType::STR)) << equip->id;

    // Joins the slot numbers into one text, which checks the number of pieces in the suit and
    // their order together.
    std::string slots;
    for (const Equip* equip : kxEquipTable.getSuitList(1401)) slots += str(static_cast<int>(equip->type));
    EXPECT_EQ(slots, "3456");
    EXPECT_EQ(kxEquipTable.getEquipComposeNeeds(1040113).frag, 50);
    EXPECT_EQ(kxEquipTable.getEquipComposeNeeds(1).frag, 0);
}

TEST_F(GameTables, LevelsFramesAndNames) {
    // The last two levels ask for the same experience, so the need stays where it is at the top.
    // In the next loop, level 101 lies beyond the table and gives 0.
    for (auto [level, exp] : {std::pair(1, 10), {99, 470000}, {100, 470000}})
        EXPECT_EQ(kxPlayerUpgradeTable.getExpNeed(level), exp);
    for (auto [level, tili] : {std::pair(5, 10), {50, 50}, {101, 0}})
        EXPECT_EQ(kxPlayerUpgradeTable.getLevelAward(level), tili);
    // Frame 10 comes second, so the list is not sorted by number.
    EXPECT_EQ(kxHeadFrameTable.getHeadFrameList(), (std::vector{0, 10, 1, 2, 3, 4, 5, 6, 7, 8, 9}));
    // No value means a frame that takes no item, while -1 means that there is no such frame.
    // Callers have to keep the two apart. The picture of an unknown frame is that of frame 0.
    EXPECT_EQ(kxHeadFrameTable.getItemId(0), std::nullopt);
    EXPECT_EQ(kxHeadFrameTable.getItemId(42), -1);
    EXPECT_EQ(kxHeadFrameTable.getHeadFrameId(4021410), 10);
    EXPECT_EQ(kxHeadFrameTable.getHeadFramePath(42), "image/icon/headframe/0.png");
    // The sum is right when the first place gives 20140 and the sixth, which is out of range,
    // gives 0.
    EXPECT_EQ(kxHeroTable.getHeroSkillId(2014, 1) + kxHeroTable.getHeroSkillId(2014, 6), 20140);

    // With the lowest number drawn each time, the name is made of the first entry of both lists.
    // The source is global and has to be put back, or later tests would go on drawing the lowest
    // number.
    setRandomSource([](int low, int) { return low; });
    EXPECT_EQ(kxNameHelper::randomName(), str(kxRandomNameTable.firstNames[0], kxRandomNameTable.lastNames[0]));
    setRandomSource({});
}

}  // namespace
}  // namespace kx
