#include "gamecore/combat/kit.h"

namespace kx::kit {

// Luxun: sets enemies on fire, and throws an extra missile after his turns. He deals more damage to enemies with more
// MP than he has, and steals some of it.

static bool hasMoreMp(Act& act) { return act.target->curMp > act.hero.curMp; }
static const Work rob = when(both(has(Passive1), isNoted), all({gainMp(10), addMp(-10)}));

// Notes the targets to rob. Their MP is compared as it was before the blow, which itself gives them some.
static const Work blaze{Work::Blow, [](Act& act) {
    for (kxHero* target : act.aimed()) {
        double mpBefore = target->curMp;
        if (strikeOne(act, *target, {}).damage <= 0) continue;
        if (act.hero[EAttrType::INT] > (*target)[EAttrType::INT]) act.battle.buffs.give(act.hero, *target, Dianran);
        if (mpBefore > act.hero.curMp && !std::ranges::count(act.run->noted, target)) act.run->noted.push_back(target);
    }
}};

static const Kit luxun{"Luxun", 30060, {
    // Normal attack: 火攻初试
    {.aim = foes(Default), .choose = aimNoting(hasMoreMp), .beats = {{28_f, launch(rob, give(Dianran))}},
     .then = {{Passive2}}},
    // Big skill: 火烧连营
    {.aim = foes(Random_5), .clip = thenIdle,
     .beats = {{37_f, areaEffect, sound("rise_normal")}, {47_f, blaze}, {57_f, blaze}, {67_f, blaze},
               {77_f, blaze}, {End, onEach(rob)}},
     .ratio = timesIf(targetIs(Dianran), 2), .sections = 4},
    // Second skill: 忍辱负重
    {.clip = thenIdle, .beats = {{25_f, gainMp(10), sound("rise_normal")}, {33_f, dealsMore(AnyDamage, turns(2))}},
     .then = {{Passive2}}, .ratio = 0.5, .scale = [](Act& act) { return 1 + burningFoes(act); }},
    // Passive 1: 以逸待劳
    {.ratio = 0.2, .boost = Boost{.when = hasMoreMp, .slots = {NormalAttack, BigSkill}, .named = false}},
    // Passive 2: 余烬复燃
    {.aim = foes(Random_1), .beats = {{12_f, launch(give(Dianran))}}, .ratio = 0.2},
}};

}  // namespace kx::kit
