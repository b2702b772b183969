#include "gamecore/combat/kit.h"

namespace kx::kit {

// Yellow Turban soldier: stuns, drains morale, hits back, and mends himself after every kill.
static const Kit huangjinjun{"Huangjinjun", 1710, {
    {.aim = foes(Default), .walk = {20_f}, .rise = 34_f,
     .beats = {{34_f, sound("rise_normal")}, {35_f, strike()}}, .then = {{4, killed}}},
    {.aim = foes(Default), .walk = {20_f}, .beats = {{20_f, sound("rise_normal")}, {56_f, strike(give(Hunmi))}},
     .then = {{4, killed}}, .ratio = 3},
    {.aim = foes(Default), .walk = {20_f}, .rise = 31_f,
     .beats = {{31_f, sound("rise_normal")}, {32_f, strike(stealMp(20))}}, .then = {{4, killed}}, .ratio = 0.5},
    {.aim = foes(Default), .choose = lastAttacker, .on = Beattacked, .when = no(roll(500)), .limit = {.round = 4},
     .walk = {20_f}, .rise = 31_f, .beats = {{31_f, sound("rise_normal")}, {32_f, strike()}}, .ratio = 0.2},
    {.beats = {{8_f, heal(PhysicAttack)}}, .home = true},
}};

}  // namespace kx::kit
