#include "gamecore/combat/kit.h"

namespace kx::kit {

// Weiyan: stores rage from the damage that he takes and that his big skill deals. His second skill adds all of it to
// one blow.

static void setUpRage(kxHero& hero) { hero.store.share = 0.3, hero.store.max = 1.5 * hero[PhysicAttack]; }
static void storeDamageTaken(kxHero& hero) { hero.store.fill = DamageStore::HurtAndAbsorbed; }
static bool rageFull(Act& act) { return act.hero.store.full(); }
static void storeRage(Act& act) { act.hero.store.add(act.blow.damage); }
static double withRage(Act& act) { return flat(act) + act.hero.store.value; }
static void spendRage(Act& act) { act.hero.store.value = 0; }

static const Kit weiyan{"Weiyan", 20120, {
    // Normal attack: 镇守汉中
    {.aim = foes(Default), .choose = ifAwake(foes(Condition_MinHpPercent)), .instead = {{SecondSkill, rageFull}},
     .before = {Passive2}, .walk = {17_f}, .beats = {{51_f, strike()}}},
    // Big skill: 拒敌百万
    {.aim = foes(Condition_MinHpPercent), .walk = {17_f},
     .beats = {{47_f, sound("vo_male")}, {70_f, strike(storeRage)}}, .ratio = 2,
     .scale = timesIf(both(awake, hpAtMost(50)), 2), .timeout = 11, .born = setUpRage},
    // Second skill: 子午奇谋
    {.aim = foes(Condition_MinHpPercent), .before = {Passive2}, .walk = {17_f},
     .beats = {{31_f, strike(when(awake, all({drink(0.4), give(Canfei)}))), spendRage}}, .ratio = 1.5,
     .addend = withRage},
    // Passive 1: 蒙怨
    {.trigger = Beattacked, .beats = {{12_f, sound("rise_normal")}}, .home = true, .born = storeDamageTaken},
    // Passive 2: 反骨
    {.when = hpAtMost(40), .limit = {.battle = 1}, .beats = {{12_f, heal(PhysicAttack), when(awake, give(Fangu))}}},
}};

}  // namespace kx::kit
