/*
 * Plays the game with simulated newcomers over days to judge its balance: how fast they progress,
 * which functions open, where they win and where they are stopped. The month:: functions make the
 * player's choices, and a seed gives each newcomer a different course. Since luck varies, the
 * newcomer tests compare totals over several seeds with a threshold. The last fixture starts from
 * a well-supplied role instead and checks that the late chapters can be won at all.
 */
#include "gamecore/constants.h"
#include "gamecore/player/idle.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/function_unlock.h"
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/idle.h"
#include "gamecore/tables/resources.h"
#include "newcomer.h"

#include <ranges>

namespace kx {
namespace {

// One player has more luck with his heroes than another, so his progress is judged together with that of the others.
TEST(MonthOfPlay, DaysBringProgressAndFunctionsOpenThroughThreeWeeks) {
    constexpr int kPlayers = 3;
    int daysInVain = 0, daysHeldByEnemies = 0, chapters = 0;
    for (std::uint64_t seed = 1; seed <= kPlayers; ++seed) {
        SCOPED_TRACE(seed);
        Newcomer newcomer(seed);
        month::Player& player = newcomer.player;
        ASSERT_EQ(player.read<HeroList>().size(), 1u);
        month::DaySummary before;
        int lastOpening = 0;
        for (int day = 1; day <= month::kDays; ++day) {
            month::DaySummary summary = month::playDay(player);
            // A day is in vain if neither the role's level nor the story has moved since the day
            // before. The first day is compared with an empty summary.
            daysInVain += summary.level == before.level && summary.storyLevel == before.storyLevel;
            if (!summary.opened.empty()) lastOpening = day;
            int nextChapter = chapterOfLevel(kxForceLevelTable.getNextId(summary.storyLevel));
            // The role's level already opens the chapter of the next story level, so the enemies
            // stopped the player and not the level.
            daysHeldByEnemies += kxForceTable.getRoleLevel(nextChapter) <= summary.level;
            before = summary;
        }
        chapters += chapterOfLevel(before.storyLevel);
        for (const FunctionUnlock& function : kxFunctionUnlockTable)
            EXPECT_TRUE(player.hasOpened(function.id)) << function.name;
        // New functions must still open in the third week.
        EXPECT_GT(lastOpening, 14);

        for (const char* mode : {"story", "elite", "idle", "tower", "floors", "visits", "ranked race", "campaign 100",
                                 "trial 1", "trial 2", "trial 3", "trial 4", "trial 5"})
            EXPECT_TRUE(player.tallies().contains(mode) && player.tallies().at(mode).wonOnFirstDay) << mode;
        // A mode won nearly every time asks nothing of the player. At least one fight in twenty or
        // so has to be lost.
        for (const char* mode : {"story", "elite", "ranked race", "tower", "trial 1", "trial 2", "trial 4"}) {
            const month::Tally& tally = player.tallies().at(mode);
            EXPECT_LT(static_cast<double>(tally.wins) / tally.fights, 0.95) << mode;
        }
    }
    // One day in vain per player on average; a lucky player may make up for another.
    EXPECT_LE(daysInVain, kPlayers);
    EXPECT_GT(daysHeldByEnemies, kPlayers * month::kDays / 2)
        << "the other days end at a chapter that the level does not open";
    // The players must pass chapter 35 on average, a total above 105 for the three.
    EXPECT_GT(chapters, kPlayers * 35);
}

// Some lose to the first player whom they challenge, and challenge nobody else on that day.
TEST(FirstDay, BringsMostNewcomersAVictoryInTheArena) {
    constexpr int kNewcomers = 10;
    int winners = 0;
    for (std::uint64_t seed = 1; seed <= kNewcomers; ++seed) {
        Newcomer newcomer(seed);
        month::playDay(newcomer.player);
        winners += newcomer.player.tallies().at("arena").wonOnFirstDay;
    }
    EXPECT_GT(winners, kNewcomers / 2);
}

// The newcomers use no other mode and buy no stamina. Three days are enough for most; a few have no luck.
// line_ups_test.cpp shows where a team without upgrades is stopped.
TEST(FirstTenChapters, TheStoryAndItsTasksPayForTheGrowthThatTheyNeed) {
    constexpr int kNewcomers = 5, kSessions = 9;
    constexpr double kBetweenSessions = kDay / 3;
    int arrived = 0;
    for (std::uint64_t seed = 1; seed <= kNewcomers; ++seed) {
        Newcomer newcomer(seed);
        month::Player& player = newcomer.player;
        // Nine sessions a third of a day apart span three days.
        for (int i = 0; i < kSessions; ++i, world().advanceClock(kBetweenSessions)) {
            // Grows before each attempt, so that what the last fight brought is spent on the next.
            // The loop ends when the story advances no further, and sweeping comes after it.
            do month::grow(player);
            while (month::advanceStory(player));
            month::sweepStory(player);
        }
        arrived += player.read<ForceInfo>().LevelId >= g_DataConfig.getMaxForceLevelId(10);
    }
    // At least three of the five.
    EXPECT_GT(arrived, kNewcomers / 2);
}

// Five heroes with materials for all the growth that the lord's level allows, the suits that the mystery shop sells at
// that level, and a noble rank to match. They go without gems and without the equipment of their fates.
struct LaterChapters : Newcomer {
    static constexpr int kFirst = 11;
    static constexpr int kHeroes[] = {1001, 2001, 2002, 2004, 3006};

