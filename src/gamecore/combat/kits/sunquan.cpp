#include "gamecore/combat/kit.h"

namespace kx::kit {

// Sunquan: covers all of Wu with his shields, and strikes harder for each that stands.
static double shields(Act& act) {
    return double(std::ranges::count_if(act.hero.side.heros,
                                        [](kxHero* ally) { return !ally->isDie() && ally->is(SunquanShield); }));
}
// The shield of the second skill, also when the second passive gives it.
static void cover(Act& act) {
    if (kxBaseSkill* second = act.hero.skill(SecondSkill))
        act.battle.buffs.give(act.hero, *act.target, SunquanShield,
                              act.hero[MagicAttack] * 2 + second->getDamageAbsBase());
}
static const auto ofWu = of(Wu);

// More blows with every hero of Wu, in the same time.
static void storm(Act& act, Timeline& line) {
    int blows = 5 + act.hero.side.living(Wu);
    line.cue(thenIdle).at(0, riseEffect).at(0, areaEffect(ESideType::Enemy)).at(38_f, sound("sunquan_skill1"));
    for (int i = 0; i < blows; ++i) line.at(39_f + i * 50_f / blows, strike(give(Hunmi, 60)));
    line.until(89_f).rest();
}

static const Kit sunquan{"Sunquan", 30010, {
    // Normal attack: 生子当如
    {.aim = foes(Default), .beats = {{25_f, launch()}}, .release = {.listEnd = true},
     .scale = [](Act& act) { return 1 + 0.1 * shields(act); }},
    // Big skill: 万舟横江
    {.aim = foes(Random_5), .steps = storm, .ratio = 0.2},
    // Second skill: 坐断东南
    {.aim = allies(Random_5), .beats = {{26_f, only(ofWu, targetEffect)}, {36_f, only(ofWu, cover)}}},
    // Passive 1: 亲射猛虎
    {.beats = {{1_f, gainMp(30)}, {16_f, dealsMore(AnyDamage, turns(2)), sound("skill_buff1")}}, .ratio = 0.5,
     .born = [](kxHero& hero) { hero.onShieldEnd = [](kxHero& hero) { execBeside(*hero.skill(Passive1)); }; }},
    // Passive 2: 承业守土
    {.on = InitShow, .beats = {{5_f, sound("rise_normal")},
                               {29_f, on(allies(Random_5), only(ofWu, all({takesLess(AnyDamage, forGood), cover}))),
                                sound("skill_buff1")}},
     .ratio = 0.2},
}};

}  // namespace kx::kit
