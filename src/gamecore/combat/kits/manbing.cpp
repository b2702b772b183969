#include "gamecore/combat/kit.h"

namespace kx::kit {

// Barbarian: holds the enemy's attention and grows stronger with each blow he takes.
static bool weakerThanHe(Act& act) { return act.target->curHp < act.hero.curHp; }

static const Kit manbing{"Manbing", 1730, {
    {.aim = foes(Default), .walk = {20_f}, .rise = 31_f, .beats = {{32_f, strike(give(Hunmi, 200))}}, .after = {4}},
    {.aim = foes(Random_5), .walk = {20_f, foeCell(5, 180)}, .rise = 24_f, .beats = {{40_f, strike(give(Tiaoxin))}}},
    {.aim = foes(Default), .walk = {18_f}, .beats = {{32_f, strike()}}, .after = {4},
     .ratio = [](Act& act) { return weakerThanHe(act) ? 3 : 1.5; },
     .addend = [](Act& act) { return act.skill.getDamageAbsBase() * (weakerThanHe(act) ? 2 : 1); }},
    {.on = Beattacked, .when = hitBy(Physic), .beats = {{12_f, gainMp(10), change(Dealt, Both)}}, .home = true,
     .ratio = 0.2},
    {.when = weak(50), .beats = {{10_f, heal(MaxHp)}}, .ratio = 0.1},
}};

}  // namespace kx::kit
