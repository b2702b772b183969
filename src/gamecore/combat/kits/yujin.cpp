#include "gamecore/combat/kit.h"

namespace kx::kit {

// Yujin: taunts, takes less physical damage, and revives himself once. After his turns he clears the debuffs of one
// ally and raises its damage.

static const Work taunt = all({give(Tiaoxin), when(both(awake, targetIs(Xuruo)), addMp(-20))});

static bool targetAboveHalf(Act& act) { return act.targets.front()->getHpPercent() > 50; }
static void threeBlows(Act&, Timeline& line) {
    Work powerUp = on(me, with({.ratio = 0.5, .addend = 0.0}, dealsMore(Physic, turns(2))));
    Work healSelf = on(me, with({.ratio = 0.2, .addend = 0.0}, all({heal(MaxHp), cureEffect})));
    line.cue().at(0, when(both(awake, targetAboveHalf), powerUp));
    line.go(19_f).at(19_f, riseEffect).at(25_f, sound("vo_male"));
    line.at(37_f, strike()).at(40_f, strike()).at(57_f, strike()).at(80_f, healSelf).rest().home();
}

// The awakened bonus comes after the second passive.
static void digIn(Act&, Timeline& line) {
    line.cue().at(0, riseEffect).at(17_f, takesLess(Physic, turns(3))).rest().home();
    line.passive(Passive2).now(when(awake, all({gainMp(30), makeSure})));
}

static Units firstWithDebuff(Act& act) {
    for (kxHero* ally : act.hero.side.living())
        if (act.battle.buffs.heroHasDebuff(*ally)) return {ally};
    return {};
}
static bool anyHasDebuff(Act& act) { return !firstWithDebuff(act).empty(); }
static const Work relieve = on(firstWithDebuff, all({cleanse, dealsMore(AnyDamage, turns(2))}));
constexpr int kSoulEffect = 4001;

static const Kit yujin{"Yujin", 10140, {
    // Normal attack: 毅重
    {.aim = foes(Random_1), .walk = {18_f}, .beats = {{33_f, strike(when(no(isRedo), taunt))}}, .after = {Passive2},
     .ratio = 0.7},
    // Big skill: 水淹七军
    {.aim = foes(Default), .steps = threeBlows, .ratio = 2, .sections = 3},
    // Second skill: 深沟高垒
    {.steps = digIn, .ratio = 0.5},
    // Passive 1: 忍辱偷生
    {.trigger = DeathAttack, .limit = {.battle = 1}, .clip = noClip, .sound = "rise_normal", .rise = Never,
     .beats = {{0, effect(kSoulEffect), aim(allies(Random_5))}, {31_f, on(me, heal(MaxHp))},
               {48_f, when(awake, addMp(20))}},
     .ratio = 0.5},
    // Passive 2: 军法如山
    {.when = anyHasDebuff, .beats = {{10_f, when(anyHasDebuff, all({relieve, hitEffect, sound("skill_buff1")}))}},
     .ratio = 0.2},
}};

}  // namespace kx::kit
