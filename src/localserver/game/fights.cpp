/*
 * Carries a fight from its start to its reported result. beginFight draws a token and a random
 * seed, builds the player's team and stores the token with the kind and target of the fight;
 * finishFight accepts a result only if all three match, and then clears them. Handlers therefore
 * have to begin a fight before they can finish it.
 */
#include "localserver/game/fights.h"

#include "localserver/game/formation.h"
#include "localserver/game/making.h"
#include "localserver/server.h"
#include "localserver/world/holdings.h"

namespace kx {
namespace {

struct RunningFight {
    static constexpr bool kServerOnly = true;
    std::string UUID;
    EFuncType Kind{};
    std::int64_t Target = 0;
};
RECORD(RunningFight, UUID, Kind, Target)

}  // namespace

std::vector<BattleTeam> teams(const std::vector<int>& lineUps, const Table<LineUp>& table) {
    std::vector<BattleTeam> all;
    // Ids without a table row are skipped; only a list that yields no team at all is refused.
    for (int id : lineUps)
        if (const LineUp* lineUp = table.getRecord(id)) all.push_back(team(*lineUp));
    if (all.empty()) throw Refused{EErrorCode::ConfigAbnormal};
    return all;
}

Reply fightPreview(int level, const std::vector<BattleTeam>& enemies) {
    return Reply().add("LevelId", level).add("EnemyTeam", enemies.front());
}

BattleInfo beginFight(Role& role, EFuncType kind, std::int64_t target, std::vector<BattleTeam> enemies) {
    BattleInfo info{.UUID = randomToken(),
                    .BattleType = static_cast<int>(kind),
                    .RandomSeed = static_cast<std::uint32_t>(world().random(1, 1'000'000'000)),
                    .Self = {ownTeam(role)},
                    .Enemy = std::move(enemies)};
    require(!info.Self.front().HeroList.empty());
    // A player has one running fight at a time. Starting another overwrites this, and a result for
    // the earlier one is then refused.
    role.record<RunningFight>() = {info.UUID, kind, target};
    return info;
}

Reply startFight(Role& role, EFuncType kind, int level, std::vector<BattleTeam> enemies, const Award& cost) {
    Holdings(role).requireHeld(cost);
    return Reply().add("LevelId", level).add(beginFight(role, kind, level, std::move(enemies)));
}

std::int64_t runningFightTarget(const Role& role) { return role.read<RunningFight>().Target; }

int finishFight(Role& role, EFuncType kind, std::int64_t target, const BattleResult& result) {
    auto& fight = role.record<RunningFight>();
    require(!fight.UUID.empty() && fight.UUID == result.UUID && fight.Kind == kind && fight.Target == target,
            EErrorCode::BattleResultRepeat);
    require(result.Result >= EBattleResult::Fail && result.Result <= EBattleResult::Win3,
            EErrorCode::BattleResultFailed);
    // Cleared only after both checks, so a refused result leaves the fight open, while an accepted
    // one cannot count again.
    fight = {};
    return static_cast<int>(result.Result);
}

}  // namespace kx
