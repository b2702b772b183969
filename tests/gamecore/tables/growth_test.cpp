/*
 * Checks the lookups of the hero, equipment and formation tables against known rows and numbers,
 * including their answers for ids without a row. The suite setup writes a small hero table into a
 * scratch folder and loads it, then loads the other tables from the normal asset folder, so hero
 * names and rarities are made up while the rest is game data. Lookups that depend on the player
 * get their input through play(), which fills global game data that TearDown clears again. The
 * tables stay loaded from test to test, so a test must not change them.
 */
#include "../player/play.h"
#include "gamebase/text_util.h"
#include "gamecore/tables/buffs.h"
#include "gamecore/tables/equip_growth.h"
#include "gamecore/tables/formations.h"
#include "gamecore/tables/hero_art.h"
#include "gamecore/tables/hero_bonds.h"
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/hero_skills.h"
#include "gamecore/tables/resources.h"
#include "platform/log.h"
#include "platform/sys/files.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace kx {
namespace {

// The lookups over the game's own tables, with thirteen heroes of rarities 1, 2, 3, 1, 2 ...
class GrowthTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        std::string columns, heroes;
        // Pass 0 writes the header line and passes 1 to 13 write one hero each. Cells other than
        // id, name and rarity stay empty.
        for (int id = 0; id <= 13; ++id) {
            std::string& row = id ? heroes : columns;
            // The null pointer only selects the type, and the second argument is ignored. Taking
            // the columns from the record keeps the header in step when Hero gains a field.
            forEachField(static_cast<const Hero*>(nullptr), [&](std::string_view name, auto) {
                // The comma goes before a cell, and the start of a line is recognised by the last
                // character. This needs a first column that writes text: after an empty first cell
                // the second would get no comma either, and the cells would shift.
                if (!row.empty() && row.back() != '\n') row += ',';
                // No C++ field can be called int, so the record has int_ where the column is int.
                if (!id) row += name == "int_" ? "int" : name;
                else if (name == "id") row += str(id);
                else if (name == "name") row += str("h", id);
                else if (name == "rarity") row += str((id - 1) % 3 + 1);
            });
            row += '\n';
        }
        // The asset folder points at the scratch folder just while the hero table loads. It has to
        // be put back before the loop below, or the game's own tables would be looked for in the
        // scratch folder.
        std::string assets = assetFolder();
        setAssetFolder(write("config/resource/heroCsv", columns + heroes));
        kxHeroTable.load();
        setAssetFolder(assets);
        // The tables differ in type, so the list names their common base, through which load is
        // called.
        for (DesignFile* table : std::initializer_list<DesignFile*>{&kxHeroLevelUpgradeTable,
                                                                    &kxHeroQualityTable,
                                                                    &kxHeroRarityTable,
                                                                    &kxHeroStarUpgradeTable,
                                                                    &kxHeroXiulianUpgradeTable,
                                                                    &kxHeroAwakeTable,
                                                                    &kxHeroSkillTable,
                                                                    &kxHeroSkillUpgradeTable,
                                                                    &kxHeroAvatarTable,
                                                                    &kxHeroAvatarSoundTable,
                                                                    &kxHeroEffectTable,
                                                                    &kxHeroBuffTable,
                                                                    &kxHeroBuffCardTable,
                                                                    &kxFateEquipTable,
                                                                    &kxFateHeroTable,
                                                                    &kxHeroSoulTable,
                                                                    &kxHeroSoulUpgradeTable,
                                                                    &kxHeroHuijuanTable,
                                                                    &kxEquipLevelUpgradeTable,
                                                                    &kxEquipQualityTable,
                                                                    &kxEquipQualityUpgradeTable,
                                                                    &kxEquipStarUpgradeTable,
                                                                    &kxEquipCuilianUpgradeTable,
                                                                    &kxEquipHoleTable,
                                                                    &kxEquipSuitTable,
                                                                    &kxFormationCsvTable,
                                                                    &kxZhanweiCsvTable,
                                                                    &kxFormationActSkillUpgradeTable,
                                                                    &kxFormationAttrCsvTable,
                                                                    &kxFormationGradeCsvTable,
                                                                    &kxFormationSkillCsvTable,
                                                                    &kxFormationUpgradeCsvTable})
            table->load();
    }
    static void TearDownTestSuite() { std::filesystem::remove_all(folder()); }
    // Without this reset, a test that expects a player without formations would depend on what ran
    // before it.
    void TearDown() override { resetGameData(); }

    static std::string folder() { return writableFolder() + "/growth/"; }
    // Returns the folder, not the file: the setup needs it as asset folder, and the fate test
    // appends the name itself. The name may contain subfolders, which are created first, and gets
    // its ending here.
    static std::string write(std::string_view file, std::string_view text) {
        std::filesystem::path path = str(folder(), file, ".csv");
        std::filesystem::create_directories(path.parent_path());
        EXPECT_TRUE(writeFile(path.string(), text));
        return folder();
    }
};

