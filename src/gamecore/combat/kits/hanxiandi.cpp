#include "gamecore/combat/kits/qun.h"

namespace kx::kit {

// Hanxiandi: makes his strongest ally invulnerable. Physical attackers crit him more often but deal less damage, and he
// answers a critical hit from outside Qun with a confusing missile.
static bool byPhysicHero(Act& act) { return act.target->is(Physic); }
static bool critFromOutsideQun(Act& act) { return act.blow.critical && !targetOfQun(act); }
static void armCounter(Act& act) { act.skill.note = 1; }
static bool counterArmed(Act& act) { return act.hero.skill(Passive2) && act.hero.skill(Passive2)->note > 0; }
static bool useCounter(Act& act) { return std::exchange(act.skill.note, 0) > 0 && act.hero.lastAttacker; }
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
    {.on = Beattacked, .when = hitBy(Physic), .instead = {{{Passive1, 1}, counterArmed}},
     .beats = {{12_f, cleanse, sound("rise_normal")}}, .ratio = 0.5,
     .guards = {{.step = Adjust::CriticalRate, .when = byPhysicHero, .cut = -0.5, .points = 0},
                {.step = Adjust::Hanxiandi, .when = byPhysicHero}},
     .also = {{.clip = noClip, .length = atOnce, .beats = {{0, cleanse}}}}},
    // Passive 2: 许田之恨
    {.choose = lastAttacker, .on = Beattacked, .when = useCounter, .limit = {.round = 4},
     .beats = {{23_f, launch(give(Hunluan), always(lastWord))}},
     .guards = {{.step = Adjust::Hanxiandi, .when = critFromOutsideQun, .cut = 0.9, .points = 0, .then = armCounter}}},
}};

}  // namespace kx::kit
