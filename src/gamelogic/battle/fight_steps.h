#pragma once
#include "network/answer.h"

// What the answers of all ways to fight have in common:
//
//     ANSWER(GS_Force_FightStart_Ack, startFight(COMBAT_TYPE_FORCE))
//     ANSWER(GS_Force_FightResult_Ack, store<ForceInfo>, applyDelta(quiet), takeFightResult,
//            post(Event_Force_FightResult_Ack))
namespace kx {

void takeEnemies(const Answer&);      // for the line-up
Step startFight(int combatType);      // unless one is running
int foughtLevel();                    // of that fight
void takeFightResult(const Answer&);  // for the windows that follow

}  // namespace kx
