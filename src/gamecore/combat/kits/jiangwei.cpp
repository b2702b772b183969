#include "gamecore/combat/kit.h"

namespace kx::kit {

// Jiangwei: pushes enemies back a column, and stuns those that have no room. A push gives him Longyan, under which he
// revives once, and raises his damage for good. A full gauge casts his second skill.

// Each slot remembers whether its last push moved the target. Only the second skill forgets it between actions.
static const Kept<bool> moved{ForSlot};
static void push(Act& act) { moved(act) = act.target->execBitui(act.hero); }
static bool pushed(Act& act) { return moved(act); }
static void forgetPush(Act& act) { moved(act) = false; }

static void healByHalf(Act& act) { act.hero.addHp({.source = &act.hero, .amount = 0.5 * act.blow.damage}); }

// The second skill (thrust) and the first passive (flame) follow each other. Their second forms end that chain: the
// thrust has no sure critical, and the flame no follow-up.
static const Slot lastThrust{SecondSkill, 1}, lastFlame{Passive1, 1};
static bool spendGauge(Act& act) {
    if (!act.hero.skill(SecondSkill) || act.battle.foes(act.hero.forceType).isAllDied()) return false;
    clearGauge(act);
    return true;
}
static SkillSpec thrust(Work second, Slot followUp, std::vector<SkillSpec> also = {}) {
    return {.aim = foes(Default), .walk = {18_f}, .beats = {{33_f, forgetPush, strike()}, {45_f, std::move(second)}},
            .then = {{followUp, pushed}}, .also = std::move(also)};
}
static SkillSpec flame(std::vector<Offer> then, std::vector<SkillSpec> also = {}) {
    return {.limit = {.battle = 4}, .beats = {{12_f, dealsMore(Physic, forGood)}}, .then = std::move(then),
            .ratio = 0.3, .born = [](kxHero& hero) { hero.pushGivesLongyan = true; }, .also = std::move(also)};
}

// He keeps his gauge through the death that he revives from.
static void keepGauge(kxHero& hero) { hero.keepsGauge = true; }
static void stopKeepingGauge(Act& act) { act.hero.keepsGauge = false; }

static const Kit jiangwei{"Jiangwei", 20150, {
    // Normal attack: 继志北伐
    {.aim = foes(Default, Column), .walk = {18_f}, .beats = {{33_f, strike(when(roll(300), push), charge)}},
     .then = {{SecondSkill, both(gaugeFull, spendGauge)}, {lastFlame, pushed}}, .ratio = 0.5, .gauge = 4},
    // Big skill: 九伐中原
    {.aim = foes(Random_5), .walk = {17_f}, .beats = {{41_f, strike(push, healByHalf, charge)}},
     .light = Light::BeforeWork, .then = {{Passive1, pushed}, {SecondSkill, both(gaugeFull, spendGauge)}},
     .ratio = 1.5},
    // Second skill: 胆大如卵
    thrust(with({.sure = true}, strike(push)), Passive1, {thrust(strike(push), lastFlame)}),
    // Passive 1: 龙焰
    flame({{lastThrust, both(calledAs(BigSkill), spendGauge)}}, {flame({})}),
    // Passive 2: 一计害三贤
    {.trigger = DeathAttack, .when = under(Longyan), .limit = {.battle = 1},
     .beats = {{0, stopKeepingGauge}, {25_f, heal(PhysicAttack), cleanse}}, .ratio = 2, .born = keepGauge},
}};

}  // namespace kx::kit
