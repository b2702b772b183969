#include "gamecore/combat/kits/qun.h"

namespace kx::kit {

// Yuji: taunts all enemies with less intelligence and floats out of reach. While floating he skips a turn and counters
// every attack; he lands before he acts again.
static const Slot kLanding{BigSkill, 1};
static bool floating(Act& act) { return act.hero.is(Yikong); }
static bool dueToLand(Act& act) { return floating(act) && act.hero.is(YikongExit); }
static bool mayAct(Act& act) { return !floating(act) || dueToLand(act); }
static bool bigSkillUnused(Act& act) { return !act.hero.skill(BigSkill) || !act.hero.skill(BigSkill)->run; }

static void tauntIfLessClever(Act& act) {
    if ((*act.target)[EAttrType::INT] >= act.hero[EAttrType::INT]) return;
    give(Tiaoxin)(act);
    act.battle.stage.effect({.role = EffectCue::Attack, .skill = &act.skill, .on = act.target});
}
static void ascend(Act& act) {
    act.battle.buffs.removeAll(act.hero);
    act.battle.buffs.give(act.hero, act.hero, Yikong, act.amount(MagicAttack));
}
static void descend(Act& act) { act.hero.set(Yikong, false); }

static const Kit yuji{"Yuji", 40070, {
    // Normal attack: 符水咒言
    {.aim = foes(Default), .when = mayAct, .before = {kLanding}, .onRedo = true,
     .beats = {{37_f, launch(give(Chenmo, 300))}}},
    // Big skill: 御空登仙
    {.aim = foes(Random_5), .clip = {"skill1_1"}, .length = 40_f,
     .beats = {{15_f, sound("rise_normal"), onEach(tauntIfLessClever), ascend}}, .ratio = 3,
     .also = {{.when = dueToLand, .clip = {"skill1_3"}, .sound = "rise_normal", .length = 55_f, .rise = Never,
               .beats = {{0, targetEffect, descend}}}}},
    // Second skill: 江东惑众
    {.aim = foes(Condition_MaxForce), .when = mayAct, .before = {kLanding},
     .beats = {{0, targetEffect}, {36_f, strike(give(Hunluan))}}, .ratio = 2},
    // Passive 1: 太平清领
    {.trigger = InitShow, .ratio = 0.5, .guards = {{.order = 200, .when = bigSkillUnused}},
     .born = [](kxHero& hero) { hero.answersOutOfReach = true; }},
    // Passive 2: 镜中索命
    {.choose = lastAttacker, .trigger = Beattacked, .when = floating, .clip = noClip,
     .beats = {{13_f, launch(give(Hunluan, 500), always(lastWord))}}, .ratio = 0.3},
}};

}  // namespace kx::kit
