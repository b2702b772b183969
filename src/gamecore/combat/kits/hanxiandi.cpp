#include "gamecore/combat/kits/qun.h"

namespace kx::kit {

// Hanxiandi: makes his strongest ally invulnerable. Physical attackers crit him more often but deal less damage, and he
// answers a critical hit from outside Qun with a confusing missile.
static bool byPhysicHero(Act& act) { return act.target->is(Physic); }
static bool critFromOutsideQun(Act& act) { return act.blow.critical && !targetOfQun(act); }
static const Kept<bool> armed{ForBattle};
static void armCounter(Act& act) { armed(act) = true; }
static bool counterArmed(Act& act) { return armed(act); }
static bool useCounter(Act& act) { return armed.take(act) && act.hero.lastAttacker; }
static bool noDamage(Act& act) { return act.blow.damage <= 0; }

static const Kit hanxiandi{"Hanxiandi", 40200, {
    // Normal attack: 天子诏书
    {.aim = foes(Random_1), .beats = {{28_f, launch(give(Tiaoxin))}}},
    // Big skill: 衣带密诏
    {.aim = allies(Condition_MaxForce),
     .beats = {{40_f, sound("vo_male"), give(WudiShield), dealsMore(AnyDamage, forGood)}}, .ratio = 0,
     .addend = [](Act& act) { return flat(act) + 0.1 * act.hero.curHp; }},
    // Second skill: 君臣失序
    {.aim = foes(Default), .beats = {{27_f, strike(always(when(noDamage, flinch)), give(Hunluan))}}, .ratio = 2},
    // When passive 2 is about to counter, this one cleanses without a clip, so that neither cuts the other short.
    // Passive 1: 汉室余威
    {.trigger = Beattacked, .when = hitBy(Physic), .instead = {{{Passive1, 1}, counterArmed}},
     .beats = {{12_f, cleanse, sound("rise_normal")}}, .ratio = 0.5,
     .criticalRisk = timesIf(byPhysicHero, 1.5), .guards = {{.order = 180, .when = byPhysicHero}},
     .also = {{.clip = noClip, .length = atOnce, .beats = {{0, cleanse}}}}},
    // Passive 2: 许田之恨
    {.choose = lastAttacker, .trigger = Beattacked, .when = useCounter, .limit = {.round = 4},
     .beats = {{23_f, launch(give(Hunluan), always(lastWord))}},
     .guards = {{.order = 180, .when = critFromOutsideQun, .cut = 0.9, .points = 0, .then = armCounter}}},
}};

}  // namespace kx::kit
