#include "gamecore/combat/kit.h"

namespace kx::kit {

// Fazheng: his gauge holds Yuan, five at the start. With three or more he silences, and takes less from physical
// attackers. With fewer he cripples, and takes less from magic attackers, whose hits give Yuan back.

static void fillGauge(kxHero& hero) {
    hero.energy.count = hero.energy.max;
    hero.keepsGauge = true;
}
static bool inYuan(Act& act) { return act.hero.energy.count >= 3; }
static const Test inEn = no(inYuan);
static void spendYuan(Act& act) { act.hero.energy.add(-1); }

// All the damage that he dealt heals an ally. What exceeds its max HP becomes his own shield.
static void healByDamage(Act& act) {
    if (!tallied(act)) return;
    for (kxHero* ally : act.targets) {
        double spare = calcCure(&act.hero, *ally, talliedDamage(act));
        if (spare > 10) act.battle.buffs.give(act.hero, act.hero, ValueShield, spare);
    }
    cureEffect(act);
}

static const Kit fazheng{"Fazheng", 20080, {
    // Normal attack: 睚眦必报
    {.aim = foes(Default), .beats = {{31_f, launch(spendYuan, give(Canfei, 300))}}, .ratio = 0.5, .gauge = 5,
     .born = fillGauge},
    // Big skill: 恩怨分明
    {.aim = foes(Random_5), .clip = thenIdle, .length = 110_f,
     .beats = {{50_f, areaEffect},
               {80_f, strike(when(inYuan, give(Chenmo)), when(inEn, give(Canfei)), tally), sound("bomb_2")},
               {End, on(allies(Condition_MaxPhyAttack), healByDamage)}},
     .ratio = timesIf(inYuan, 1.3)},
    // Second skill: 定军奇谋
    {.aim = foes(Condition_MinIntelligence),
     .beats = {{18_f, targetEffect}, {26_f, strike(when(inYuan, give(Chenmo)), when(inEn, gainMp(30)))}},
     .ratio = either(inYuan, 2.3, 2)},
    // Passive 1: 有怨报怨
    {.trigger = Beattacked, .when = both(hitBy(Physic), inYuan), .beats = {{0, spendYuan}, {14_f, gainMp(10)}},
     .ratio = 0.5, .guards = {{.order = 90, .when = both(hitBy(Physic), inYuan)}}},
    // Passive 2: 有恩报恩
    {.trigger = Beattacked, .when = both(hitBy(Magic), inEn),
     .beats = {{0, charge}, {16_f, on(lastAttacker, give(Chenmo, 500))}}, .ratio = 0.5,
     .boost = Boost{.slots = {BigSkill}}, .guards = {{.order = 90, .when = both(hitBy(Magic), inEn)}}},
}};

}  // namespace kx::kit
