/*
 * Joins each unit of both teams with its row of figures from the battle result, giving a record
 * that can be kept and shown later.
 */
#include "localserver/game/fight_record.h"

#include <algorithm>

namespace kx {

static RecordedTeam recordTeam(const BattleTeam& team, const decltype(BattleResult::Self)& rows) {
    RecordedTeam recorded{team.RoleBaseInfo, {}};
    for (BattleHero unit : team.HeroList) {
        // A row starts with the unit's HeroId, stored as a double. Units without a row are left
        // out.
        auto row = std::ranges::find(rows, static_cast<double>(unit.HeroId), [](auto& one) { return one.front(); });
        if (row == rows.end()) continue;
        auto [id, dealt, healed, taken, best, kills, dead, health, energy] = *row;
        // unit is a copy, so emptying these lists shrinks the record without touching the team.
        unit.AttrList.clear();
        unit.SkillList.clear();
        recorded.HeroList.push_back({std::move(unit), {dealt, taken, healed, best != 0, dead != 0}});
    }
    return recorded;
}

RecordedFight recordFight(int combatType, const BattleTeam& own, const BattleTeam& enemy, const BattleResult& result) {
    return {combatType, result.Result, {recordTeam(own, result.Self)}, {recordTeam(enemy, result.Enemy)}};
}

}  // namespace kx
