#include "gamecore/combat/kit.h"

namespace kx::kit {

// Maid: heals the most wounded ally, and does so once more when she dies.
static const Kit shinv{"Shinv", 1610, {
    // Normal attack: 飞针
    {.aim = foes(Default), .beats = {{17_f, launch(give(Hunmi, 200))}}},
    // Big skill: 妙手
    {.aim = allies(Condition_MinHpPercent), .beats = {{17_f, heal(MagicAttack, 3)}}, .ratio = 2},
    // Second skill: 敷药
    {.aim = allies(Condition_MinHpPercent), .beats = {{13_f, heal(MagicAttack), addMp(10)}}},
    // Passive 1: 柔克刚
    {.ratio = 0.5, .guards = {{.order = 140,
                               .when = both(hitBy(Physic), roll(500)), .then = sayName}}},
    // Passive 2: 舍身
    {.aim = allies(Condition_MinHpPercent), .trigger = DeathAttack, .clip = noClip,
     .beats = {{19_f, addMp(30), heal(MagicAttack)}}},
}};

}  // namespace kx::kit