// Comparing awards as JSON lets a failed check show types, ids and counts.
std::string textOf(const std::vector<Award>& awards) { return toJson(awards); }

TEST_F(GrowthTest, HeroLevelsAndSkillCaps) {
    // Each case is a start level, the number of levels to gain and the experience that takes.
    // Level 100 is the last, so nothing more is needed from there.
    struct {
        int level, levels;
        std::int64_t exp;
    } cases[] = {{1, 1, 5}, {1, 10, 105}, {30, 1, 1000}, {99, 5, 4700000}, {100, 1, 0}, {1000, 10, 0}};
    for (auto& c : cases) EXPECT_EQ(kxHeroLevelUpgradeTable.getExp(c.level, c.levels), c.exp) << c.level;
    // From 95 just five steps are left, so asking for ten costs the same as asking for five.
    EXPECT_EQ(kxHeroLevelUpgradeTable.getExp(95, 10), kxHeroLevelUpgradeTable.getExp(95, 5));
    // Each pair is a skill level and the lowest hero level that allows it, here one more than the
    // skill.
    for (auto [skill, hero] : {std::pair(0, 1), {5, 6}, {10, 11}, {95, 96}, {100, 101}})
        EXPECT_EQ(kxHeroLevelUpgradeTable.getHeroSkillMinLevel(skill), hero);
}

TEST_F(GrowthTest, QualityLevelsAreStepsOfAGrade) {
    // The step counts from 0 within a quality: level 5 is step 4 of quality 2, and level 6 starts
    // quality 3 at step 0.
    struct {
        int level, quality, step;
    } cases[] = {{1, 2, 0},  {5, 2, 4},  {6, 3, 0}, {7, 3, 1},
                 {11, 4, 0}, {60, 8, 9}, {0, 2, 2}, {61, 2, 2}};  // without a row: row 3
    for (auto& c : cases) {
        auto grade = kxHeroQualityTable.exchangeHeroQuality(c.level);
        EXPECT_EQ(std::pair(grade.quality, grade.step), std::pair(c.quality, c.step)) << c.level;
    }
}

TEST_F(GrowthTest, StarsAndComposing) {
    // The need depends on star and step: within star 1, frag goes from 3 at step 0 to 5 at step 5
    // while soul stays 100. Star 8 needs nothing.
    struct {
        int star, step, frag, soul;
    } steps[] = {{1, 0, 3, 100}, {1, 5, 5, 100}, {1, 7, 5, 100}, {4, 7, 20, 400}, {7, 7, 50, 1000}, {8, 0, 0, 0}};
    for (auto& c : steps) {
        auto need = kxHeroStarUpgradeTable.getHeroStarNeed(c.star, c.step);
        EXPECT_EQ(std::pair(need.frag, need.soul), std::pair(c.frag, c.soul)) << c.star << " " << c.step;
    }
    constexpr std::pair<int, int> composing[] = {{0, 0}, {10, 0}, {40, 800}, {80, 1600}};  // by rarity
    // The first three heroes have a rarity equal to their id, so hero % 99 is the index by rarity.
    // Hero 99 has no row and lands on index 0, which expects no cost.
    for (int hero : {1, 2, 3, 99}) {
        auto need = kxHeroStarUpgradeTable.getHeroComposeNeed(hero);
        EXPECT_EQ(std::pair(need.frag, need.soul), composing[hero % 99]) << hero;
    }
}

