#include "gamecore/combat/kit.h"

namespace kx::kit {

// Strategist: shields the most wounded ally, raises an ally's damage for good, and strikes his killer.

static bool luckyAgainstVit(Act& act) {
    if (!act.target->is(VIT) || !act.roll(500)) return false;
    sayName(act);
    return true;
}

static const Kit moushi{"Moushi", 1510, {
    // Normal attack: 术弹
    {.aim = foes(Default), .beats = {{19_f, launch()}}},
    // Big skill: 护身符
    {.aim = allies(Condition_MinHpPercent), .beats = {{27_f, shield(ValueShield, MagicAttack)}}, .ratio = 3},
    // Second skill: 献策
    {.aim = allies(Random_1),
     .beats = {{14_f, onOthers(riseOnTargets), dealsMore(AnyDamage, forGood), sound("rise_normal")}}, .ratio = 0.3},
    // Passive 1: 破体
    {.trigger = InitShow, .clip = noClip, .length = atOnce, .ratio = 0.5,
     .boost = Boost{.when = luckyAgainstVit, .slots = {NormalAttack, Passive2}}},
    // Passive 2: 遗策
    {.aim = foes(Default), .choose = lastAttacker, .trigger = DeathAttack,
     .beats = {{0, targetEffect}, {15_f, strike(addMp(-10))}}, .ratio = 0.1},
}};

}  // namespace kx::kit
