#pragma once
#include "gamecore/award.h"
#include "gamecore/combat/records.h"
#include "gamecore/tables/line_up.h"
#include "gamecore/tables/table.h"
#include "localserver/serve.h"

namespace kx {

// What all fights have in common. The server chooses the teams; the client plays the fight and reports the result.
std::vector<BattleTeam> teams(const std::vector<int>& lineUps, const Table<LineUp>&);  // refuses if none exists
Reply fightPreview(int level, const std::vector<BattleTeam>& enemies);

// Remembers the fight until its result comes. `target` is whom it is against: a level, a player, a boss.
BattleInfo beginFight(Role&, EFuncType, std::int64_t target, std::vector<BattleTeam> enemies);
// The same with the answer for a level, whose cost must be held but is not yet taken.
Reply startFight(Role&, EFuncType, int level, std::vector<BattleTeam> enemies, const Award& cost);
std::int64_t runningFightTarget(const Role&);  // for a result that does not name it
// Returns the stars, 0 for a defeat. A result that is sent twice never gets here: it gets its first answer again.
int finishFight(Role&, EFuncType, std::int64_t target, const BattleResult&);

// The part of a fight's final answer that the result windows read.
struct ResultInfo {
    int Result = 0;  // the stars
};
RECORD(ResultInfo, Result)

}  // namespace kx
