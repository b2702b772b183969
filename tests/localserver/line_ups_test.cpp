#include "gamecore/combat/battle.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/force.h"
#include "localserver/game/making.h"
#include "platform/log.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <numeric>

namespace kx {
namespace {

BattleTeam party(double strength) {
    BattleTeam team{.RoleBaseInfo = BattleRole{}};
    for (int id : {2001, 2002, 2004, 3001}) {
        const Hero& row = *kxHeroTable.getRecord(id);
        BattleHero unit{.Index = static_cast<int>(team.HeroList.size()) + 1, .TemplateId = id, .HeroId = id, .AvatarId = row.avatarId, .Level = 1, .Star = 1};
        unit.AttrList = attributes(row, 1, strength);
        unit.AttrList.push_back({EAttrType::Speed, EAttrAdditionType::Fixed, 100});
        for (int slot : {0, 1}) unit.SkillList.push_back({row.skillId[static_cast<std::size_t>(slot)], 1});
        team.HeroList.push_back(std::move(unit));
    }
    return team;
}

bool wins(double strength, const BattleTeam& enemy) {
    int won = 0;
    for (std::uint32_t seed : {1, 2, 3}) {
        CombatStage silent;
        Battle battle({.RandomSeed = seed, .MaxRound = 20, .Self = {party(strength)}, .Enemy = {enemy}}, battleMode(COMBAT_TYPE_FORCE), combatTables(), silent, {.autoCombat = true});
        won += battle.runToEnd().Result != EBattleResult::Fail;
    }
    return won >= 2;
}

// How strong a party must be to win each of these levels.
template<class Level> std::vector<double> needed(const Table<Level>& levels, int chapter, const Table<LineUp>& lineUps) {
    std::vector<double> all;
    for (const Level& level : levels) {
        if (level.fid != chapter) continue;
        BattleTeam enemy = team(*lineUps.getRecord(level.npcList.front()));
        double low = 0.01, high = 100;
        while (high / low > 1.05) (wins(std::sqrt(low * high), enemy) ? high : low) = std::sqrt(low * high);
        all.push_back(high);
    }
    return all;
}

double mean(const std::vector<double>& all) { return std::accumulate(all.begin(), all.end(), 0.) / static_cast<double>(all.size()); }

// Else whoever opens an elite chapter could not win there for a long time.
TEST(LineUps, EliteLevelsAreSomewhatHarderThanTheChapterThatOpensThem) {
    setLogging(false);
    g_DataConfig.init();
    for (const ForceElite& chapter : kxForceEliteTable) {
        auto story = needed(kxForceLevelTable, chapter.mainId, kxForceNpcTable), elite = needed(kxForceEliteLevelTable, chapter.id, kxForceEliteNpcTable);
        EXPECT_GT(mean(elite), mean(story)) << chapter.id;
        EXPECT_LT(mean(elite), 2 * std::ranges::max(story)) << chapter.id;
    }
    setLogging(true);
}

}  // namespace
}  // namespace kx
