#include "gamecore/combat/kit.h"

namespace kx::kit {

// Archer: never leaves his cell. He sweeps a line of enemies, and strikes the clever and the wounded harder.
static const Kit gongbing{"Gongbing", 1310, {
    {.aim = foes(Default), .beats = {{22_f, launch()}}},
    {.aim = foes(Default, Row), .clip = thenIdle, .length = restAtLeast(0.3),
     .beats = {{31_f, targetEffect}, {41_f, inColumn(1, strike())}, {48_f, inColumn(2, strike())},
               {55_f, inColumn(3, strike())}}},
    {.aim = foes(Default, Last), .beats = {{27_f, launch()}}, .ratio = 2, .path = Bezier},
    {.ratio = 0.5, .boost = Boost{.when = both(turnRoll(500), targetIs(INT))}},
    {.on = InitShow, .clip = noClip, .length = atOnce, .ratio = 0.5, .boost = Boost{.when = targetBelow(50)}},
}};

}  // namespace kx::kit
