#include "gamecore/combat/kits/qun.h"

namespace kx::kit {

// Lvbu: deals more damage for each Qun unit on the field, and heals by the damage he deals to Qun units. Once a round,
// a kill gives him a free shot at the weakest enemy.
static const Work tallyQun = when(targetOfQun, tally);
static double halfOfDamage(Act& act) { return talliedDamage(act) * 0.5; }
static bool targetHasNoMp(Act& act) { return act.target->curMp <= 0; }

static void raisePhysicDamage(Act& act) {
    constexpr int kPhysicDamage = 2001, kTurns = 2;
    act.battle.buffs.createBuff(act.hero, act.hero, kPhysicDamage, act.ratio(), act.addend(), kTurns, Time(1.0));
}

// Five leaps, each to a newly chosen enemy. Their effects follow the skill's rise effect in the effect table.
static void rampage(Act&, Timeline& line) {
    struct Leap { std::string_view clip; Time hit, length; };
    constexpr Leap kLeaps[] = {{"skill1_2", 12_f, 30_f}, {"skill1_3", 11_f, 29_f}, {"skill1_4", 14_f, 33_f},
                               {"skill1_5", 14_f, 32_f}, {"skill1_6", 32_f, 50_f}};
    line.at(0, [](Act& act) { act.targets.clear(); }).cue({"skill1_1"}).at(0, riseEffect).wait(38_f);
    for (int number = 0; const Leap& leap : kLeaps) {
        line.at(0, aim(foes(Random_1))).cue({leap.clip}).jump([clip = leap.clip](Act& act) {
            return act.targets.empty() ? act.hero.position() : before(clip)(act);
        });
        line.at(0, [number = ++number](Act& act) {
            act.battle.stage.effect({.role = EffectCue::Rise, .skill = &act.skill, .id = number, .on = &act.hero});
        });
        line.at(leap.hit, strike(give(Hunmi, 500), tallyQun)).wait(leap.length - leap.hit);
    }
    line.cue({"skill1_7"}).home().wait(45_f);
}

static const Kit lvbu{"Lvbu", 40010, {
    // Normal attack: 方天画戟
    {.aim = foes(Default), .walk = {16_f},
     .beats = {{42_f, strike(when(targetHasNoMp, say(ECombatBubble::MpDown)), takeMp(10), tallyQun)}},
     .then = {{Passive1, both(killedNow, no(isRedo))}, {Passive2, no(isRedo)}}, .timeout = 10},
    // Big skill: 飞将无双
    {.aim = foes(Random_1), .steps = rampage, .then = {{Passive1, killedNow}, {Passive2}}, .timeout = 12},
    // Second skill: 辕门射戟
    {.aim = foes(Condition_MinHpPercent), .sound = "vo_male", .beats = {{37_f, launch(stripShields, tallyQun)}},
     .home = true, .then = {{Passive1, killedNow}, {Passive2}}, .ratio = 2, .timeout = 7, .breaksImmunity = 1000},
    // Passive 1: 赤兔嘶风
    {.limit = {.waveRound = true}, .clip = thenIdle, .rise = Never, .beats = {{23_f, cleanse, raisePhysicDamage}},
     .home = true, .then = {{SecondSkill}}, .ratio = 0.5},
    // Passive 2: 人中吕布
    {.when = tallied, .sound = "rise_normal", .rise = Never, .beats = {{11_f, healBy(halfOfDamage)}}, .home = true,
     .ratio = 0.2, .scale = qunInField, .boost = Boost{}},
}};

}  // namespace kx::kit
