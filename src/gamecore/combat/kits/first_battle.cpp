/*
 * Builds the skill tables of four units from timed beats that launch projectiles, strike, heal or
 * play sounds. State between turns matters only for the last unit, which shares the Yikong and
 * YikongExit statuses among its skills. Its big skill sets Yikong, its normal attack is held back
 * until YikongExit is present too, and a landing entry then clears Yikong before the attack goes
 * ahead.
 */
#include "gamecore/combat/kit.h"

namespace kx::kit {

// The four units of the scripted first battle. Their skills have no rolls and no passives; the script chooses the
// targets and the damage.
static Beat bolt(Time at, Point start) { return {at, from(start, launch())}; }
static Work healShare(double share, int numbers) {
    // The share is taken from each target's own max HP, so 1/3 of 900 heals 300. The result of
    // calcCure is dropped, so healing beyond max HP gives no shield here.
    return onEach([=](Act& act) { calcCure(&act.hero, *act.target, (*act.target)[MaxHp] * share, numbers); });
}
static void riseOutOfReach(Act& act) {
    // The old buffs must go first, because clearing them after the next line would remove the new
    // Yikong as well.
    act.battle.buffs.removeAll(act.hero);
    act.battle.buffs.give(act.hero, act.hero, Yikong, act.amount(MagicAttack));
}
static bool landingIsDue(Act& act) { return act.hero.is(Yikong) && act.hero.is(YikongExit); }
// False only while Yikong is set without YikongExit.
static bool standsOrLands(Act& act) { return !act.hero.is(Yikong) || landingIsDue(act); }
// Clearing Yikong alone is enough to make landingIsDue false again, since it needs both statuses.
static void returnWithinReach(Act& act) { act.hero.set(Yikong, false); }

static const Kit boss{"FSMohuazhangjiao", 100010, {
    // Normal attack: 妖雷
    {.aim = foes(Random_1), .beats = {{42_f, sound("vo_male"), launch()}}},
    // Big skill: 天崩地裂
    {.aim = foes(Random_5), .clip = thenIdle, .sound = "rise_normal",
     .beats = {{0, areaEffect}, {51_f, sound("skill_dongzhuo")}, {53_f, strike()}, {63_f, strike()},
               {73_f, strike()}, {83_f, strike()}},
     .sections = 4},
    // Second skill: 黄天灭世
    {.aim = foes(Random_5), .clip = thenIdle, .length = measured(1.25),
     .beats = {{39_f, sound("vo_male")}, {42_f, next(strike())}, {47_f, next(strike())}, {52_f, next(strike())}},
     .timeout = 12},
}};

// The landings value of the normal attack equals its seven bolts, so change both together.
static const Kit mentor{"FSShuijing", 100020, {
    // Normal attack: 流水七弦
    {.aim = foes(Default),
     .beats = {bolt(29_f, {70, 125}), bolt(38_f, {-90, 100}), bolt(44_f, {30, 65}), bolt(54_f, {-55, 55}),
               bolt(62_f, {30, 100}), bolt(70_f, {-105, 175}), bolt(78_f, {-15, 180})},
     .release = {.landings = 7}},
    // Big skill: 水镜照影
    {.aim = allies(Random_5), .clip = thenIdle, .length = 100_f,
     .beats = {{0, areaEffect, sound("rise_normal")}, {49_f, sound("attack_lxh_rx2")},
               {53_f, healShare(1 / 3., 2)}, {74_f, healShare(1, 1)}}},
}};

static const Kit scriptedZuoci{"FSZuoci", 100030, {
    // Normal attack: 掷杯化鸠
    {.aim = foes(Default), .beats = {{24_f, launch()}}, .timeout = 12},
    // Big skill: 飞剑戏曹
    {.aim = foes(Random_1), .clip = thenIdle, .sound = "bomb_2", .length = 3.5,
     .beats = {{0, areaEffect}, {41_f, strike()}, {49_f, strike()}, {57_f, strike()},
               {65_f, strike()}},
     .timeout = 12},
}};

// Slot{BigSkill, 1} is the landing entry under also. Its own condition skips it when he already
// stands.
static const Kit scriptedYuji{"FSYuji", 100040, {
    // Normal attack: 符水咒言
    {.aim = foes(Default), .when = standsOrLands, .before = {Slot{BigSkill, 1}}, .beats = {{37_f, launch()}}},
    // Big skill: 御空登仙
    {.aim = foes(Random_5), .clip = {"skill1_1"}, .length = 95_f,
     .beats = {{15_f, sound("rise_normal"), riseOutOfReach}},
     .also = {{.when = landingIsDue, .clip = {"skill1_3"}, .sound = "rise_normal", .length = 55_f, .rise = Never,
               .beats = {{0, targetEffect, returnWithinReach}}}}},
}};

}  // namespace kx::kit
