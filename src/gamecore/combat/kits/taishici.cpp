#include "gamecore/combat/kit.h"

namespace kx::kit {

// Taishici: throws short halberds, which strip shields and immunities. If his target was already burning, its neighbours
// are hit as well (the burst). A critical, or a kill by his big skill, earns him an extra throw.

static const Slot throwBurst{NormalAttack, 1}, extraThrow{NormalAttack, 2}, chargeBurst{BigSkill, 1};

// The second passive remembers whether his last hit was a critical. That earns a throw once a round.
static const Kept<bool> lastWasCritical{ForBattle};
static void rememberCritical(Act& act) {
    if (act.target == &act.hero) lastWasCritical(act) = act.blow.critical;
}
static bool spendCritical(Act& act) {
    return lastWasCritical(act) && act.hero.skill(Passive2)->countUse({.waveRound = true}) && lastWasCritical.take(act);
}
static const Offer afterCritical{extraThrow, spendCritical}, afterKill{extraThrow, both(has(Passive2), killed)};

// An enemy beside two burning targets is listed, and hit, twice.
static Units besideTheBurning(Act& act) {
    Units found;
    for (kxHero* burning : act.run->noted)
        for (kxHero* neighbour : tenHeros(*burning))
            if (neighbour != burning) found.push_back(neighbour);
    return found;
}
static void oneByOne(Act& act, Timeline& line) {
    for (std::size_t i = 0; i < act.targets.size(); ++i) line.now(next(strike())).wait(0.3);
}
static SkillSpec burst(double ratio, Offer then) {
    return {.choose = besideTheBurning, .steps = oneByOne, .light = Light::Throughout, .then = {std::move(then)},
            .ratio = ratio, .timeout = 15, .breaksImmunity = 1000};
}

static SkillSpec hurl(std::vector<Slot> before, Work release, std::vector<SkillSpec> also = {}) {
    return {.aim = foes(Default), .choose = aimNoting(targetIs(Dianran)), .before = std::move(before),
            .beats = {{25_f, std::move(release)}}, .then = {{throwBurst}, afterCritical}, .ratio = 0.5, .timeout = 15,
            .breaksImmunity = 1000, .also = std::move(also)};
}
static Work sweep(int column) { return inColumn(column, strike(stripShields, give(Dianran))); }
static bool healthy(Act& act) { return act.target->getHpPercent() >= 50; }

static const Kit taishici{"Taishici", 30070, {
    // Normal attack: 掷戟贯敌
    hurl({}, launch(stripShields), {burst(0.5, afterCritical),
                                     hurl({Passive2}, launch(stripShields, give(Dianran)))}),
    // Big skill: 北海突围
    {.aim = foes(Default, Row), .choose = aimNoting(targetIs(Dianran)), .clip = thenIdle, .length = restAtLeast(0.25),
     .walk = {17_f},
     .beats = {{17_f, sound("rise_normal")}, {52_f, sweep(1)}, {58_f, sweep(2)}, {64_f, sweep(3)}},
     .then = {{chargeBurst}, afterKill}, .ratio = 1.5, .timeout = 15, .breaksImmunity = 1000,
     .also = {burst(1.5, afterKill)}},
    // Second skill: 信义不负
    {.sound = "rise_normal", .beats = {{23_f, heal(PhysicAttack), give(WudiShield), makeSure}}, .home = true,
     .ratio = 2},
    // Passive 1: 戟无虚发
    {.ratio = 0.3,
     .boost = Boost{.when = healthy, .violent = [](Act& act) { return healthy(act) ? 200 : 0; },
                    .slots = {NormalAttack}}},
    // Passive 2: 酣斗不休
    {.length = Time(0), .beats = {{0, heal(PhysicAttack)}}, .ratio = 0.5, .hears = rememberCritical},
}};

}  // namespace kx::kit
