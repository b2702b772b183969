#include "gamecore/combat/kit.h"

namespace kx::kit {

// The story's mentor: throws seven bolts, and heals all allies and revives one. His first passive acts in odd rounds,
// his second in even ones.

static Beat bolt(Time at, Point start) { return {at, from(start, launch(always(give(Hunmi, 100))))}; }
static bool oddRound(Act& act) { return act.battle.round.curRound % 2 == 1; }
// Unlike takeMp(), it shows the loss also on a target that has no MP.
static void drain(Act& act) {
    double taken = std::min(act.target->curMp, 10.0);
    addMp(-10)(act);
    if (taken > 0) gainMp(taken)(act);
}
static Units otherAllyOrSelf(Act& act) {
    Units ally = selectTarget(act, allies(Random_1_EXCLUDESELF));
    return ally.empty() ? Units{&act.hero} : ally;
}

static const Kit shuijing{"Shuijingxiansheng", 20, {
    // Normal attack: 流水七弦
    {.aim = foes(Default), .before = {Passive2, Passive1},
     .beats = {bolt(29_f, {70, 125}), bolt(38_f, {-90, 100}), bolt(44_f, {30, 65}), bolt(54_f, {-55, 55}),
               bolt(62_f, {30, 100}), bolt(70_f, {-105, 175}), bolt(78_f, {-15, 180})},
     .release = {.landings = 7}, .ratio = 0.15},
    // Big skill: 水镜照影
    {.aim = allies(Random_5), .clip = thenIdle, .length = 100_f,
     .beats = {{0, areaEffect, sound("rise_normal")}, {49_f, sound("attack_lxh_rx2")},
               {53_f, targetEffect, heal(MagicAttack, 5), cleanse},
               {74_f, on(allies(Random_1_Died), all({heal(MagicAttack), targetEffect}))}},
     .timeout = 12},
    // Second skill: 返璞归真
    {.before = {Passive2, Passive1}, .beats = {{10_f, give(Zhenshen)}, {32_f, dealsMore(AnyDamage, turns(2))}},
     .ratio = 1.5},
    // Passive 1: 好好先生
    {.aim = foes(Random_1), .when = oddRound, .beats = {{19_f, launch(always(drain))}}, .ratio = 0.2},
    // Passive 2: 品评人物
    {.choose = otherAllyOrSelf, .when = no(oddRound),
     .beats = {{9_f, addMp(10), onOthers(heal(MagicAttack))}}, .ratio = 0.2},
}};

}  // namespace kx::kit
