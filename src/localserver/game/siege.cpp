/*
 * Sets up a lone boss to fight and keeps the damage that many players deal to it. addHurt and
 * addRecord take the damage as given, so its range has to be checked with requirePossibleHurt
 * beforehand. addHurt leaves the ranking sorted, and rankList relies on that order to number the
 * places.
 */
#include "localserver/game/siege.h"

#include "localserver/game/fights.h"
#include "localserver/game/making.h"

namespace kx {

BattleTeam loneBoss(int heroId, int level, double strength) {
    constexpr int kBossCell = 5;
    LineUp alone{.boss = kBossCell, .lv = level, .bossLvl = level, .bossDiff = strength};
    alone.p[kBossCell - 1] = heroId;
    return team(alone);
}

void requirePossibleHurt(std::int64_t hurt) {
    constexpr std::int64_t kMostHurt = 2'000'000'000;  // about a boss's health
    require(hurt >= 0 && hurt <= kMostHurt, EErrorCode::BattleResultFailed);
}

void addHurt(BossRanking& ranking, std::int64_t roleId, std::int64_t hurt) {
    auto attacker = std::ranges::find(ranking, roleId, &BossAttacker::RoleId);
    // The insertion may move the list's memory, so the iterator it returns replaces the old one.
    if (attacker == ranking.end()) attacker = ranking.insert(attacker, {roleId});
    *attacker = {roleId, attacker->Total + hurt, std::max(attacker->Best, hurt), world().now()};
    // Being stable, it leaves whoever stood ahead in front when another player draws level.
    std::ranges::stable_sort(ranking, std::greater(), &BossAttacker::Total);
}

std::vector<RankEntry> rankList(const BossRanking& ranking, std::size_t most) {
    std::vector<RankEntry> list;
    for (const BossAttacker& one : ranking) {
        if (list.size() == most) break;
        list.push_back({world().role(one.RoleId).info(), {static_cast<int>(list.size()) + 1, one.Total, one.Time}});
    }
    return list;
}

void addRecord(std::vector<BossRecord>& records, std::size_t most, const RoleBaseInfo& attacker, std::int64_t hurt,
               const RecordedFight& fight) {
    records.insert(records.begin(), {attacker, hurt, world().now(), *JsonDoc::parse(toJson(fight))});
    if (records.size() > most) records.pop_back();
}

}  // namespace kx
