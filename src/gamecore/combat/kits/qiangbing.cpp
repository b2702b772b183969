#include "gamecore/combat/kit.h"

namespace kx::kit {

// Spearman: charges, and feeds on his kills.
static const Kit qiangbing{"Qiangbing", 1210, {
    {.aim = foes(Default), .walk = dash(), .rise = 27_f,
     .beats = {{27_f, sound("rise_normal")}, {28_f, strike()}}, .then = {{4, killed}}},
    {.aim = foes(Default), .walk = dash(), .rise = 18_f,
     .beats = {{18_f, sound("rise_normal")}, {32_f, strike()}, {36_f, strike()}, {42_f, strike()}},
     .then = {{4, killed}}, .ratio = 3, .sections = 3},
    {.beats = {{12_f, change(Dealt, Both, +1, 2)}}, .ratio = 0.5},
    {.ratio = 0.5, .boost = Boost{.when = both(turnRoll(500), targetIs(STR)), .slots = 0b00011}},
    {.sound = "rise_normal", .beats = {{12_f, heal(MaxHp), gainMp(30)}}, .home = true, .ratio = 0.25},
}};

}  // namespace kx::kit
