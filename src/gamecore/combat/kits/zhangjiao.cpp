#include "gamecore/combat/kit.h"

namespace kx::kit {

// Zhangjiao: his big skill repeats for as long as it kills. Once a battle he shields his Qun allies, and once he
// strikes back at his killer.
static bool killerLives(Act& act) { return !lastAttacker(act).empty(); }

static const Kit zhangjiao{"Zhangjiao", 40170, {
    // Normal attack: 太平要术
    {.aim = foes(Default), .before = {Passive1}, .clip = thenIdle, .length = 1.9,
     .beats = {{27_f, targetEffect, sound("rise_normal")}, {30_f, strike()}}},
    // Big skill: 黄天当立
    {.aim = foes(Condition_MinHpPercent), .clip = thenIdle,
     .beats = {{62_f, targetEffect, sound("rise_normal")}, {67_f, strike()}}, .then = {{BigSkill, killedNow}},
     .timeout = 12},
    // Second skill: 苍天已死
    {.aim = foes(Condition_MaxMp), .beats = {{33_f, launch(give(Chenmo))}}, .ratio = 1.5},
    // Passive 1: 雷公助我
    {.limit = {.battle = 1}, .beats = {{15_f, on(allies(Random_5), only(of(Qun), give(ThunderShield)))}}},
    // Passive 2: 岁在甲子
    {.choose = lastAttacker, .trigger = DeathAttack, .when = killerLives, .limit = {.battle = 1}, .delay = deathClip,
     .beats = {{10_f, targetEffect}, {13_f, strike(give(Hunmi))}}, .ratio = 2},
}};

}  // namespace kx::kit
