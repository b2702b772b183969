#include "gamecore/combat/kit.h"

namespace kx::kit {

// Jiangwei: pushes the enemy back, and stuns who has no room. A push kindles his dragon flame, which makes him
// stronger and once brings him back from the dead; a full counter looses his double thrust.

// Each slot remembers how its last push went, the first two also from one action to the next.
static void push(Act& act) { act.skill.note = act.target->execBitui(act.hero); }
static bool pushed(Act& act) { return act.skill.note != 0; }
static void forgetPush(Act& act) { act.skill.note = 0; }

static void drinkHalf(Act& act) { act.hero.addHp({.source = &act.hero, .amount = 0.5 * act.blow.damage}); }

// The thrust and the flame call each other. Their last forms end the chain: no sure critical, no further thrust.
static const Slot lastThrust{SecondSkill, 1}, lastFlame{Passive1, 1};
static bool spendGauge(Act& act) {
    if (!act.hero.skill(SecondSkill) || act.battle.foes(act.hero.forceType).isAllDied()) return false;
    clearGauge(act);
    return true;
}
static SkillSpec thrust(Work second, Slot next, std::vector<SkillSpec> also = {}) {
    return {.aim = foes(Default), .walk = {18_f}, .beats = {{33_f, forgetPush, strike()}, {45_f, std::move(second)}},
            .then = {{next, pushed}}, .also = std::move(also)};
}
static SkillSpec flame(std::vector<Offer> then, std::vector<SkillSpec> also = {}) {
    return {.limit = {.battle = 4}, .beats = {{12_f, dealsMore(Physic, forGood)}}, .then = std::move(then),
            .ratio = 0.3, .born = [](kxHero& hero) { hero.pushGivesLongyan = true; }, .also = std::move(also)};
}

// His counter outlives the one death he comes back from. Killed in the middle of something, he is back at once.
static void keepGauge(kxHero& hero) { hero.keepsGauge = true; }
static void useUpReturn(Act& act) { act.hero.keepsGauge = false; }
static bool busy(Act& act) { return act.battle.steps.running(act.hero) > 0; }
static const Work comeBack = all({heal(PhysicAttack), cleanse});

static const Kit jiangwei{"Jiangwei", 20150, {
    // Normal attack: 继志北伐
    {.aim = foes(Default, Column), .walk = {18_f}, .beats = {{33_f, strike(when(roll(300), push), charge)}},
     .then = {{SecondSkill, both(gaugeFull, spendGauge)}, {lastFlame, pushed}}, .ratio = 0.5, .gauge = 4},
    // Big skill: 九伐中原
    {.aim = foes(Random_5), .walk = {17_f, ownCell(2, 80)}, .beats = {{41_f, strike(push, drinkHalf, charge)}},
     .light = Light::BeforeWork, .then = {{Passive1, pushed}, {SecondSkill, both(gaugeFull, spendGauge)}},
     .ratio = 1.5},
    // Second skill: 胆大如卵
    thrust(with({.sure = true}, strike(push)), Passive1, {thrust(strike(push), lastFlame)}),
    // Passive 1: 龙焰
    flame({{lastThrust, both(calledAs(BigSkill), spendGauge)}}, {flame({})}),
    // Passive 2: 一计害三贤
    {.on = DeathAttack, .when = under(Longyan), .limit = {.battle = 1}, .instead = {{{Passive2, 1}, busy}},
     .beats = {{0, useUpReturn}, {25_f, comeBack}}, .ratio = 2, .born = keepGauge,
     .also = {{.clip = noClip, .length = atOnce, .beats = {{0, useUpReturn, pose("skill4"), riseEffect, comeBack}},
               .ratio = 2}}},
}};

}  // namespace kx::kit