TEST_F(GrowthTest, AwakeningSumsTheMaterialsOfTheFirstStars) {
    // The two lookups report a miss differently: needCailiao returns an empty list,
    // needCailiaoUnitStar a null pointer, which a caller has to check before reading it.
    EXPECT_EQ(textOf(kxHeroAwakeTable.needCailiao(1002)), R"([{"Type":3,"Id":4050502,"Count":20}])");
    EXPECT_EQ(textOf(*kxHeroAwakeTable.needCailiaoUnitStar(1002, 8)), R"([{"Type":3,"Id":4050502,"Count":60}])");
    EXPECT_EQ(kxHeroAwakeTable.needCailiaoUnitStar(1001, 9), nullptr);
    EXPECT_TRUE(kxHeroAwakeTable.needCailiao(7).empty());
}

TEST_F(GrowthTest, SkillTextsShowWhatTheSkillAdds) {
    HeroSkill skill{
        .descBase = "攻击一人。(30%概率昏迷)随后撤回。", .descLevel = "造成[20%%并附加%d点]伤害。", .growthVar = 10};
    // The four values fit growthVar * level * (t + 1) / 2, where t is level / 5 rounded up. Level
    // 5 has t = 1 and gives 10 * 5 * 2 / 2 = 50; level 6 has t = 2 and jumps to 10 * 6 * 3 / 2 =
    // 90.
    for (auto [level, value] : {std::pair(1, 10.0), {5, 50.0}, {6, 90.0}, {100, 10500.0}})
        EXPECT_EQ(skill.value(level), value);

    // The expected texts use the colour helper too, so the checks are about which pieces get which
    // colour and not about the markup.
    auto white = [](std::string_view text) { return kxUtil::getRichColorString(text, "0xFFFFFF"); };
    auto green = [](std::string_view text) { return kxUtil::getRichColorString(text, "0x0DFF2F"); };
    // Spans in round or square brackets turn green and the rest white. The current text shows the
    // value of level 5, the next text that of level 6. Both the single % of the base text and the
    // %% of the level text come out as one % followed by a space.
    auto label = kxHeroSkillTable.getSkillLabel(5, skill);
    EXPECT_EQ(label.description, white("攻击一人。") + green("(30% 概率昏迷)") + white("随后撤回。"));
    EXPECT_EQ(label.current, white("造成") + green("[20% 并附加50点]") + white("伤害。"));
    EXPECT_EQ(label.next, white("造成") + green("[20% 并附加90点]") + white("伤害。"));

    skill = {.descBase = "攻击(一人）", .descLevel = "伤害%d", .growthVar = 1};  // closed by another bracket; no span
    // The value is 1 * 7 * 3 / 2 = 10.5, which %d shows as 10. A text without a span gets no
    // colour at all, not even white.
    label = kxHeroSkillTable.getSkillLabel(7, skill);
    EXPECT_EQ(label.description + label.current, "攻击(一人）伤害10");
    EXPECT_EQ(kxHeroSkillTable.getSkillLabel(0, skill).next, "");
}

