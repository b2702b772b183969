#include "gamecore/combat/kit.h"

namespace kx::kit {

// Sorcerer: strikes at random out of the dark, hides behind thunder, and returns from death once.
static void strikeAnyone(Act& act) {
    Units chosen = selectTarget(act, act.spec.aim);
    if (!chosen.empty()) act.targets = std::move(chosen);  // else the last one, even dead
    targetEffect(act);
    strike()(act);
}

static const Kit yaodao{"Yaodao", 1720, {
    // Normal attack: 鬼火
    {.aim = foes(Default), .beats = {{23_f, launch(give(Chenmo, 200))}}},
    // Big skill: 五雷咒
    {.aim = foes(Random_1), .clip = thenIdle, .length = 0.0,
     .beats = {{50_f, strikeAnyone}, {62_f, strikeAnyone}, {74_f, strikeAnyone}, {86_f, strikeAnyone},
               {98_f, strikeAnyone}, {107_f}},
     .ratio = 2},
    // Second skill: 雷盾咒
    {.beats = {{19_f, give(ThunderShield)}, {34_f, dealsMore(AnyDamage, turns(2))}}, .ratio = 0.5},
    // Passive 1: 避法
    {.on = InitShow, .clip = noClip, .length = atOnce, .beats = {{0, takesLess(Magic, forGood)}}, .ratio = 0.3},
    // Passive 2: 还阳
    {.on = DeathAttack, .limit = {.battle = 1}, .delay = deathClip, .beats = {{10_f, heal(MaxHp)}}, .ratio = 0.3},
}};

}  // namespace kx::kit
