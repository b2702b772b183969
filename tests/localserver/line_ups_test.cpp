#include "gamecore/combat/battle.h"
#include "gamecore/combat/skill.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/idle.h"
#include "localserver/game/fights.h"
#include "localserver/game/idle.h"
#include "localserver/game/making.h"
#include "platform/log.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <numeric>

namespace kx {
namespace {

// The heroes that the story gives, in a new role's layout, with no upgrades except levels.
struct Party {
    int level = 1;
    bool withFazheng = false;       // joins for chapter 4
    bool withLiubei = withFazheng;  // from the first box of chapter 3

    BattleTeam team(double strength) const {
        BattleTeam team{.RoleBaseInfo = BattleRole{}};
        for (auto [cell, id] : {std::pair{1, 2004}, {3, 2010}, {5, 2013}, {7, 2001}, {9, 2008}}) {
            if ((id == 2001 && !withLiubei) || (id == 2008 && !withFazheng)) continue;
            const Hero& row = *kxHeroTable.getRecord(id);
            BattleHero unit{.Index = cell, .TemplateId = id, .HeroId = id, .AvatarId = row.avatarId, .Level = level};
            unit.AttrList = attributes(row, level, strength);
            unit.AttrList.push_back({EAttrType::Speed, EAttrAdditionType::Fixed, 100});
            for (const HeldSkill& skill : recruit(row).SkillList)
                unit.SkillList.push_back({skill.SkillId, skill.Level});
            team.HeroList.push_back(std::move(unit));
        }
        return team;
    }
};

// Whether the team wins most of its fights, without a formation god and without timed taps.
bool wins(const BattleTeam& own, const std::vector<BattleTeam>& enemies) {
    int won = 0;
    for (std::uint32_t seed : {1, 2, 3, 4, 5}) {
        CombatStage silent;
        Battle battle({.RandomSeed = seed, .MaxRound = 20, .Self = {own}, .Enemy = enemies},
                      battleMode(COMBAT_TYPE_FORCE), combatTables(), silent, {.playerLevel = 1, .autoCombat = true});
        won += battle.runToEnd().Result != EBattleResult::Fail;
    }
    return won >= 4;
}

// The share of its strength that the party needs to beat these enemies.
double needed(const Party& party, const std::vector<BattleTeam>& enemies) {
    double low = 0.1, high = 1000;
    while (high / low > 1.04) {
        double middle = std::sqrt(low * high);
        (wins(party.team(middle), enemies) ? high : low) = middle;
    }
    return high;
}

template<class Level>
std::vector<double> needed(const Party& party, int chapter, const Table<Level>& levels, const Table<LineUp>& lineUps) {
    std::vector<double> all;
    for (const Level& level : levels)
        if (level.fid == chapter) all.push_back(needed(party, teams(level.npcList, lineUps)));
    return all;
}

double mean(const std::vector<double>& all) {
    return std::accumulate(all.begin(), all.end(), 0.) / static_cast<double>(all.size());
}

// The party at the player level that this story level expects, which is also the enemies' level.
Party grownFor(const ForceLevel& level) {
    return {kxForceNpcTable.getRecord(level.id)->lv, level.fid > 4, level.id > 3004};
}

struct LineUps : testing::Test {
    LineUps() {
        setLogging(false);
        g_DataConfig.init();
    }
    ~LineUps() override { setLogging(true); }
};

// These ask for more than automatic play: choices_test.cpp.
constexpr int kChoices[] = {3008, 4008};

TEST_F(LineUps, TheFirstTenChaptersGetHarderAndLevelsAloneCarryATeamThroughFive) {
    std::map<int, std::vector<double>> chapters;
    for (const ForceLevel& level : kxForceLevelTable) {
        if (level.fid > 10) break;
        if (std::ranges::count(kChoices, level.id)) continue;
        double share = needed(grownFor(level), teams(level.npcList, kxForceNpcTable));
        if (level.fid <= 5) {
            EXPECT_LT(share, 1) << level.id;
        }
        chapters[level.fid].push_back(share);
    }
    for (auto& [chapter, shares] : chapters) {
        if (!std::ranges::count(kChoices, g_DataConfig.getMaxForceLevelId(chapter))) {
            EXPECT_GT(shares.back(), mean(shares)) << "the end of chapter " << chapter;
        }
        if (chapter > 2) {
            EXPECT_GT(mean(shares), mean(chapters.at(chapter - 2))) << chapter;
        }
    }
    EXPECT_GT(chapters.at(7).back(), 1) << "from here on a team needs more than levels";
}

TEST_F(LineUps, ATeamThatStopsGrowingAfterTheTutorialPassesTwoChaptersButNotFour) {
    constexpr int kAfterTutorial = 4;
    auto stops = std::ranges::find_if(kxForceLevelTable, [](const ForceLevel& level) {
        return !wins(Party{kAfterTutorial}.team(1), teams(level.npcList, kxForceNpcTable));
    });
    EXPECT_GT(stops->id, 3001);
    EXPECT_LT(stops->id, 4008);
}

// Otherwise a player who opens an elite chapter could not win there for a long time.
TEST_F(LineUps, EliteLevelsAreSomewhatHarderThanTheChapterThatOpensThem) {
    for (const ForceElite& chapter : kxForceEliteTable) {
        Party party = grownFor(*kxForceLevelTable.getRecord(chapter.mainId * 1000 + 1));
        auto story = needed(party, chapter.mainId, kxForceLevelTable, kxForceNpcTable);
        auto elite = needed(party, chapter.id, kxForceEliteLevelTable, kxForceEliteNpcTable);
        EXPECT_GT(mean(elite), mean(story)) << chapter.id;
        EXPECT_LT(mean(elite), 2 * std::ranges::max(story)) << chapter.id;
    }
}

// Later chapters count on more than levels; month_test.cpp wins them.
TEST_F(LineUps, LevelsAloneCarryATeamThroughTheFirstIdleChapter) {
    for (const IdleLevel& level : kxIdleLevelTable) {
        if (level.id == 0 || level.chapterId > 1 || (level.type == 0 && level.index > 1)) continue;
        std::vector<BattleTeam> enemies = idleEnemies(level);
        double share = needed({enemies.front().RoleBaseInfo->Level, true}, enemies);
        EXPECT_LT(share, 0.75) << level.id;
    }
}

// A unit without a kit would stand idle.
TEST_F(LineUps, EveryEnemyCanFight) {
    for (const Table<LineUp>* table : {&kxForceNpcTable, &kxForceEliteNpcTable, &kxIdleNpcTable})
        for (const LineUp& lineUp : *table)
            for (const BattleHero& unit : team(lineUp).HeroList)
                for (const BattleSkill& skill : unit.SkillList)
                    EXPECT_TRUE(findSkill(skill.SkillId)) << skill.SkillId << " in " << lineUp.id;
}

}  // namespace
}  // namespace kx