TEST_F(GrowthTest, SkillPrices) {
    // The price runs from the first level to the second, so equal levels cost nothing. There is no
    // price beyond level 100.
    EXPECT_EQ(kxHeroSkillUpgradeTable.getHeroSkillNeedPoint(1, 100), 4075848);
    EXPECT_EQ(kxHeroSkillUpgradeTable.getHeroSkillNeedPoint(9, 11), 20);
    EXPECT_EQ(kxHeroSkillUpgradeTable.getHeroSkillNeedPoint(5, 5), 0);
    EXPECT_EQ(kxHeroSkillUpgradeTable.getHeroSkillLevelUpNeed(101), 0);

    // The money with id 34 is the budget for the fast upgrade. The result is the price of the
    // levels it can pay for, so it changes with the budget as well as with the levels.
    play(R"({"MoneyList": [{"Id": 34, "Count": 1000}]})");
    auto fast = [](int heroLevel, std::vector<int> skills) {
        return kxHeroSkillUpgradeTable.getHeroSkillFastPoint(heroLevel, skills);
    };
    EXPECT_EQ(fast(30, {20, 25, 0}), 940);  // 790 for the first, then two levels of the second
    // Skills at level 0 take no part. With nothing else in the list the answer is this very large
    // price, whereas skills that are all finished or at 0, as in the next check, give 0.
    EXPECT_EQ(fast(30, {0, 0}), 99999999);
    EXPECT_EQ(fast(100, {100, 100, 0}), 0);
    // The finished skill adds nothing, so the answer is the single step from 20 to 21 of the other
    // one.
    EXPECT_EQ(fast(20, {100, 20}), kxHeroSkillUpgradeTable.getHeroSkillLevelUpNeed(21));
    play(R"({"MoneyList": [{"Id": 34, "Count": 15}]})");
    EXPECT_EQ(fast(30, {20, 17}), 20);  // nothing can be paid: the cheapest step
}

TEST_F(GrowthTest, AvatarsAndTheirSounds) {
    std::vector<std::string> log;
    // The listener collects each line so that the test can tell silent misses from those that
    // warn.
    setLogListener([&](LogLevel, std::string_view line) { log.emplace_back(line); });
    EXPECT_EQ(kxHeroAvatarTable.getRecord(0), nullptr);
    EXPECT_EQ(kxHeroAvatarTable.getRecord(1)->focusOffsetY, 76.5);
    // Id 0 gets a default place without a warning, unlike the unknown 777 further down. The silent
    // lookups have to come before the check that the log is empty.
    EXPECT_EQ(kxHeroAvatarTable.getVipHeroPosById(0), Point(560, 203));
    EXPECT_EQ(kxHeroAvatarTable.getVipHeroPosById(2001), Point(560, 203));
    EXPECT_EQ(kxHeroAvatarSoundTable.getSound(110, "die").delay, 0);
    EXPECT_NEAR(kxHeroAvatarSoundTable.getSound(2001, "skill2").delay, 26 / 30.0, 1e-9);
    EXPECT_EQ(kxHeroAvatarSoundTable.getSound(110, "dance").path, "");
    EXPECT_EQ(kxHeroAvatarSoundTable.getAttackSoundRecord(2011, 1)->attackSound, "audio/sound/hit_arrow.mp3");
    EXPECT_TRUE(log.empty());

    EXPECT_EQ(kxHeroAvatarTable.getVipHeroPosById(777), Point(500, 203));  // the first figure answers for it
    EXPECT_EQ(kxHeroAvatarSoundTable.getAttackSoundRecord(777, 3), nullptr);
    // The listener refers to the local log, so it must be removed before that goes out of scope.
    setLogListener({});
    EXPECT_EQ(log, (std::vector<std::string>{"warning: can not find HeroAvatar: 777",
                                             "warning: can not find attackSound: avatarId=777, skillIndex=3"}));
}

TEST_F(GrowthTest, BuffIcons) {
    struct {
        int id;
        bool harmful;
        const char* icon;
    } cases[] = {{1001, true, "image/icon/herobuff/1001.png"},
                 {2001, false, "image/icon/herobuff/2001.png"},
                 {2001, true, "image/icon/herobuff/2001_2.png"},
                 {99, true, "image/combat/battleui/console/energy_congyi.png"}};
    for (auto& c : cases) EXPECT_EQ(kxHeroBuffTable.getBuffIconPath(c.id, c.harmful), c.icon);
    EXPECT_EQ(kxHeroBuffTable.getBuffDesc(0), "无");
}

