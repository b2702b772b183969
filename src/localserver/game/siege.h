#pragma once
#include "gamecore/combat/recorded_fight.h"
#include "gamecore/player/boss.h"
#include "gamecore/player/rank_entry.h"

#include <limits>

// Shared by the world boss, the guild boss and friends' bosses, where the damage of many players adds up.
namespace kx {

struct BossAttacker {
    std::int64_t RoleId = 0, Total = 0;
    std::int64_t Best = 0;  // of a single fight; a sweep repeats it
    double Time = 0;
};
RECORD(BossAttacker, RoleId, Total, Best, Time)
using BossRanking = std::vector<BossAttacker>;  // the most damage first

BattleTeam loneBoss(int heroId, int level, double strength);
void requirePossibleHurt(std::int64_t hurt);  // of one fight

void addHurt(BossRanking&, std::int64_t roleId, std::int64_t hurt);
std::vector<RankEntry> rankList(const BossRanking&, std::size_t most = std::numeric_limits<std::size_t>::max());

// Inserts a fight at the front of the records, and drops the oldest beyond `most`.
void addRecord(std::vector<BossRecord>&, std::size_t most, const RoleBaseInfo& attacker, std::int64_t hurt,
               const RecordedFight&);

}  // namespace kx
