#include "gamecore/combat/kit.h"

namespace kx::kit {

// Lejin: heals himself before he attacks, and by more after a kill. Awakened, he weakens his target and drains the MP
// of weakened ones.

static void threeStuns(Act&, Timeline& line) {
    Work stun = strike(give(Hunmi), when(both(awake, targetIs(Xuruo)), addMp(-20)));
    line.cue().go(16_f).at(16_f, riseEffect).at(31_f, stun).at(39_f, stun).at(66_f, stun);
    line.wait(15_f).home(0.2).wait(std::max(line.length() - 2.9, Time(0.1)));
}

static const Kit lejin{"Lejin", 10080, {
    // Normal attack: 先登
    {.aim = foes(Default), .before = {Passive1}, .walk = {16_f}, .beats = {{31_f, strike(when(awake, give(Xuruo)))}},
     .then = {{Passive2, killed}}},
    // Big skill: 骁果陷阵
    {.aim = foes(Default), .steps = threeStuns, .then = {{Passive2, killed}}, .ratio = 3, .sections = 3},
    // Second skill: 折冲将军
    {.aim = foes(Condition_MinHpPercent), .before = {Passive1}, .walk = {22_f},
     .beats = {{37_f, strike(give(Suoding))}}, .then = {{Passive2, killed}}, .ratio = 2},
    // Passive 1: 身先士卒
    {.beats = {{18_f, heal(PhysicAttack), when(awake, gainMp(10))}}, .ratio = 0.1},
    // Passive 2: 斩将夺旗
    {.rise = 8_f,
     .beats = {{14_f, with({.ratio = either(awake, 0.3, 0.2), .addend = 0.0}, heal(MaxHp)),
                dealsMore(Physic, turns(2)), sound("skill_buff1")}},
     .home = true, .ratio = 0.3},
}};

}  // namespace kx::kit
