#include "gamecore/combat/kit.h"

namespace kx::kit {

// Sunquan: shields all Wu allies, and his normal attack deals more for each of these shields that stands.

static double shieldedAllies(Act& act) {
    return double(std::ranges::count_if(act.hero.side.heros,
                                        [](kxHero* ally) { return !ally->isDie() && ally->is(SunquanShield); }));
}
// The second passive gives the same shield as the second skill.
static const Work giveShield = withNumbersOf(SecondSkill, shield(SunquanShield, MagicAttack));
static const auto ofWu = of(Wu);

// Each living Wu ally adds a blow; together the blows always take the same time.
static void storm(Act& act, Timeline& line) {
    int blows = 5 + act.hero.side.living(Wu);
    line.cue(thenIdle).at(0, riseEffect).at(0, areaEffect).at(38_f, sound("sunquan_skill1"));
    for (int i = 0; i < blows; ++i) line.at(39_f + i * 50_f / blows, strike(give(Hunmi, 60)));
    line.until(89_f).rest();
}

static const Kit sunquan{"Sunquan", 30010, {
    // Normal attack: 生子当如
    {.aim = foes(Default), .beats = {{25_f, launch()}}, .release = {.listEnd = true},
     .scale = [](Act& act) { return 1 + 0.1 * shieldedAllies(act); }},
    // Big skill: 万舟横江
    {.aim = foes(Random_5), .steps = storm, .ratio = 0.2},
    // Second skill: 坐断东南
    {.aim = allies(Random_5), .beats = {{26_f, only(ofWu, targetEffect)}, {36_f, only(ofWu, giveShield)}}, .ratio = 2},
    // Passive 1: 亲射猛虎
    {.beats = {{1_f, sayName, gainMp(30)}, {16_f, dealsMore(AnyDamage, turns(2)), sound("skill_buff1")}}, .ratio = 0.5,
     .born = [](kxHero& hero) { hero.onShieldEnd = [](kxHero& hero) { execBeside(*hero.skill(Passive1)); }; }},
    // Passive 2: 承业守土
    {.trigger = InitShow,
     .beats = {{5_f, sound("rise_normal")},
               {29_f, on(allies(Random_5), only(ofWu, all({takesLess(AnyDamage, forGood), giveShield}))),
                sound("skill_buff1")}},
     .ratio = 0.2},
}};

}  // namespace kx::kit
