#include "gamecore/combat/kit.h"

namespace kx::kit {

// Barbarian: taunts all enemies, and deals more damage for good after each physical attack on him.

static bool targetHasLessHp(Act& act) { return act.target->curHp < act.hero.curHp; }

static const Kit manbing{"Manbing", 1730, {
    // Normal attack: 劈砍
    {.aim = foes(Default), .walk = {20_f}, .rise = 31_f, .beats = {{32_f, strike(give(Hunmi, 200))}},
     .after = {Passive2}},
    // Big skill: 蛮吼
    {.aim = foes(Random_5), .walk = {20_f}, .rise = 24_f, .beats = {{40_f, strike(give(Tiaoxin))}}},
    // Second skill: 恃强
    {.aim = foes(Default), .walk = {18_f}, .beats = {{32_f, strike()}}, .after = {Passive2},
     .ratio = 1.5, .scale = timesIf(targetHasLessHp, 2)},
    // Passive 1: 暴怒
    {.trigger = Beattacked, .when = hitBy(Physic), .beats = {{12_f, gainMp(10), dealsMore(AnyDamage, forGood)}},
     .home = true, .ratio = 0.2},
    // Passive 2: 嚼草
    {.when = hpAtMost(50), .beats = {{10_f, heal(MaxHp)}}, .ratio = 0.1},
}};

}  // namespace kx::kit
