#include "gamecore/combat/kit.h"

namespace kx::kit {

// Spearman: dashes at his target. A kill heals him and gives him MP.
static const Kit qiangbing{"Qiangbing", 1210, {
    // Normal attack: 突刺
    {.aim = foes(Default), .walk = dash(), .rise = 27_f,
     .beats = {{27_f, sound("rise_normal")}, {28_f, strike()}}, .then = {{Passive2, killed}}},
    // Big skill: 三连刺
    {.aim = foes(Default), .walk = dash(), .rise = 18_f,
     .beats = {{18_f, sound("rise_normal")}, {32_f, strike()}, {36_f, strike()}, {42_f, strike()}},
     .then = {{Passive2, killed}}, .ratio = 3, .sections = 3},
    // Second skill: 挺枪蓄力
    {.beats = {{12_f, dealsMore(AnyDamage, turns(2))}}, .ratio = 0.5},
    // Passive 1: 破力
    {.ratio = 0.5, .boost = Boost{.when = both(turnRoll(500), targetIs(STR)), .slots = {NormalAttack, BigSkill}}},
    // Passive 2: 鼓勇
    {.sound = "rise_normal", .beats = {{12_f, heal(MaxHp), gainMp(30)}}, .home = true, .ratio = 0.25},
}};

}  // namespace kx::kit
