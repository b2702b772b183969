#include "gamecore/combat/kit.h"

namespace kx::kit {

// Caocao: each living Wei ally adds to his gauge, which raises his damage. A full gauge casts his big skill, and a kill
// raises the damage of all Wei allies.

static Num byGauge(double least, double each) {
    return [=](Act& act) { return least + each * act.hero.energy.count; };
}
static void chargeByWei(Act& act) {
    int heroes = act.hero.side.living(Wei);
    act.hero.energy.add(heroes);
    if (heroes > 0) heal(PhysicAttack)(act);
}

static const Kit caocao{"Caocao", 10010, {
    // Normal attack: 倚天一击
    {.aim = foes(Default), .before = {Passive1}, .walk = {0.7}, .rise = 0.9,
     .beats = {{49_f, strike(when(targetIs(Xuruo), takeMp(10)))}},
     .again = [](Act& act) { return act.hero.is(Tianming) ? 2 : 1; },
     .then = {{BigSkill, gaugeFull}, {Passive2, killed}}, .ratio = byGauge(1, 0.1), .timeout = 12, .gauge = 8},
    // Big skill: 挟令诸侯
    {.aim = foes(Condition_MinHpPercent), .clip = thenIdle,
     .beats = {{0, areaEffect}, {1.4, sound("vo_male")}, {50_f, strike(), clearGauge}}, .home = true,
     .then = {{Passive2, killed}}, .ratio = byGauge(3, 0.25), .timeout = 12},
    // Second skill: 天命所归
    {.before = {Passive1}, .beats = {{23_f, heal(PhysicAttack), give(Tianming)}}, .home = true, .ratio = 2},
    // Passive 1: 唯才是举
    {.rise = Never, .beats = {{0, only(of(Wei), riseEffect)}, {0.4, chargeByWei, sound("rise_normal")}}, .ratio = 0.1},
    // Passive 2: 横槊赋诗
    {.beats = {{13_f, on(allies(Random_5), only(of(Wei), all({dealsMore(AnyDamage, turns(2)), charge}))),
                sound("rise_normal")}},
     .home = true, .then = {{BigSkill, gaugeFull}}, .ratio = 0.5},
}};

}  // namespace kx::kit
