/*
 * Turns a short description of fighters into a battle message and starts it. team gives the listed
 * heroes fixed stats that differ slightly by cell, and startFight writes the teams as JSON, parses
 * them and passes them to g_CombatSystem. The seed is fixed, so the random numbers start from the
 * same place in each run.
 */
#pragma once
#include "gamecore/combat/combat_system.h"
#include "platform/text.h"

namespace kx {

// Battles for pictures and tests, as a server would start them.
struct Fighters {
    std::vector<int> heroes;  // by cell; 0: nobody
    int god = 0;
    double health = 9000;
    std::string player = {};
    int boss = 0;  // its cell
};

inline BattleTeam team(const Fighters& who) {
    BattleTeam team{.RoleBaseInfo = BattleRole()};
    auto& role = *team.RoleBaseInfo;
    role.RoleName = who.player;
    role.Level = 38;
    role.HeadId = 4001;
    role.HeadFrameId = 8;
    role.FV = 91300;
    // Without a god the team has no formation. God 2 gets skill 201, that is 2 * 100 + 1.
    if (who.god)
        team.Formation =
            BattleFormation{.FormationId = who.god, .Level = 2, .ActSkill = {who.god * 100 + 1, 1}, .Energy = 70};
    int cell = 0;
    for (int id : who.heroes) {
        // The cell is counted before an empty one is skipped, so {171, 0, 121} fills cells 1 and
        // 3. boss is compared with this same count.
        if (++cell; !id) continue;
        BattleHero hero{
            .Index = cell, .TemplateId = id, .HeroId = id, .Level = 30 + cell, .Star = 3, .QualityLevel = 4 + cell};
        if (cell == who.boss) hero.State = EBattleHeroState::Boss;
        // Speed falls with the cell, from 99 in cell 1 to 91 in cell 9, so no two heroes of a team
        // tie.
        for (auto [type, value] : {std::pair{EAttrType::HP, who.health},
                                   {EAttrType::PhysicAttack, 1800.0},
                                   {EAttrType::MagicAttack, 1800.0},
                                   {EAttrType::PhysicDefend, 500.0},
                                   {EAttrType::MagicDefend, 500.0},
                                   {EAttrType::Speed, 100.0 - cell}})
            hero.AttrList.push_back({type, EAttrAdditionType::Fixed, value});
        // Hero 171 gets the skills 1710 to 1714, each at level 5.
        for (int slot = 0; slot < 5; ++slot) hero.SkillList.push_back({id * 10 + slot, 5});
        team.HeroList.push_back(hero);
    }
    return team;
}

inline void startFight(int combatType, std::vector<BattleTeam> own, std::vector<BattleTeam> enemies, int scene = 13,
                       int level = 0, std::vector<int> talks = {}) {
    BattleInfo info{.RandomSeed = 8, .MaxRound = 20, .Self = std::move(own), .Enemy = std::move(enemies)};
    g_CombatSystem->startBattle(
        JsonDoc::parse(str("{\"LevelId\":", level, ",\"BattleInfo\":", toJson(info), "}"))->root(), combatType,
        {scene, std::move(talks)});
}

}  // namespace kx