    LaterChapters() {
        constexpr std::int64_t kPlenty = 100'000'000'000;
        constexpr int kMaterials = 1'000'000;
        using enum EMoneyType;
        for (EMoneyType type :
             {HeroExp, SkillExp, HeroSoul, Gold, EquipSoul, EquipCuilian, FormationExp, HeroHall, Zhanhun})
            give({money(type, kPlenty)});
        // Items that hold a box or attributes are left out, so the supply consists of the plain
        // ones.
        for (const Item& item : kxItemTable)
            if (item.box.empty() && item.attr.empty()) give({{EResourceType::Item, item.id, kMaterials}});
        for (int hero : kHeroes) give({{EResourceType::Hero, hero, 1}, {EResourceType::HeroFrag, hero, kMaterials}});
        commands::setChapter(role().id(), kFirst);
    }

    void giveSuits(int quality) {
        // Stores the new quality and compares the old one, so repeated calls at the same quality
        // give nothing more. The starting 0 differs from every quality that growTo() asks for.
        if (std::exchange(suitQuality, quality) == quality) return;
        // Goes through the heroes one by one, so two heroes of the same type each get their own
        // set.
        for (int hero : kHeroes)
            for (const Equip& piece : kxEquipTable)
                if (piece.quality == quality && piece.suitId &&
                    std::ranges::count(piece.heroType, kxHeroTable.getRecord(hero)->heroType))
                    give({{EResourceType::Equip, piece.id, 1}});
    }

    // Level, rank and suits come first because the growth functions work with what they find.
    // Level 60, for example, gives rank 15 and suits of quality 5.
    void growTo(int level) {
        constexpr int kLevelsARank = 4;
        commands::setLevel(role().id(), level);
        commands::edit(role().id(), [=](Role& lord) { lord.record<RoleBaseInfo>().PeerageId = level / kLevelsARank; });
        giveSuits(level < 40 ? 4 : level < 70 ? 5 : level < 85 ? 6 : 7);
        for (auto grow : {month::growHeroes, month::growEquipment, month::growFormations}) grow(player);
    }

    int suitQuality = 0;
};

TEST_F(LaterChapters, AllCanBeWonByATeamThatTheTablesAllow) {
    constexpr int kTries = 5, kLevelsAbove = 10;
    // The records stand in the order of their chapters, so dropping ten begins at chapter 11,
    // where the fixture has put the role.
    for (const Force& chapter : kxForceTable.records() | std::views::drop(kFirst - 1)) {
        growTo(std::min(chapter.roleLvl + kLevelsAbove, MAX_ROLE_LEVEL));
        int last = g_DataConfig.getMaxForceLevelId(chapter.id);
        for (int i = 0; i < kTries && player.read<ForceInfo>().LevelId < last; ++i) {
            // Topped up before each try, so that a failure means a lost fight and not a lack of
            // Tili.
            give({money(EMoneyType::Tili, 100)});
            month::advanceStory(player);
        }
        // Stops at the first chapter that can't be won, since the later ones lie behind it.
        ASSERT_GE(player.read<ForceInfo>().LevelId, last);
    }
}

TEST_F(LaterChapters, TheIdleExpeditionCanBeWonToItsEnd) {
    growTo(60);
    month::playIdle(player);
    EXPECT_EQ(player.read<IdleInfo>().LevelId, kxIdleLevelTable.records().back().id);
}

}  // namespace
}  // namespace kx
