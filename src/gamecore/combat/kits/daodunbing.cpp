#include "gamecore/combat/kit.h"

namespace kx::kit {

// Sword-and-shield soldier: taunts whom he wounds, hardens on entering, mends himself when weak.
static const Kit daodunbing{"Daodunbing", 1110, {
    {.aim = foes(Default), .walk = {20_f}, .rise = 35_f, .beats = {{36_f, strike(give(Tiaoxin))}}, .then = {{4}}},
    {.sound = "rise_normal", .length = 100_f, .beats = {{42_f, heal(MaxHp), give(RoundShield)}}, .home = true,
     .ratio = 0.3},
    {.aim = foes(Default), .walk = {20_f}, .rise = 37_f, .beats = {{38_f, strike(give(Tiaoxin), give(Hunmi, 200))}},
     .then = {{4}}, .ratio = 2},
    {.on = InitShow, .beats = {{22_f, change(Taken, Physic), sound("rise_normal")}}, .home = true, .ratio = 0.3},
    {.when = weak(30), .beats = {{17_f, heal(MaxHp)}}, .home = true, .ratio = 0.05},
}};

}  // namespace kx::kit
