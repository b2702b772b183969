/*
 * Builds a fighter's skill table from small shared steps. The first blow records its targets when
 * it lands a critical, and the follow-up form picks its victim from that record. Hitting an
 * intelligence hero sets a flag for the rest of the run, which Passive2 checks before it heals.
 * The bracing flag lasts across turns instead, and both attacks read it when they work out ratio
 * and addend.
 */
#include "gamecore/combat/kit.h"

namespace kx::kit {

// Lidian: follows a critical with a second blow that stuns. He weakens intelligence heroes and heals himself
// afterwards.

// His second skill braces him: his blows are stronger until a second blow, or a big skill without a follow-up.
static const Kept<bool> bracing{ForBattle};
static bool braced(Act& act) { return bracing(act); }
static void brace(Act& act) { bracing(act) = true; }
static void relax(Act& act) { bracing(act) = false; }
// The run still points at this act only if no second blow followed. The normal attack has no such
// clean-up, so there the bracing outlasts a blow without a follow-up.
static void relaxUnlessFollowed(Act& act) {
    if (act.run->at == &act) relax(act);
}
// The flag is read when the ratio is needed, not when the table is built. With the second skill's
// 0.5, a braced 1.5 becomes 2.
static Num bracedRatio(double ratio) {
    return [=](Act& act) { return ratio + (braced(act) ? ratioOf(act, SecondSkill) : 0); };
}
static double bracedAddend(Act& act) { return flat(act) + (braced(act) ? flatOf(act, SecondSkill) : 0); }

static const Kept<bool> weakenedOne{ForRun};
static void noteIntHero(Act& act) { weakenedOne(act) = true; }
static bool hitIntHero(Act& act) { return weakenedOne(act); }
static const Kept<Units> struckCritically{ForRun};
// One critical records the whole target list, so in a row even those hit without a critical can be
// chosen.
static void noteTargetsOnCritical(Act& act) {
    if (act.blow.critical) struckCritically(act) = act.targets;
}
static const Work firstBlow =
    strike(when(both(has(Passive2), targetIs(INT)), all({give(Xuruo), noteIntHero})), noteTargetsOnCritical);
// Relaxing comes after the strike, so this blow still gets the bonus.
static const Work secondBlow = all({strike(give(Hunmi)), relax});

static const Slot attackPursuit{NormalAttack, 1}, bigPursuit{BigSkill, 1};
// Works on a copy, so the record stays whole. With no survivor the list stays empty, as there is
// no minimum to dereference.
static Units weakestSurvivor(Act& act) {
    Units left = struckCritically(act);
    std::erase_if(left, [](kxHero* foe) { return foe->isDie(); });
    return left.empty() ? left : Units{*std::ranges::min_element(left, {}, &kxHero::getHpPercent)};
}
static void shakeOffTaunt(Act& act) { act.battle.buffs.remove(act.hero, Tiaoxin); }
constexpr int kPursuitEffect = 10210000;

static const Kit lidian{"Lidian", 10210, {
    // Normal attack: 儒将
    {.aim = foes(Default), .before = {Passive1}, .walk = {21_f}, .beats = {{38_f, firstBlow}},
     .then = {{attackPursuit}, {Passive2, no(isRedo)}}, .ratio = bracedRatio(1), .addend = bracedAddend,
     .also = {{.choose = weakestSurvivor, .walk = {21_f}, .beats = {{38_f, secondBlow}},
               .then = {{Passive2, no(isRedo)}}, .ratio = bracedRatio(1), .addend = bracedAddend}}},
    // Big skill: 长者之风
    {.aim = foes(Default, Row), .walk = {21_f}, .beats = {{38_f, firstBlow}}, .cleanUp = relaxUnlessFollowed,
     .then = {{bigPursuit}, {Passive2}}, .ratio = bracedRatio(1.5), .addend = bracedAddend,
     .also = {{.choose = weakestSurvivor, .walk = {21_f}, .rise = Never,
               .beats = {{21_f, on(me, effect(kPursuitEffect))}, {38_f, secondBlow}}, .light = Light::Throughout,
               .then = {{Passive2}}, .ratio = bracedRatio(1.5), .addend = bracedAddend}}},
    // Second skill: 不争功名
    {.before = {Passive1}, .length = measured(-(20_f).seconds()), .beats = {{0, give(WudiShield), makeSure, brace}},
     .home = true, .ratio = 0.5},
    // Passive 1: 公义为先
    {.when = under(Tiaoxin), .beats = {{0, shakeOffTaunt}, {12_f, dealsMore(Physic, turns(2)), sound("skill_buff1")}},
     .ratio = 0.5},
    // Passive 2: 好学明经
    {.when = hitIntHero, .beats = {{20_f, heal(PhysicAttack), gainMp(10)}}, .home = true},
}};

}  // namespace kx::kit
