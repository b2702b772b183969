#include "gamecore/combat/kit.h"

namespace kx::kit {

// Xiliang iron cavalry: taunts and cripples along a line, and gains MP and damage while his side outnumbers the enemy.

static bool outnumbers(Act& act) { return alliesAlive(act) > foesAlive(act); }
static void crippleLast(Act& act) { act.battle.buffs.give(act.hero, *act.targets.back(), Canfei); }

static const Kit xiliangtieqi{"Xiliangtieqi", 1740, {
    // Normal attack: 铁骑冲锋
    {.aim = foes(Default, Row), .before = {Passive2}, .walk = {13_f}, .beats = {{30_f, strike(give(Tiaoxin))}},
     .ratio = 0.5},
    // Big skill: 踏破
    {.aim = foes(Default), .walk = {14_f}, .beats = {{14_f, sound("rise_normal")}, {34_f, strike(give(Hunmi))}},
     .ratio = 3},
    // Second skill: 连环枪
    {.aim = foes(Default, Row), .before = {Passive2}, .walk = {12_f}, .beats = {{34_f, strike(), crippleLast}}},
    // Passive 1: 重铠
    {.trigger = InitShow, .clip = noClip, .length = atOnce, .beats = {{0, takesLess(Physic, forGood)}}, .ratio = 0.2,
     // Second form: may weaken an attacker.
     .also = {{.choose = lastAttacker, .trigger = Beattacked, .when = roll(200), .beats = {{14_f, give(Xuruo)}},
               .home = true}}},
    // Passive 2: 乘势
    {.when = outnumbers, .beats = {{7_f, gainMp(10), sound("rise_normal")}, {25_f, dealsMore(AnyDamage, turns(2))}},
     .ratio = 0.2},
}};

}  // namespace kx::kit
