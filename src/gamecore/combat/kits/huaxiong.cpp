#include "gamecore/combat/kit.h"

namespace kx::kit {

// Huaxiong: taunts whole columns. At half HP or more he deals more damage; at half or less he takes less.
static const Kit huaxiong{"Huaxiong", 40180, {
    // Normal attack: 汜水关前
    {.aim = foes(Default, Column), .before = {Passive1}, .walk = {16_f}, .beats = {{33_f, strike(give(Tiaoxin))}},
     .after = {Passive2}, .ratio = 0.3},
    // Big skill: 连斩上将
    {.aim = foes(Default, Column), .walk = {23_f}, .beats = {{50_f, strike(give(Tiaoxin))}}, .ratio = 1.5},
    // Second skill: 骁勇难当
    {.aim = foes(Default), .before = {Passive1}, .walk = {13_f}, .beats = {{31_f, strike(give(Hunmi))}},
     .after = {Passive2}, .ratio = 2},
    // Passive 1: 耀武扬威
    {.when = no(hpBelow(50)), .sound = "rise_normal", .beats = {{11_f, dealsMore(AnyDamage, turns(1))}}, .ratio = 0.2},
    // Passive 2: 负隅顽抗
    {.when = hpAtMost(50), .sound = "rise_normal", .beats = {{23_f, takesLess(AnyDamage, turns(2))}}, .ratio = 0.3},
}};

}  // namespace kx::kit
