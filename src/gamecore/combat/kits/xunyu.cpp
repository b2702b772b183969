#include "gamecore/combat/kit.h"

namespace kx::kit {

// Xunyu: spreads weakness and feeds on it. Each weakened enemy sharpens his spells, shelters him and gives him morale.
static int weakened(Act& act) { return foesUnder(act, Xuruo); }

// His passives go by the count at their start.
static bool countWeakened(Act& act) { return (act.skill.note = weakened(act)) > 0; }
static void takeHeart(Act& act) { gainMp(5 * act.skill.note)(act); }

static const Kit xunyu{"Xunyu", 10100, {
    {.aim = foes(Random_5), .before = {3}, .beats = {{35_f, strike(give(Xuruo, 300))}}, .ratio = 0.3},
    {.aim = foes(Random_5), .clip = thenIdle, .length = measured((4_f).seconds()),
     .beats = {{66_f, ownEffect(EffectCue::Target), strike(give(Xuruo))}}},
    {.aim = foes(Default), .before = {3}, .beats = {{31_f, strike(when(targetIs(Xuruo), gainMp(50)))}}, .ratio = 2},
    {.when = countWeakened, .beats = {{16_f, change(Dealt, Magic, +1, 1), sound("skill_buff1")}},
     .ratio = 0.1, .scale = [](Act& act) { return act.skill.note; }},
    {.on = Beattacked, .when = countWeakened, .beats = {{16_f, takeHeart, sound("rise_normal")}}, .home = true,
     .ratio = 0.15, .scale = weakened, .guards = {{.step = Adjust::Xunyu, .says = {}}}},
}};

}  // namespace kx::kit
