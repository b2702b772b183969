#include "gamecore/combat/kit.h"

namespace kx::kit {

// Zhurong: deals more damage for good each time she attacks outnumbered. Her big skill cripples, and her knives stun
// crippled enemies.

constexpr int kMostStacks = 5;
// One stack for each time that the first passive has acted, which its limit counts.
static double stacks(Act& act) { return std::min(act.skill.uses, kMostStacks); }

static const Work sweep = strike(give(Canfei));
static const Work knife = all({aimOrKeep(foes(Random_1)), launch(when(targetIs(Canfei), give(Hunmi)))});

static const Kit zhurong{"Zhurong", 20130, {
    // Normal attack: 飞刀
    {.aim = foes(Default), .before = {Passive1}, .walk = {15_f}, .beats = {{41_f, strike()}}, .then = {{Passive2}},
     .ratio = 0.5},
    // Big skill: 烈焰燎原
    {.aim = foes(Default, Row), .walk = {14_f},
     .beats = {{58_f, inColumn(1, sweep)}, {62_f, inColumn(2, sweep)}, {66_f, inColumn(3, sweep)}}},
    // Second skill: 四刃齐发
    {.aim = foes(Random_1), .before = {Passive1}, .clip = thenIdle,
     .beats = {{29_f, knife}, {35_f, knife}, {45_f, knife}, {54_f, knife}}, .release = {.landings = 4},
     .then = {{Passive2}}, .ratio = 0.5},
    // Passive 1: 火神后裔
    {.when = outnumbered, .limit = {.battle = kMostStacks}, .beats = {{24_f, say(ECombatBubble::PhysicMagicDamageUp)}},
     .ratio = 0.2, .scale = stacks, .boost = Boost{}},
    // Passive 2: 浴火
    {.when = hpAtMost(50), .beats = {{13_f, heal(PhysicAttack), gainMp(20)}}},
}};

}  // namespace kx::kit
