#pragma once
#include "gamecore/combat/recorded_fight.h"

namespace kx {

// Builds the record of a fight from the two teams and the result's figures for each unit.
RecordedFight recordFight(int combatType, const BattleTeam& own, const BattleTeam& enemy, const BattleResult&);

}  // namespace kx
