#include "gamecore/combat/kit.h"

namespace kx::kit {

// Archer: shoots from his cell. He deals more damage to intelligence heroes and to enemies below half HP.

static const Kit gongbing{"Gongbing", 1310, {
    // Normal attack: 平射
    {.aim = foes(Default), .beats = {{22_f, launch()}}},
    // Big skill: 箭雨
    {.aim = foes(Default, Row), .clip = thenIdle, .length = restAtLeast(0.3),
     .beats = {{31_f, areaEffect}, {41_f, inColumn(1, strike())}, {48_f, inColumn(2, strike())},
               {55_f, inColumn(3, strike())}}},
    // Second skill: 抛射
    {.aim = foes(Default, Last), .beats = {{27_f, launch()}}, .ratio = 2, .path = Bezier},
    // Passive 1: 破智
    {.ratio = 0.5, .boost = Boost{.when = both(turnRoll(500), targetIs(INT))}},
    // Passive 2: 穷追
    {.trigger = InitShow, .clip = noClip, .length = atOnce, .ratio = 0.5, .boost = Boost{.when = targetHpBelow(50)}},
}};

}  // namespace kx::kit
