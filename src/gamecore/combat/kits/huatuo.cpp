#include "gamecore/combat/kit.h"

namespace kx::kit {

// Huatuo: revives a dead ally or heals the weakest one, also right after a normal attack on a stunned enemy. His max HP
// grows as he acts, and he revives himself once.
static const Kept<bool> stunned{ForRun};
static void noteStunned(Act& act) { stunned(act) |= act.target->is(Hunmi); }
static bool leftStunned(Act& act) { return stunned(act); }

static Units patient(Act& act) {
    Units fallen = selectTarget(act, allies(Random_1_Died));
    return fallen.empty() ? selectTarget(act, allies(Condition_MinHpPercent)) : fallen;
}
static void treat(Act& act) {
    kxHero& ally = *act.targets.front();
    bool raised = ally.isDie();
    calcCure(&act.hero, ally, act.amount(MagicAttack));
    cureEffect(act);
    if (raised) all({addMp(30), gainMp(30)})(act);
}

// False when the second skill follows the normal attack, which has already run passive 2.
static bool turnBegins(Act& act) { return act.run->blows == 0; }
static double growth(Act& act) { return 0.1 * act.hero.attr(MaxHp).base + flat(act); }

static const Kit huatuo{"Huatuo", 40100, {
    // Normal attack: 五禽戏
    {.aim = foes(Default), .before = {Passive2}, .beats = {{24_f, strike(give(Hunmi, 200), noteStunned)}},
     .then = {{SecondSkill, leftStunned}}, .ratio = 0.7},
    // Big skill: 悬壶济世
    {.aim = allies(Random_5), .beats = {{32_f, onEach(heal(MagicAttack)), addMp(10)}}, .light = Light::BeforeWork,
     .ratio = 0.75, .scale = timesIf(targetHpBelow(50), 2)},
    // Second skill: 刮骨疗毒
    {.choose = patient, .before = {Passive2}, .clip = {.unnamed = true}, .beats = {{18_f, treat}}, .ratio = 0.8},
    // Passive 1: 青囊秘术
    {.trigger = InitShow, .clip = noClip, .length = atOnce, .beats = {{0, takesLess(AnyDamage, forGood)}}, .ratio = 0.3,
     .also = {{.trigger = DeathAttack, .limit = {.battle = 1}, .delay = deathClip,
               .beats = {{33_f, heal(MaxHp), give(RoundShield)}}, .ratio = 0.3}}},
    // Passive 2: 麻沸散
    {.when = turnBegins, .limit = {.battle = 5}, .beats = {{14_f, raiseMaxHp(MaxHp), sound("skill_buff1")}},
     .ratio = 0, .addend = growth},
}};

}  // namespace kx::kit
