#include "gamecore/combat/kit.h"

namespace kx::kit {

// Xiahouyuan: his arrows strip shields and are sure criticals at 30 % HP or less. His death empties the MP of all
// enemies and lowers their damage.

static bool targetNearDeath(Act& act) { return act.hero.skill(Passive1) && act.target->getHpPercent() <= 30; }

// The first selection only decides whether he attacks, and uses the rule of his last arrow. Each arrow aims anew.
static Units aimAsLastArrow(Act& act) { return selectTarget(act, foes(markFirstCall(act) ? Default : Random_1)); }
static Work arrow(ETargetType whom) { return on(foes(whom), launch(stripShields)); }

static Units foesWithLessStrength(Act& act) {
    Units found = act.battle.foes(act.hero.forceType).living();
    std::erase_if(found, [&](kxHero* foe) { return (*foe)[EAttrType::STR] >= act.hero[EAttrType::STR]; });
    return found.empty() ? selectTarget(act, act.spec.aim) : found;
}

static const Kit xiahouyuan{"Xiahouyuan", 10060, {
    // Normal attack: 三矢连珠
    {.aim = foes(Default), .choose = aimAsLastArrow, .before = {Passive1}, .onRedo = true,
     .beats = {{30_f, arrow(Default)}, {37_f, arrow(Random_1)}, {44_f, arrow(Random_1)}}, .release = {.landings = 3},
     .ratio = 0.4, .sure = targetNearDeath, .breaksImmunity = 1000},
    // Big skill: 千里奔袭
    {.aim = foes(Condition_MinHpPercent), .choose = foesWithLessStrength, .before = {Passive1},
     .beats = {{37_f, launch(give(Hunmi))}}, .light = Light::OnLanding, .ratio = 1.5, .sure = targetNearDeath},
    // Second skill: 穿云破甲
    {.aim = foes(Condition_MinHpPercent), .before = {Passive1}, .length = 0.0, .beats = {{30_f, launch(stripShields)}},
     .ratio = 2, .sure = targetNearDeath},
    // Passive 1: 虎步关右
    {.beats = {{13_f, say(ECombatBubble::PhysicDamageUp), sound("skill_buff1")}}, .ratio = 0.2, .boost = Boost{}},
    // Passive 2: 定军遗恨
    {.aim = foes(Random_5), .trigger = DeathAttack, .limit = {.battle = 1}, .clip = noClip, .sound = "rise_normal",
     .length = 47_f, .beats = {{10_f, targetEffect, addMp(-kxHero::maxMp)}, {30_f, dealsLess(AnyDamage, turns(2))}},
     .home = true, .ratio = 0.25},
}};

}  // namespace kx::kit
