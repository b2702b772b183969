#include "gamecore/combat/kits/qun.h"

namespace kx::kit {

// Yuji: taunts all who are less clever than he, and rises out of their reach. Up there he rests for a turn and
// answers every attack; then he comes down before he acts again.
static const Slot kDescent{BigSkill, 1};
static bool aloft(Act& act) { return act.hero.is(Yikong); }
static bool rested(Act& act) { return aloft(act) && act.hero.is(YikongExit); }
static bool mayAct(Act& act) { return !aloft(act) || rested(act); }
static bool neverRose(Act& act) { return !act.hero.skill(BigSkill) || !act.hero.skill(BigSkill)->run; }

static void mock(Act& act) {
    if ((*act.target)[EAttrType::INT] >= act.hero[EAttrType::INT]) return;
    give(Tiaoxin)(act);
    act.battle.stage.effect({.role = EffectCue::Area, .skill = &act.skill, .on = act.target});
}
static void ascend(Act& act) {
    act.battle.buffs.removeAll(act.hero);
    act.battle.buffs.give(act.hero, act.hero, Yikong, act.amount(MagicAttack));
}
static void descend(Act& act) { act.hero.set(Yikong, false); }

static const Kit yuji{"Yuji", 40070, {
    // Normal attack: 符水咒言
    {.aim = foes(Default), .when = mayAct, .before = {kDescent}, .onRedo = true,
     .beats = {{37_f, launch(give(Chenmo, 300))}}},
    // Big skill: 御空登仙
    {.aim = foes(Random_5), .clip = {"skill1_1"}, .length = 40_f,
     .beats = {{15_f, sound("rise_normal"), onEach(mock), ascend}}, .ratio = 3,
     .also = {{.when = rested, .clip = {"skill1_3"}, .sound = "rise_normal", .length = 55_f, .rise = Never,
               .beats = {{0, targetEffect, descend}}}}},
    // Second skill: 江东惑众
    {.aim = foes(Condition_MaxForce), .when = mayAct, .before = {kDescent},
     .beats = {{0, targetEffect}, {36_f, strike(give(Hunluan))}}, .ratio = 2},
    // Passive 1: 太平清领
    {.on = InitShow, .ratio = 0.5, .guards = {{.step = Adjust::Yuji, .when = neverRose}},
     .born = [](kxHero& hero) { hero.answersOutOfReach = true; }},
    // Passive 2: 镜中索命
    {.choose = lastAttacker, .on = Beattacked, .when = aloft, .clip = noClip,
     .beats = {{13_f, launch(give(Hunluan, 500), always(lastWord))}}, .ratio = 0.3},
}};

}  // namespace kx::kit
