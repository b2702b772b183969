/*
 * Builds the statistics that the result windows show, from one of two sources. currentFightStats
 * copies them out of the live battle, and recordedFightStats reads them from a server's record.
 * Both give the same structure, so the windows need not know the source. The best fighter is
 * worked out from the scores for a live battle and taken from the record otherwise.
 */
#include "gamelogic/battle/results/fight_stats.h"

#include "gamecore/combat/combat_system.h"
#include "gamecore/combat/recorded_fight.h"

namespace kx {

double FightStats::most(double FighterStats::* value) const {
    // Starts at 1 because the rows divide by this value, and a fight without any healing would
    // otherwise give 0.
    double most = 1;
    for (const SideStats* side : {&own, &enemy})
        for (const FighterStats& fighter : side->fighters) most = std::max(most, fighter.*value);
    return most;
}

// ---- The fight that has just ended ----

static FighterStats statsOf(const kxHero& hero) {
    using enum EAttrType;
    return {.hero = hero.entry,
            .dealt = hero.damageStat,
            .taken = hero.behitStat,
            .healed = hero.cureStat,
            .dead = hero.isDie(),
            .helper = hero.entry.State == EBattleHeroState::Helper,
            .attributes = {hero[PhysicAttack], hero[MagicAttack], hero[PhysicDefend], hero[MagicDefend], hero[HP]}};
}

// The player stays empty if the side has no role name; the windows then show no player for it.
static SideStats statsOf(const kxCombatPlayer& side) {
    SideStats stats;
    if (!side.role().RoleName.empty()) stats.player = side.role();
    for (const kxHero* hero : side.heros) stats.fighters.push_back(statsOf(*hero));
    // The first of several equal scores wins. A side whose scores are all 0 has no best fighter,
    // and an empty side has nothing to mark.
    auto best = std::ranges::max_element(stats.fighters, {}, &FighterStats::score);
    if (best != stats.fighters.end()) best->best = best->score() > 0;
    return stats;
}

FightStats currentFightStats() {
    const Battle* battle = g_CombatSystem->battle();
    if (!battle) return {};
    FightStats stats{.own = statsOf(battle->left),
                     .enemy = statsOf(battle->right),
                     .rounds = std::max(battle->round.accumRound, 1),
                     .pvp = battle->mode.pvp};
    readJson(g_CombatSystem->combatData.balanceAckData.root()["Result"], stats.result);
    return stats;
}

// ---- Recorded fights ----

namespace {

// Only the first team of the record is used. The check for an empty list must come first, since
// front() needs an element.
SideStats statsOf(const std::vector<RecordedTeam>& teams, bool hidesLevels) {
    if (teams.empty()) return {};
    SideStats side{teams.front().RoleBaseInfo, {}};
    for (const auto& [hero, hurt] : teams.front().HeroList)
        side.fighters.push_back({.hero = hero,
                                 .dealt = hurt.Damage,
                                 .taken = hurt.Behit,
                                 .healed = hurt.Cure,
                                 .dead = hurt.IsDie == 1,
                                 .best = hurt.IsBest == 1,
                                 .hidesLevel = hidesLevels});
    return side;
}

}  // namespace

// Levels are hidden for the enemy in the arena only. The rounds and the pvp flag keep their
// defaults, 0 and false.
FightStats recordedFightStats(JsonView resultInfo) {
    RecordedFight fight;
    readJson(resultInfo, fight);
    return {.own = statsOf(fight.Self, false),
            .enemy = statsOf(fight.Enemy, fight.BattleType == COMBAT_TYPE_ARENA),
            .result = fight.Result};
}

}  // namespace kx
