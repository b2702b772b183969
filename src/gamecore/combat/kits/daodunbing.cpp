#include "gamecore/combat/kit.h"

namespace kx::kit {

// Sword-and-shield soldier: taunts the enemy he hits, takes less physical damage, and heals himself at low HP.
static const Kit daodunbing{"Daodunbing", 1110, {
    // Normal attack: 盾击
    {.aim = foes(Default), .walk = {20_f}, .rise = 35_f, .beats = {{36_f, strike(give(Tiaoxin))}},
     .then = {{Passive2}}},
    // Big skill: 铁壁守御
    {.sound = "rise_normal", .length = 100_f, .beats = {{42_f, heal(MaxHp), give(RoundShield)}}, .home = true,
     .ratio = 0.3},
    // Second skill: 猛力盾撞
    {.aim = foes(Default), .walk = {20_f}, .rise = 37_f, .beats = {{38_f, strike(give(Tiaoxin), give(Hunmi, 200))}},
     .then = {{Passive2}}, .ratio = 2},
    // Passive 1: 坚甲
    {.trigger = InitShow, .beats = {{22_f, takesLess(Physic, forGood, ECombatBubble::PhysicMagicDefendUp), sound("rise_normal")}}, .home = true,
     .ratio = 0.3},
    // Passive 2: 死守
    {.when = hpAtMost(30), .beats = {{17_f, heal(MaxHp)}}, .home = true, .ratio = 0.05},
}};

}  // namespace kx::kit
