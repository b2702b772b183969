#pragma once
#include "gamecore/combat/combat_system.h"
#include "network/answer.h"

// The answer steps that all fight modes share:
//
//     ANSWER(GS_Force_FightStart_Ack, startFight(COMBAT_TYPE_FORCE))
//     ANSWER(GS_Force_FightResult_Ack, store<ForceInfo>, applyDelta(quiet), takeFightResult)
namespace kx {

void takeEnemies(const Answer&);      // stores the preview for the line-up window
Step startFight(int combatType);      // begins the fight that the answer describes
int foughtLevel();                    // the level of the last fight that was started
void takeFightResult(const Answer&);  // stores the result, which then shows

// What these steps do, for a start answer that had to wait or names its scene elsewhere. While a battle is running, it
// does nothing.
void beginFight(JsonView startAnswer, int combatType);
void beginFight(JsonView startAnswer, int combatType, BattleGround);

}  // namespace kx
