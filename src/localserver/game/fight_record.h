#pragma once
#include "gamecore/combat/recorded_fight.h"

namespace kx {

// Joins the two teams with what the result tells of their units.
RecordedFight recordFight(int combatType, const BattleTeam& own, const BattleTeam& enemy, const BattleResult&);

}  // namespace kx
