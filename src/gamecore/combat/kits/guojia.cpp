#include "gamecore/combat/kit.h"

namespace kx::kit {

// Guojia: weakens and silences. His first death heals his allies and revives him at full HP for a few turns.

// Heals the most wounded ally by no more than the target's HP. The target loses nothing.
static void healByTargetHp(Act& act) {
    constexpr int kDrawn = 10030021, kGiven = 10030022;
    double amount = std::min(act.targets.front()->curHp, act.amount(MagicAttack));
    Units wounded = selectTarget(act, allies(Condition_MinHpPercent));
    if (wounded.empty()) return;
    calcCure(&act.hero, *wounded.front(), amount);
    act.battle.stage.effect({.id = kGiven, .on = wounded.front()});
    effect(kDrawn)(act);
}
static void standUp(Act& act) {
    give(Chuisi)(act);
    act.hero.addHp({.source = &act.hero, .amount = act.hero[MaxHp], .raises = true});
}

static const Kit guojia{"Guojia", 10030, {
    // Normal attack: 遗计定辽
    {.aim = foes(Default, Row), .beats = {{27_f, launch(give(Xuruo, 500))}}, .ratio = 0.5},
    // Big skill: 十胜十败
    {.aim = foes(Random_5),
     .beats = {{0, areaEffect}, {24_f, sound("vo_male")}, {32_f, strike(give(Chenmo, 500))}},
     .home = true, .sure = both(has(Passive2), under(Chuisi))},
    // Second skill: 料敌机先
    {.aim = foes(Condition_MaxHp), .beats = {{27_f, healByTargetHp}}, .ratio = 2},
    // Passive 1: 天妒英才
    {.trigger = DeathAttack, .limit = {.battle = 1},
     .beats = {{29_f, on(otherAllies, all({addMp(50), heal(MagicAttack), cureEffect})), standUp, cureEffect,
                gainMp(50)}},
     .then = {{Passive2}}},
    // Passive 2: 鬼才遗策
    {.beats = {{0, dealsMore(Magic, turns(2))}}, .ratio = 0.5, .addend = 0.0},
}};

}  // namespace kx::kit
