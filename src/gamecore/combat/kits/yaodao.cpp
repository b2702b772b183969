#include "gamecore/combat/kit.h"

namespace kx::kit {

// Sorcerer: strikes random enemies five times, raises a thunder shield, and revives himself once.

// Each bolt picks its own target, which must be raised above the darkness too.
static void liftTargets(Act& act) { act.battle.stage.lift(act.targets); }
static const Work thunder = all({aimOrKeep(foes(Random_1)), liftTargets, targetEffect, strike()});

static const Kit yaodao{"Yaodao", 1720, {
    // Normal attack: 鬼火
    {.aim = foes(Default), .beats = {{23_f, launch(give(Chenmo, 200))}}},
    // Big skill: 五雷咒
    {.aim = foes(Random_1), .clip = thenIdle, .length = 110_f,
     .beats = {{50_f, thunder}, {62_f, thunder}, {74_f, thunder}, {86_f, thunder}, {98_f, thunder}}, .ratio = 2},
    // Second skill: 雷盾咒
    {.beats = {{19_f, give(ThunderShield)}, {34_f, dealsMore(AnyDamage, turns(2))}}, .ratio = 0.5},
    // Passive 1: 避法
    {.trigger = InitShow, .clip = noClip, .length = atOnce, .beats = {{0, takesLess(Magic, forGood)}}, .ratio = 0.3},
    // Passive 2: 还阳
    {.trigger = DeathAttack, .limit = {.battle = 1}, .delay = deathClip, .beats = {{10_f, heal(MaxHp)}}, .ratio = 0.3},
}};

}  // namespace kx::kit
