#include "gamecore/combat/kit.h"

namespace kx::kit {

// Xunyu: spreads weakness and feeds on it. Each weakened enemy sharpens his spells, shelters him and gives him morale.
static int weakened(Act& act) { return foesUnder(act, Xuruo); }

// His passives go by the count at their start.
static bool countWeakened(Act& act) { return (act.skill.note = weakened(act)) > 0; }
static void takeHeart(Act& act) { gainMp(5 * act.skill.note)(act); }

static const Kit xunyu{"Xunyu", 10100, {
    // Normal attack: 驱虎吞狼
    {.aim = foes(Random_5), .before = {Passive1}, .beats = {{35_f, strike(give(Xuruo, 300))}}, .ratio = 0.3},
    // Big skill: 王佐之才
    {.aim = foes(Random_5), .clip = thenIdle, .length = measured((4_f).seconds()),
     .beats = {{66_f, ownEffect(EffectCue::Target), strike(give(Xuruo))}}},
    // Second skill: 奉天子令
    {.aim = foes(Default), .before = {Passive1}, .beats = {{31_f, strike(when(targetIs(Xuruo), gainMp(50)))}},
     .ratio = 2},
    // Passive 1: 深谋远虑
    {.when = countWeakened, .beats = {{16_f, dealsMore(Magic, turns(1)), sound("skill_buff1")}},
     .ratio = 0.1, .scale = [](Act& act) { return act.skill.note; }},
    // Passive 2: 留香荀令
    {.on = Beattacked, .when = countWeakened, .beats = {{16_f, takeHeart, sound("rise_normal")}}, .home = true,
     .ratio = 0.15, .scale = weakened, .guards = {{.step = Adjust::Xunyu, .says = {}}}},
}};

}  // namespace kx::kit
