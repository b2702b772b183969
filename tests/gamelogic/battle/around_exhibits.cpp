#include "../gallery.h"
#include "fights.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/role_info.h"
#include "gamelogic/battle/fight_stats.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_fight.h"

namespace kx {
namespace {

// As after a fight whose result the server has taken.
void end(int combatType, std::string_view result, int level = 1004) {
    std::vector<BattleTeam> enemies{team(combatType == COMBAT_TYPE_ARENA ? Fighters{{2002, 0, 3001}, 4, 900, "无双温侯"} : Fighters{{171, 0, 0, 121}, 0, 3000})};
    g_CombatLinks.send = [](auto&&...) {};
    startFight(combatType, {team({.heroes = {2002, 0, 3001, 0, 2001, 0, 131, 0, 3008}})}, std::move(enemies), 13, level);
    while (g_CombatSystem->battle()->getCurrStateId() != Battle::State::Finish) g_CombatSystem->update(1 / 30.0);
    g_CombatSystem->combatData.setBalanceAwards(JsonDoc::parse(str("{\"Result\":", result, "}"))->root(),
        JsonDoc::parse(R"([{"Type":1,"Id":32,"Count":240},{"Type":1,"Id":1,"Count":1200},{"Type":1,"Id":33,"Count":300},{"Type":3,"Id":4010401,"Count":3},{"Type":3,"Id":4060101,"Count":12}])")->root());
    setGameData(std::make_shared<const RoleCommonInfo>(RoleCommonInfo{.RoleExp = 2300}));
    g_CombatLinks.showBalance(Balance::Standard);
}

void lineUp() {
    kFormation.slots = {2001, 0, 2014, 0, 3008, 0, 2004, 0, 0};
    std::vector<int> held;
    for (auto& hero : kHeroHandler.getSortedHeros()) held.push_back(hero->HeroBaseInfo.TemplateId);
    for (std::size_t i = 0, cell = 0; i < 4; ++i, cell += 2) kFormation.slots[cell] = held[i];
    setGameData(std::make_shared<const BattleLayout>(BattleLayout{{}, 1, 2}));
    EnemyTeam enemy{team({{171, 0, 171, 0, 4011, 0, 121, 0, 121}})};
    BattleTeam own = team({{held[0], 0, held[1], 0, held[2], 0, held[3]}});
    setGameData(std::make_shared<const EnemyTeam>(enemy));
    setGameData(std::make_shared<const BattleTeam>(own));
    showEmbattleNormal(EMBATTLE_TYPE_FORCE, 1004, 0);
}

void bonuses() {
    using enum EAttrType;
    OwnBonuses own;
    own.Support.AttrList = {{PhysicAttack, EAttrAdditionType::Fixed, 120}, {HP, EAttrAdditionType::Percent, 0.1}};
    own.Peerage.AttrList = {{PhysicAttack, EAttrAdditionType::Fixed, 80}};
    EnemyBonuses enemy;
    enemy.HeadFrame.AttrList = {{HP, EAttrAdditionType::Percent, 0.05}};
    setGameData(std::make_shared<const OwnBonuses>(own));
    setGameData(std::make_shared<const EnemyBonuses>(enemy));
    showBuffListWnd();
}

constexpr std::string_view kRecord = R"({"Result":1,"Self":[{"RoleBaseInfo":{"RoleName":"玄德","Level":36,"FV":86420,"HeadId":2001,"HeadFrameId":3},
    "HeroList":[{"HeroDetail":{"TemplateId":2002,"Level":30,"QualityLevel":9,"Star":3},"HurtData":{"Damage":8200,"Behit":2100,"Cure":0,"IsBest":1,"IsDie":0}}]}],
    "Enemy":[{"RoleBaseInfo":{"RoleName":"无双温侯","Level":38,"FV":91300,"HeadId":4001,"HeadFrameId":8},
    "HeroList":[{"HeroDetail":{"TemplateId":4001,"Level":31,"QualityLevel":12,"Star":4},"HurtData":{"Damage":5200,"Behit":8200,"Cure":0,"IsBest":1,"IsDie":1}}]}]})";

const Exhibit kExhibits[] = {
    {"fight_record", [] { showBalanceAck(JsonDoc::parse(std::string(kRecord))->root()); }, 3},
    {"buy_attempts", [] { showBuyCombatWnd(EBuyType::E_ForceElite, 1, 5, 1003); }},
    {"team_bonuses", bonuses},
    {"line_up", lineUp},
    {"fight_won", [] { end(COMBAT_TYPE_FORCE, "3"); }, 4},
    {"fight_lost", [] { end(COMBAT_TYPE_FORCE, "0"); }, 3},
    {"fight_statistics", [] { end(COMBAT_TYPE_ARENA, "2"); showBalanceData(statsOf(*g_CombatSystem->battle()), kxWndScene::current().shown().back()); }, 3},
};

}  // namespace
}  // namespace kx
