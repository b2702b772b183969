#include "gamecore/combat/kit.h"

namespace kx::kit {

// Maid healer: mends the most wounded, and once more when she dies.
static const Kit shinv{"Shinv", 1610, {
    {.aim = foes(Default), .beats = {{17_f, launch(give(Hunmi, 200))}}},
    {.aim = allies(Condition_MinHpPercent), .beats = {{17_f, heal(MagicAttack, 3)}}, .ratio = 2},
    {.aim = allies(Condition_MinHpPercent), .beats = {{13_f, heal(MagicAttack), addMp(10)}}},
    {.ratio = 0.5, .guards = {{.step = Adjust::Shinv,
                               .when = both([](Act& act) { return act.target->is(Physic); }, roll(500)),
                               .then = sayName}}},
    {.aim = allies(Condition_MinHpPercent), .on = DeathAttack, .clip = noClip,
     .beats = {{19_f, addMp(30), heal(MagicAttack)}}},
}};

}  // namespace kx::kit
