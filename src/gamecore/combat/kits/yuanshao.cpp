#include "gamecore/combat/kits/qun.h"

namespace kx::kit {

// Yuanshao: doubles either the physical or the magic damage of all allies, at random. Awakened, he doubles the fitting
// kind for the strongest and the cleverest ally. Each intelligence hero on his side raises his own magic damage.
static void doubleDamage(Act& act, EAttackType kind) {
    constexpr int kMagicEffect = 40160011, kPhysicEffect = 40160012;
    effect(kind == Magic ? kMagicEffect : kPhysicEffect)(act);
    dealsMore(kind, turns(2))(act);
}
// The allies are chosen at the beat, so that they are not lifted above the darkening.
static void command(Act& act) {
    act.targets = selectTarget(act, allies(Random_5));
    if (awake(act)) {
        act.targets = strongestAndCleverest(act.targets);
        return onEach([](Act& act) { doubleDamage(act, act.target->heroRecord.attack); })(act);
    }
    EAttackType kind = act.roll(500) ? Magic : Physic;
    onEach([=](Act& act) { doubleDamage(act, kind); })(act);
}

static void gainPerAdviser(Act& act) {
    Units advisers = act.hero.side.living();
    std::erase_if(advisers, [](kxHero* ally) { return !ally->is(INT); });
    double share = 0.05 * (awake(act) ? 1.0 + static_cast<double>(advisers.size()) : 1);
    for (kxHero* adviser : advisers) {
        act.hero.damage(Magic).ratio += share;
        act.hero.damage(Magic).points += flat(act);
        act.battle.stage.text(*adviser, ECombatBubble::MagicDamageUp, 0);
        targetEffect(act);
    }
}

static const Kit yuanshao{"Yuanshao", 40160, {
    // Normal attack: 四世三公
    {.aim = foes(Default), .before = {Passive2}, .beats = {{32_f, launch(when(awake, give(Hunmi, 500)))}}},
    // Big skill: 盟主号令
    {.clip = thenIdle, .sound = "rise_normal", .beats = {{29_f, sound("rise_normal"), command}}},
    // Second skill: 官渡霹雳
    {.aim = foes(Random_5), .before = {Passive2}, .clip = thenIdle, .sound = "rise_normal", .length = 81_f,
     .beats = {{31_f, areaEffect}, {41_f, strike()}, {47_f, strike()}, {53_f, strike()}, {60_f, strike()}},
     .ratio = 0.7, .sections = 4},
    // Passive 1: 谋士如云
    {.trigger = InitShow, .clip = noClip, .length = atOnce, .beats = {{0, riseEffect, gainPerAdviser}}},
    // Passive 2: 多谋寡断
    {.beats = {{23_f, dealsMore(Magic, turns(1)), when(awake, gainMp(10)), sound("rise_normal")}}, .ratio = 0.2},
}};

}  // namespace kx::kit
