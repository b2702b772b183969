#include "gamecore/combat/kit.h"

namespace kx::kit {

// Yellow Turban soldier: stuns, steals MP, strikes back, and heals himself after a kill.
static const Kit huangjinjun{"Huangjinjun", 1710, {
    // Normal attack: 乱刀
    {.aim = foes(Default), .walk = {20_f}, .rise = 34_f,
     .beats = {{34_f, sound("rise_normal")}, {35_f, strike()}}, .then = {{Passive2, killed}}},
    // Big skill: 黄天怒
    {.aim = foes(Default), .walk = {20_f}, .beats = {{20_f, sound("rise_normal")}, {56_f, strike(give(Hunmi))}},
     .then = {{Passive2, killed}}, .ratio = 3},
    // Second skill: 夺气
    {.aim = foes(Default), .walk = {20_f}, .rise = 31_f,
     .beats = {{31_f, sound("rise_normal")}, {32_f, strike(stealMp(20))}}, .then = {{Passive2, killed}}, .ratio = 0.5},
    // Passive 1: 还手
    {.aim = foes(Default), .choose = lastAttacker, .trigger = Beattacked, .when = no(roll(500)), .limit = {.round = 4},
     .walk = {20_f}, .rise = 31_f, .beats = {{31_f, sound("rise_normal")}, {32_f, strike()}}, .ratio = 0.2},
    // Passive 2: 得胜
    {.beats = {{8_f, heal(PhysicAttack)}}, .home = true},
}};

}  // namespace kx::kit
