/*
 * Passes server answers on to the battle: enemies and their bonuses are stored, a start answer is
 * resolved to a ground and starts the fight, and a result answer delivers the awards. Both ways of
 * starting meet in the three-argument beginFight, which ignores the answer while a fight is
 * running.
 */
#include "gamelogic/battle/fight_modes.h"
#include "gamelogic/battle/fight_steps.h"
#include "gamelogic/battle/openers.h"
#include "network/msg_fight.h"

namespace kx {

void takeEnemies(const Answer& answer) {
    store<EnemyTeam>(answer);
    setGameData(std::make_shared<const EnemyBonuses>(answer.get<TeamBonuses>("EnemyTeam")));
}

Step startFight(int combatType) {
    return [combatType](const Answer& answer) { beginFight(answer.msg(), combatType); };
}

void beginFight(JsonView startAnswer, int combatType) {
    const FightMode* mode = fightMode(&FightMode::combatType, combatType);
    int level = 0;
    if (mode) readJson(startAnswer[mode->levelId], level);
    beginFight(startAnswer, combatType, mode ? mode->venue(level) : BattleGround());
}

void beginFight(JsonView startAnswer, int combatType, BattleGround ground) {
    if (g_CombatSystem->isFighting()) return;
    g_CombatSystem->startBattle(startAnswer, combatType, std::move(ground));
    sendEvent(Event_CommFight_Ack);
}

int foughtLevel() { return g_CombatSystem->levelId(); }

void takeFightResult(const Answer& answer) {
    // The awards are set before resultTaken(), so whatever that call sets off can already find
    // them.
    g_CombatSystem->combatData.setBalanceAwards(answer["ResultInfo"], answer["AwardList"]);
    g_CombatSystem->resultTaken();
}

}  // namespace kx
