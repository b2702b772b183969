#pragma once
#include "fights.h"
#include "gamecore/player/formation.h"
#include "gamelogic/battle/openers.h"
#include "network/msg_fight.h"

// Test data for the windows before and after a fight, as a server would send it.
namespace kx {

template<class T> void give(T record) { setGameData(std::make_shared<const T>(std::move(record))); }
inline JsonDoc json(std::string_view text) { return *JsonDoc::parse(text); }

// The player's i-th hero, whatever the layout is.
inline int heldHero(int i) { return (*std::next(kHeroHandler.all().begin(), i))->HeroBaseInfo.TemplateId; }

// Position 1 opens the cells 1, 3, 5, 7 and 9. Formation 2 is in use, and formation 1 is activated too.
inline void giveLayout(std::vector<int> heroes) {
    RecordChanges together;
    BattleLayout layout{.ZhanweiId = 1, .FormationId = 2};
    std::ranges::copy(heroes, layout.Layout.begin());
    give(layout);
    give(team({heroes}));
    give(FormationInfo{{{.FormationId = 2, .Level = 12, .ActSkill = {201, 1}, .PasSkill = {202}},
                        {.FormationId = 1, .Level = 7, .ActSkill = {101, 3}, .PasSkill = {}}},
                       {}});
    give(EnemyTeam{team({{171, 0, 171, 0, 4011, 0, 121, 0, 121}})});
    kFormation.updateServerFormation();
}

// A fight whose result the server has taken.
struct Ending {
    int combatType = COMBAT_TYPE_FORCE;
    int stars = 3;  // 0: lost
    int level = 1004;
    int rank = 0;
    int levelsGained = 0;
    std::string_view awards = R"([{"Type":1,"Id":32,"Count":240},{"Type":1,"Id":1,"Count":1200},
        {"Type":1,"Id":33,"Count":300},{"Type":3,"Id":4010401,"Count":3},{"Type":3,"Id":4030201,"Count":12},
        {"Type":1,"Id":2,"Count":20},{"Type":1,"Id":13,"Count":1}])";
    std::vector<int> heroes{heldHero(0), 0, heldHero(1), 0, heldHero(2), 0, heldHero(3), 0, heldHero(4)};
};

inline void endFight(const Ending& ending) {
    bool duel = battleMode(ending.combatType).pvp;
    Fighters enemy{.heroes = {171, 0, 121, 0, 3001}, .health = duel ? 1500. : 3000., .player = duel ? "无双温侯" : ""};
    g_CombatLinks.report = [](auto&&...) {};
    startFight(ending.combatType, {team({.heroes = ending.heroes, .player = "玄德"})}, {team(enemy)}, 13, ending.level);
    while (g_CombatSystem->battle()->getCurrStateId() != Battle::State::Finish) {
        g_CombatSystem->resume();  // a talk or a boss's introduction would wait for a tap for ever
        g_CombatSystem->update(1 / 30.0);
    }
    kxCombatData& data = g_CombatSystem->combatData;
    data.setBalanceAwards(json(str("{\"Result\":", ending.stars, "}")).root(), json(ending.awards).root(), ending.rank);
    data.backupRoleLevel -= ending.levelsGained;
    give(RoleCommonInfo{.RoleExp = 230});
    g_CombatLinks.showBalance(battleMode(ending.combatType).window);
}

inline constexpr std::string_view kArenaRecord = R"({"BattleType":2,"Result":0,
    "Self":[{"RoleBaseInfo":{"RoleName":"玄德","Level":36,"FV":86420,"HeadId":2001,"HeadFrameId":3},
        "HeroList":[{"HeroDetail":{"TemplateId":2002,"Level":30,"QualityLevel":9,"Star":3},
                     "HurtData":{"Damage":4100,"Behit":8200,"Cure":0,"IsBest":1,"IsDie":1}}]}],
    "Enemy":[{"RoleBaseInfo":{"RoleName":"无双温侯","Level":38,"FV":91300,"HeadId":4001,"HeadFrameId":8},
        "HeroList":[{"HeroDetail":{"TemplateId":4001,"Level":31,"QualityLevel":12,"Star":4},
                     "HurtData":{"Damage":8200,"Behit":4100,"Cure":0,"IsBest":1,"IsDie":0}}]}]})";

}  // namespace kx
