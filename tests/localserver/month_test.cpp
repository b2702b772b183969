#include "gamecore/player/idle.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/idle.h"
#include "gamecore/tables/resources.h"
#include "in_world.h"
#include "month_of_play/days.h"
#include "month_of_play/habits.h"
#include "network/msg_hero.h"

#include <ranges>

namespace kx {
namespace {

struct MonthOfPlay : InWorld {
    month::Player player{caller};
};

TEST_F(MonthOfPlay, EachOfTheFirstThreeDaysBringsProgressAndEveryModeIsWonWhenItOpens) {
    month::Evening before;
    for (int day = 1; day <= 3; ++day) {
        month::Evening evening = month::playDay(player);
        EXPECT_GT(evening.level, before.level) << day;
        EXPECT_GT(evening.fightValue, before.fightValue) << day;
        EXPECT_GT(evening.storyLevel, before.storyLevel) << day;
        EXPECT_FALSE(evening.opened.empty()) << day;
        before = evening;
    }
    EXPECT_GE(before.peerage, 4);
    for (const char* mode : {"story", "elite", "idle", "tower", "floors", "visits", "arena", "campaign 100", "trial 1",
                             "trial 2", "trial 3", "trial 4", "trial 5"})
        EXPECT_TRUE(player.tallies().contains(mode) && player.tallies().at(mode).wonAtOnce) << mode;
}

// His five heroes have the levels, skills, quality and stars that his own level allows, and wear purple suits of that
// level. They go without training, souls, formations, ranks, gems and all better equipment.
struct LaterChapters : MonthOfPlay {
    LaterChapters() {
        constexpr std::int64_t kPlenty = 10'000'000'000;
        constexpr int kPurple = 4, kFragments = 100'000;
        for (EMoneyType type : {EMoneyType::HeroExp, EMoneyType::SkillExp, EMoneyType::HeroSoul, EMoneyType::Gold})
            give({money(type, kPlenty)});
        for (const HeroQuality& quality : kxHeroQualityTable)
            for (const Award& cost : quality.costList) give({{cost.Type, cost.Id, cost.Count * 5}});
        for (int hero : {1001, 2001, 2002, 3006, 4001}) {
            give({{EResourceType::Hero, hero, 1}, {EResourceType::HeroFrag, hero, kFragments}});
            for (const Equip& piece : kxEquipTable)
                if (piece.quality == kPurple && piece.suitId &&
                    std::ranges::count(piece.heroType, kxHeroTable.getRecord(hero)->heroType))
                    give({{EResourceType::Equip, piece.id, 1}});
        }
    }

    void growTo(int level) {
        commands::setLevel(role().id(), level);
        month::growHeroes(player);
        for (int hero : player.team()) {
            player.ask(GS_Hero_EquipTakeon_Req{hero});
            player.ask(GS_Hero_EquipUpgrade_Req{hero});
        }
    }
};

TEST_F(LaterChapters, AllCanBeWonAtTheLevelThatOpensThem) {
    constexpr int kFirst = 11, kTries = 3;
    commands::setChapter(role().id(), kFirst);
    for (const Force& chapter : kxForceTable.records() | std::views::drop(kFirst - 1)) {
        growTo(chapter.roleLvl);
        int last = g_DataConfig.getMaxForceLevelId(chapter.id);
        for (int i = 0; i < kTries && player.read<ForceInfo>().LevelId < last; ++i) {
            give({money(EMoneyType::Tili, 100)});
            month::advanceStory(player);
        }
        ASSERT_GE(player.read<ForceInfo>().LevelId, last);
    }
}

TEST_F(LaterChapters, TheIdleExpeditionCanBeWonToItsEnd) {
    commands::setChapter(role().id(), 11);
    growTo(60);
    month::playIdle(player);
    EXPECT_EQ(player.read<IdleInfo>().LevelId, kxIdleLevelTable.records().back().id);
}

}  // namespace
}  // namespace kx
