#include "gamecore/combat/kit.h"

namespace kx::kit {

// Lingtong: lives on the damage his skills deal. With fewer than five left on his side he hits harder and mends
// himself after each turn.
static bool fewLeft(Act& act) { return act.hero.side.getLivedHeroCount() < 5; }
static bool lastStand(Act& act) {
    return act.hero.side.getLivedHeroCount() == 1 && awake(act) && firstTime(act);
}

static void spurredByKill(Act& act) {
    if (act.blow.killed && awake(act)) on(me, with({.ratio = 0.3, .addend = 0.0}, dealsMore(Physic, turns(2))))(act);
}
static Work slash() { return strike(tally, spurredByKill); }

static Work feed() { return when(tallied, on(me, all({healBy([](Act& act) { return act.run->sum; }), cureEffect}))); }

// After his heavy blow he feeds last of all, when he is back and has mended himself.
static const Slot feedAtHome{SecondSkill, 1};
static void justFeed(Act&, Timeline& line) { line.at(0, feed()); }

static const Kit lingtong{"Lingtong", 30180, {
    // Normal attack: 轻侠少年
    {.aim = foes(Default), .before = {Passive1}, .walk = {17_f},
     .beats = {{29_f, strike(when(both(awake, both(has(Passive1), fewLeft)), addMp(-10)))}}, .after = {Passive2},
     .addend = 1.0},
    // Big skill: 血染逍遥津
    {.aim = foes(Default, Row), .walk = {17_f},
     .beats = {{34_f, slash()}, {42_f, slash()}, {48_f, slash()}, {81_f, slash()}, {End, feed()}}, .ratio = 1.5,
     .sections = 4},
    // Second skill: 怒斩陈勤
    {.aim = foes(Default), .walk = {15_f},
     .beats = {{29_f, strike(tally)}, {37_f, when(both(awake, tallied), addMp(-20))}}, .after = {Passive2, feedAtHome},
     .ratio = 2, .sections = 2, .also = {{.steps = justFeed}}},
    // Passive 1: 背水一战
    {.when = fewLeft, .beats = {{16_f}}, .ratio = 0.5,
     .boost = Boost{.when = fewLeft, .slots = {NormalAttack}, .named = false}},
    // Passive 2: 国士之风
    {.when = fewLeft, .beats = {{12_f, when(fewLeft, heal(PhysicAttack)), when(lastStand, give(WudiShield))}},
     .ratio = 0.5},
}};

}  // namespace kx::kit
