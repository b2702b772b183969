#include "gamecore/combat/kit.h"

namespace kx::kit {

// Fazheng: starts with five grudges. While he holds three he silences and wards off steel; with fewer he cripples
// and wards off spells, each of which gives him a grudge back.
static void bearGrudges(kxHero& hero) {
    hero.energy.count = hero.energy.max;
    hero.keepsGauge = true;
}
static bool resentful(Act& act) { return act.hero.energy.count >= 3; }
static const Test grateful = no(resentful);
static void forgive(Act& act) { act.hero.energy.add(-1); }

// All the damage he dealt heals an ally; what is left over shields himself.
static void repay(Act& act) {
    if (act.run->sum <= 0) return;
    for (kxHero* ally : act.targets) {
        double spare = calcCure(&act.hero, *ally, act.run->sum);
        if (spare > 10) act.battle.buffs.give(act.hero, act.hero, ValueShield, spare);
    }
    cureEffect(act);
}

static const Kit fazheng{"Fazheng", 20080, {
    // Normal attack: 睚眦必报
    {.aim = foes(Default), .beats = {{31_f, launch(forgive, give(Canfei, 300))}}, .ratio = 0.5, .gauge = 5,
     .born = bearGrudges},
    // Big skill: 恩怨分明
    {.aim = foes(Random_5), .clip = thenIdle, .length = 110_f,
     .beats = {{50_f, areaEffect(ESideType::Enemy)},
               {80_f, strike(when(resentful, give(Chenmo)), when(grateful, give(Canfei)), tally), sound("bomb_2")},
               {End, on(allies(Condition_MaxPhyAttack), repay)}},
     .ratio = timesIf(resentful, 1.3)},
    // Second skill: 定军奇谋
    {.aim = foes(Condition_MinIntelligence),
     .beats = {{18_f, targetEffect}, {26_f, strike(when(resentful, give(Chenmo)), when(grateful, gainMp(30)))}},
     .ratio = either(resentful, 2.3, 2)},
    // Passive 1: 有怨报怨
    {.on = Beattacked, .when = both(hitBy(Physic), resentful), .beats = {{0, forgive}, {14_f, gainMp(10)}},
     .ratio = 0.5, .guards = {{.step = Adjust::Fazheng, .when = both(hitBy(Physic), resentful)}}},
    // Passive 2: 有恩报恩
    {.on = Beattacked, .when = both(hitBy(Magic), grateful),
     .beats = {{0, charge}, {16_f, on(lastAttacker, give(Chenmo, 500))}}, .ratio = 0.5,
     .boost = Boost{.slots = {BigSkill}}, .guards = {{.step = Adjust::Fazheng, .when = both(hitBy(Magic), grateful)}}},
}};

}  // namespace kx::kit
