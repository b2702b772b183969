#include "gamecore/combat/kit.h"

namespace kx::kit {

// Xunyu: weakens enemies. For each weakened enemy he deals more damage, takes less, and gains MP when he is hit.

static int weakened(Act& act) { return foesUnder(act, Xuruo); }

// Each passive counts the weakened enemies when it starts, and keeps that number.
static const Kept<int> weakenedAtStart{ForSlot};
static bool countWeakened(Act& act) { return (weakenedAtStart(act) = weakened(act)) > 0; }
static double counted(Act& act) { return weakenedAtStart(act); }
static void gainMpForEach(Act& act) { gainMp(5 * counted(act))(act); }

static const Kit xunyu{"Xunyu", 10100, {
    // Normal attack: 驱虎吞狼
    {.aim = foes(Random_5), .before = {Passive1}, .beats = {{35_f, strike(give(Xuruo, 300))}}, .ratio = 0.3},
    // Big skill: 王佐之才
    {.aim = foes(Random_5), .clip = thenIdle, .length = measured((4_f).seconds()),
     .beats = {{66_f, areaEffect, strike(give(Xuruo))}}},
    // Second skill: 奉天子令
    {.aim = foes(Default), .before = {Passive1}, .beats = {{31_f, strike(when(targetIs(Xuruo), gainMp(50)))}},
     .ratio = 2},
    // Passive 1: 深谋远虑
    {.when = countWeakened, .beats = {{16_f, dealsMore(Magic, turns(1)), sound("skill_buff1")}},
     .ratio = 0.1, .scale = counted},
    // Passive 2: 留香荀令
    {.trigger = Beattacked, .when = countWeakened, .beats = {{16_f, gainMpForEach, sound("rise_normal")}}, .home = true,
     .ratio = 0.15, .scale = weakened, .guards = {{.order = 80, .says = {}}}},
}};

}  // namespace kx::kit
