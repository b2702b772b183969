#include "gamecore/combat/kit.h"

namespace kx::kit {

// Lingtong: his big and second skills heal him by the damage they deal. With fewer than five units on his side, his
// normal attack is stronger and he heals after each turn.

static bool fewAllies(Act& act) { return alliesAlive(act) < 5; }
static bool lastStand(Act& act) { return alliesAlive(act) == 1 && awake(act) && markFirstCall(act); }

static void powerUpOnKill(Act& act) {
    if (act.blow.killed && awake(act)) on(me, with({.ratio = 0.3, .addend = 0.0}, dealsMore(Physic, turns(2))))(act);
}
static const Work slash = strike(tally, powerUpOnKill);

static const Work lifesteal = when(tallied, on(me, all({healBy(talliedDamage), cureEffect})));

// The second skill heals last, after the second passive, so that heal is a form of its own.
static const Slot lateLifesteal{SecondSkill, 1};
static void lifestealOnly(Act&, Timeline& line) { line.now(lifesteal); }

static const Kit lingtong{"Lingtong", 30180, {
    // Normal attack: 轻侠少年
    {.aim = foes(Default), .before = {Passive1}, .walk = {17_f},
     .beats = {{29_f, strike(when(both(awake, both(has(Passive1), fewAllies)), addMp(-10)))}}, .after = {Passive2},
     .addend = 1.0},
    // Big skill: 血染逍遥津
    {.aim = foes(Default, Row), .walk = {17_f},
     .beats = {{34_f, slash}, {42_f, slash}, {48_f, slash}, {81_f, slash}, {End, lifesteal}}, .ratio = 1.5,
     .sections = 4},
    // Second skill: 怒斩陈勤
    {.aim = foes(Default), .walk = {15_f},
     .beats = {{29_f, strike(tally)}, {37_f, when(both(awake, tallied), addMp(-20))}},
     .after = {Passive2, lateLifesteal}, .ratio = 2, .sections = 2, .also = {{.steps = lifestealOnly}}},
    // Passive 1: 背水一战
    {.when = fewAllies, .beats = {{16_f}}, .ratio = 0.5,
     .boost = Boost{.when = fewAllies, .slots = {NormalAttack}, .named = false}},
    // Passive 2: 国士之风
    {.when = fewAllies, .beats = {{12_f, when(fewAllies, heal(PhysicAttack)), when(lastStand, give(WudiShield))}},
     .ratio = 0.5},
}};

}  // namespace kx::kit
