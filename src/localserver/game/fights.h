#pragma once
#include "gamecore/award.h"
#include "gamecore/combat/records.h"
#include "gamecore/tables/line_up.h"
#include "gamecore/tables/table.h"
#include "localserver/serve.h"

namespace kx {

// What all fights against the design's enemies have in common.
std::vector<BattleTeam> teams(const std::vector<int>& lineUps, const Table<LineUp>&);  // none: the data is wrong
Reply fightPreview(int level, const std::vector<BattleTeam>& enemies);
// Remembers the fight until its result comes. The cost is only looked at.
Reply startFight(Role&, EFuncType, int level, std::vector<BattleTeam> enemies, const Award& cost);
int finishFight(Role&, EFuncType, int level, const BattleResult&);  // its stars; 0: lost

}  // namespace kx
