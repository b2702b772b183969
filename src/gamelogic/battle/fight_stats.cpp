/*
 * Copies a battle's figures into plain values that stay usable once its units are gone. Both sides
 * are converted alike, and each side's top scorer is marked.
 */
#include "gamelogic/battle/fight_stats.h"

#include "gamecore/combat/battle.h"

namespace kx {

double FightStats::most(double FighterStats::*value) const {
    // The floor of 1 lets a caller divide by the result even when all the values are 0.
    double most = 1;
    for (const SideStats* side : {&own, &enemy})
        for (const FighterStats& fighter : side->fighters) most = std::max(most, fighter.*value);
    return most;
}

static SideStats sideOf(const kxCombatPlayer& side) {
    SideStats stats{.player = side.role()};
    for (const kxHero* hero : side.heros) {
        using enum EAttrType;
        FighterStats fighter{hero->entry, hero->damageStat, hero->behitStat, hero->cureStat, hero->isDie(), false};
        std::ranges::transform(std::array{PhysicAttack, MagicAttack, PhysicDefend, MagicDefend, HP}, fighter.attributes.begin(),
                               [hero](EAttrType type) { return (*hero)[type]; });
        stats.fighters.push_back(std::move(fighter));
    }
    auto best = std::ranges::max_element(stats.fighters, {}, &FighterStats::score);
    // Of equal scores the first fighter wins, and a side where nobody scored has no best. 100
    // dealt, 50 healed and 20 taken score 100 + 60 + 30 = 190.
    if (best != stats.fighters.end()) best->best = best->score() > 0;
    return stats;
}

FightStats statsOf(const Battle& battle) {
    return {sideOf(battle.left), sideOf(battle.right), std::max(battle.round.accumRound, 1), battle.mode.pvp, battle.grade() > EBattleResult::Fail};
}

}  // namespace kx
