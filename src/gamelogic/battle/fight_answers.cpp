#include "gamecore/combat/combat_system.h"
#include "gamelogic/battle/fight_steps.h"
#include "gamelogic/battle/openers.h"
#include "network/msg_fight.h"

namespace kx {

void takeEnemies(const Answer& answer) {
    store<EnemyTeam>(answer);
    setGameData(std::make_shared<const EnemyBonuses>(answer.get<TeamBonuses>("EnemyTeam")));
}

Step startFight(int combatType) {
    return [combatType](const Answer& answer) {
        if (g_CombatSystem->isFighting()) return;
        g_CombatSystem->startBattle(answer.msg(), combatType);
        sendEvent(Event_CommFight_Ack);
    };
}

int foughtLevel() { return g_CombatSystem->levelId(); }

void takeFightResult(const Answer& answer) {
    g_CombatSystem->combatData.setBalanceAwards(answer["ResultInfo"], answer["AwardList"]);
}

}  // namespace kx