TEST_F(GrowthTest, FatesAndSouls) {
    std::vector<const FateHero*> fates = kxFateHeroTable.getHeroFateRecord(2001);
    // Stops the test here if the list is shorter, since the next line reads its third entry.
    ASSERT_EQ(fates.size(), 3u);
    EXPECT_GT(fates[0]->id, fates[2]->id);

    std::string rows = "id,hid,name,tid,attr\n";
    // Rows 1 to 13 give tid 7 to heroes 1 to 13, rows 14 to 25 give tid 8 to heroes 1 to 12, and
    // row 26 gives tid 9 to hero 13. Row 28 then repeats hero 3 under tid 7.
    for (int i = 1; i <= 26; ++i)
        rows += str(i, ',', i <= 13 ? i : i - 13, ",,", i <= 13 ? 7 : i < 26 ? 8 : 9, ",{}\n");
    std::string file = write("fates", rows + "27,99,,10,{}\n28,3,,7,{}\n") + "fates";
    // A separate table object leaves the rows of the global one alone. The names it shows still
    // come from the made-up heroes, so the setup must have loaded those.
    FateEquipTable equipFates{{.file = file, .key = position()}};
    equipFates.load();
    // Tid 7 has fourteen rows, and its text stops after thirteen names with dots. The twelve of
    // tid 8 fit without them.
    EXPECT_EQ(equipFates.getFateName(7), "h1,h2,h3,h4,h5,h6,h7,h8,h9,h10,h11,h12,h13......");
    EXPECT_EQ(equipFates.getFateName(8), "h1,h2,h3,h4,h5,h6,h7,h8,h9,h10,h11,h12");
    EXPECT_EQ(equipFates.getFateName(10), "无");  // the only hero is unknown
    // Ids come in file order with repeats kept: rows 3, 16 and 28 give 7, 8, 7. The records of the
    // same hero come the other way round, highest id first.
    EXPECT_EQ(equipFates.getEquipIdByHeroId(3), (std::vector{7, 8, 7}));
    EXPECT_EQ(equipFates.getEquipFateRecord(3).front()->id, 28);
    EXPECT_TRUE(equipFates.isFateEquip(13, 9));
    EXPECT_FALSE(equipFates.isFateEquip(13, 8));

    // Each pair is a country and its number of souls. The index must run from 1 without gaps in
    // list order, and a country without souls gives an empty list.
    for (auto [country, souls] : {std::pair(1, 15), {2, 14}, {3, 15}, {4, 15}, {5, 0}}) {
        auto list = kxHeroSoulTable.getCountryList(static_cast<ECountryType>(country));
        EXPECT_EQ(static_cast<int>(list.size()), souls);
        for (std::size_t i = 0; i < list.size(); ++i) EXPECT_EQ(list[i]->index, static_cast<int>(i) + 1);
    }
    // No soul level may ask for more stars than a hero of the lowest limit can reach, or that hero
    // could never get there.
    for (const HeroRarity& rarity : kxHeroRarityTable)
        for (const HeroSoulUpgrade& level : kxHeroSoulUpgradeTable)
            EXPECT_LE(level.heroStar, rarity.starMax) << level.lvl;
}

TEST_F(GrowthTest, EquipmentLevelsCostGoldUpToThePlayersLevel) {
    // The price stops at the player's level: from 3, ten levels for a player of 8 count as five.
    // At the player's own level one step is still priced, as 30 with player 30 shows, but from 100
    // nothing is. From 95 five steps remain.
    struct {
        int level, levels, player;
        std::int64_t cost;
    } cases[] = {{3, 10, 8, 400}, {30, 1, 30, 2000}, {30, 1, 99, 2000}, {100, 1, 100, 0}, {95, 10, 100, 5 * 16384000}};
    for (auto& c : cases) {
        play(str(R"({"RoleBaseInfo": {"Level": )", c.player, "}}"));
        EXPECT_EQ(kxEquipLevelUpgradeTable.getCost(c.level, c.levels), c.cost) << c.level;
    }
    EXPECT_EQ(textOf(kxEquipQualityUpgradeTable.getRecord(1004, 6)->costList),
              R"([{"Type":3,"Id":4013602,"Count":100},{"Type":1,"Id":12,"Count":1000}])");
    EXPECT_EQ(kxEquipQualityUpgradeTable.getRecord(7, 1), nullptr);
    // Plain bonuses are shown as they are, while percent ones are stored as fractions, so 0.2
    // reads 20%. Each begins with a space.
    EXPECT_EQ(kxEquipSuitTable.calEquipSuit(kxEquipSuitTable.getRecord(1101)->effect4), " 血量+450");
    EXPECT_EQ(kxEquipSuitTable.calEquipSuit({{EAttrType::Violent, EAttrAdditionType::Percent, 0.2}}), " 暴击+20%");
}

