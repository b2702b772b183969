#include "gamecore/combat/kit.h"

namespace kx::kit {

// Zhangliao: each kill looses his big skill anew, and harder. He robs morale, also from whoever strikes him by force.
static const Offer spree{1, both(has(4), killed)};

static const Kit zhangliao{"Zhangliao", 10110, {
    {.aim = foes(Default), .walk = {18_f}, .beats = {{18_f, sound("rise_normal")}, {39_f, strike(give(Xuruo))}},
     .then = {spree}},
    {.aim = foes(Condition_MinHpPercent), .before = {4}, .walk = {18_f}, .rise = 24_f,
     .beats = {{24_f, sound("rise_normal")}, {44_f, strike(give(Hunmi))}}, .then = {{1, killedNow}}, .ratio = 3},
    {.aim = foes(Condition_MaxMp), .walk = {20_f}, .rise = 23_f,
     .beats = {{23_f, sound("rise_normal")}, {44_f, strike(stealMp(kxHero::maxMp))}}, .then = {spree}, .ratio = 2},
    {.on = Beattacked, .when = hitBy(Physic), .sound = "rise_normal",
     .beats = {{23_f, heal(PhysicAttack), when(hitBy(Physic), on(lastAttacker, takeMp(10)))}}, .home = true,
     .ratio = 0.1},
    {.when = killed, .beats = {{11_f, say(ECombatBubble::PhysicAttackUp), sound("rise_normal")}}, .ratio = 0.3,
     .boost = Boost{.when = killed, .slots = 0b00010, .named = false}},
}};

}  // namespace kx::kit
