#include "gamecore/combat/kit.h"

namespace kx::kit {

// Zhangliao: each kill casts his big skill again, with more damage. He steals MP from his target and from physical
// attackers.

static const Offer spree{BigSkill, both(has(Passive2), killed)};

static const Kit zhangliao{"Zhangliao", 10110, {
    // Normal attack: 威震逍遥津
    {.aim = foes(Default), .walk = {18_f}, .beats = {{18_f, sound("rise_normal")}, {39_f, strike(give(Xuruo))}},
     .then = {spree}},
    // Big skill: 八百破十万
    {.aim = foes(Condition_MinHpPercent), .before = {Passive2}, .walk = {18_f}, .rise = 24_f,
     .beats = {{24_f, sound("rise_normal")}, {44_f, strike(give(Hunmi))}}, .then = {{BigSkill, killedNow}}, .ratio = 3},
    // Second skill: 夺旗
    {.aim = foes(Condition_MaxMp), .walk = {20_f}, .rise = 23_f,
     .beats = {{23_f, sound("rise_normal")}, {44_f, strike(stealMp(kxHero::maxMp))}}, .then = {spree}, .ratio = 2},
    // Passive 1: 从容御敌
    {.trigger = Beattacked, .when = hitBy(Physic), .sound = "rise_normal",
     .beats = {{23_f, heal(PhysicAttack), when(hitBy(Physic), on(lastAttacker, takeMp(10)))}}, .home = true,
     .ratio = 0.1},
    // Passive 2: 止啼
    {.when = killed, .beats = {{11_f, say(ECombatBubble::PhysicAttackUp), sound("rise_normal")}}, .ratio = 0.3,
     .boost = Boost{.when = killed, .slots = {BigSkill}, .named = false}},
}};

}  // namespace kx::kit
