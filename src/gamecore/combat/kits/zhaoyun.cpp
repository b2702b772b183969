#include "gamecore/combat/kit.h"

namespace kx::kit {

// Zhaoyun: his first normal attack is his second skill. His hits, and being outnumbered, fill his gauge; at ten it
// gives him a shield, a heal and MP.

static Units withOneBehind(Act& act) {
    Units chosen = selectTarget(act, act.spec.aim);
    if (chosen.empty()) return chosen;
    if (kxHero* behind = chosen.front()->side.livingAt(chosen.front()->cell + 3)) chosen.push_back(behind);
    return chosen;
}

static const Work sweep = strike(give(Suoding), oncePerTarget(charge));

static void sevenCharges(Act&, Timeline& line) {
    auto dashIn = [&](std::string_view clip, Time hit, int stunChance, Time rest) {
        line.now(aimOrKeep(foes(Random_1))).jump(before(clip)).pose(clip);
        line.wait(hit).now(strike(charge, tally, give(Hunmi, stunChance))).wait(rest);
    };
    line.cue({"skill2_1"}).at(0, riseEffect).wait(35_f);
    for (int i = 0; i < 6; ++i) dashIn(i % 2 ? "skill2_3" : "skill2_2", 3_f, 300, 15_f);
    dashIn("skill2_7", 20_f, 1000, 35_f);
    line.pose("skill2_8").home().wait(33_f - FIGHT_RETREAT_TIME);
    line.now(when(both(tallied, under(ZhaoyunShield)), on(me, healBy(talliedDamage))));
}

// By how many the enemies outnumber his side is counted when his action begins.
static const Kept<int> odds{ForSlot};
static bool countOdds(Act& act) { return (odds(act) = foesMore(act)) >= 0; }
static void addOdds(Act& act) { act.hero.energy.add(odds(act)); }

static const Kit zhaoyun{"Zhaoyun", 20140, {
    // Normal attack: 龙胆亮银
    {.aim = foes(Default), .choose = withOneBehind, .instead = {{SecondSkill, markFirstCall}}, .before = {Passive2},
     .walk = {14_f}, .beats = {{39_f, strike(give(Suoding), charge)}}, .then = {{Passive1}}, .ratio = 0.7},
    // Big skill: 百鸟朝凤
    {.aim = foes(Random_5), .clip = thenIdle,
     .beats = {{43_f, sound("vo_male")}, {48_f, areaEffect}, {58_f, sweep}, {65_f, sweep},
               {72_f, sweep}},
     .home = true, .then = {{Passive1}}, .sections = 5},
    // Second skill: 七进七出
    {.aim = foes(Random_1), .before = {Passive2}, .steps = sevenCharges, .then = {{Passive1}}, .ratio = 0.5,
     .timeout = 12},
    // Passive 1: 浑身是胆
    {.when = gaugeFull,
     .beats = {{12_f, clearGauge, give(ZhaoyunShield), sound("rise_normal")}, {21_f, heal(PhysicAttack), gainMp(30)}},
     .gauge = 10},
    // Passive 2: 单骑救主
    {.when = countOdds, .sound = "rise_normal", .beats = {{16_f, addOdds, say(ECombatBubble::PhysicMagicAttackUp)}}},
}};

}  // namespace kx::kit