TEST_F(GrowthTest, FiveStarPicturesShowFifteenStars) {
    // Five places show up to fifteen stars by replacing a kind from the left: 7 is five of kind 1
    // with two turned into kind 2, and 12 is ten with two turned into kind 3. Larger counts look
    // like 15.
    struct {
        int stars;
        const char* look;
    } cases[] = {// g: grey, 1 to 3: the kind of star
                 {0, "ggggg"}, {3, "111gg"}, {5, "11111"}, {7, "22111"}, {12, "33222"}, {15, "33333"}, {99, "33333"}};
    for (auto& c : cases) {
        std::string look;
        // Grey is tested first, so the picture of a grey star does not matter. A picture with
        // neither ending counts as kind 2.
        for (auto& star : kxEquipStarUpgradeTable.refreshStar(c.stars))
            look += star.grey                              ? 'g'
                    : star.image.ends_with("soulHall.png") ? '1'
                    : star.image.ends_with("star_3.png")   ? '3'
                                                           : '2';
        EXPECT_EQ(look, c.look) << c.stars;
    }
}

TEST_F(GrowthTest, Formations) {
    // Ids have one digit here, so joining them shows the iteration order. Lookups still go by id,
    // whatever that order is.
    std::string order;
    for (auto& formation : kxFormationCsvTable) order += str(formation.id);
    EXPECT_EQ(order, "2143");  // as ranks open them
    EXPECT_EQ(kxFormationCsvTable.getRecord(3)->name, "千山之约");
    EXPECT_EQ(kxFormationCsvTable.getAllSkillId(2), (std::vector{201, 202, 203, 204, 205, 206, 207, 208, 209}));
    EXPECT_TRUE(kxFormationCsvTable.getAllSkillId(5).empty());
    EXPECT_EQ(kxFormationCsvTable.getFormationBigSkillIcon(5), "image/icon/invalid/invald.png");
    // One flag for each of nine places, five of them set for this formation. An unknown formation
    // has no value, so callers must test before dereferencing.
    EXPECT_EQ(*kxZhanweiCsvTable.getFormationSlots(4), (std::array<bool, 9>{1, 0, 1, 1, 0, 1, 0, 1, 0}));
    EXPECT_FALSE(kxZhanweiCsvTable.getFormationSlots(9));

    // The level changes the text of skill 101, while skill 102 shows its description unchanged.
    EXPECT_NE(kxFormationSkillCsvTable.getSkillLabel(101, 3)->find("30点"), std::string::npos);
    EXPECT_EQ(kxFormationSkillCsvTable.getSkillLabel(102, 3), kxFormationSkillCsvTable.getRecord(102)->desc);
    EXPECT_FALSE(kxFormationSkillCsvTable.getSkillLabel(0, 1));

    // The bonuses depend on the player's own formation level, so this check has to run before
    // play() supplies one.
    EXPECT_TRUE(kxFormationAttrCsvTable.calFormationAttr(1).empty());  // the player has none
    play(R"({"FormationInfo": {"FormationList": [{"FormationId": 1, "Level": 13}]}})");
    auto bonuses = kxFormationAttrCsvTable.calFormationAttr(1);
    EXPECT_EQ(std::pair(bonuses[EAttrType::HP], bonuses[EAttrType::Block]), std::pair(1200, 33));
    // The first lookup goes from level to grade, the second from grade to its level. A grade
    // beyond the last gives null.
    EXPECT_EQ(kxFormationGradeCsvTable.getRecord(1, 100)->grade, 9);
    EXPECT_EQ(kxFormationGradeCsvTable.getRecordByGrade(1, 2)->lvl, 20);
    EXPECT_EQ(kxFormationGradeCsvTable.getRecordByGrade(1, 10), nullptr);
}

}  // namespace
}  // namespace kx
