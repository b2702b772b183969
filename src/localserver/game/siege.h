#pragma once
#include "gamecore/combat/recorded_fight.h"
#include "gamecore/player/boss.h"
#include "gamecore/player/rank_entry.h"

#include <limits>

// What the bosses of the world, of a guild and of friends have in common: many players add up their damage on one.
namespace kx {

struct BossAttacker {
    std::int64_t RoleId = 0, Total = 0, Last = 0;  // damage; that of his last fight, which a sweep repeats
    double Time = 0;
};
RECORD(BossAttacker, RoleId, Total, Last, Time)
using BossRanking = std::vector<BossAttacker>;  // the most damage first

BattleTeam loneBoss(int heroId, int level, double strength);
void requirePossibleHurt(std::int64_t hurt);  // of one fight

void addHurt(BossRanking&, std::int64_t roleId, std::int64_t hurt);
std::vector<RankEntry> rankList(const BossRanking&, std::size_t most = std::numeric_limits<std::size_t>::max());

// Puts a fight in front of the records, and drops the oldest beyond `most`.
void addRecord(std::vector<BossRecord>&, std::size_t most, const RoleBaseInfo& attacker, std::int64_t hurt,
               const RecordedFight&);

}  // namespace kx
