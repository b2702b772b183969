#include "gamecore/combat/kit.h"

namespace kx::kit {

// Zhouyu: sets enemies on fire, and throws an extra bolt for each that burns. A full gauge casts his big skill.

static const Work blaze = strike(give(Dianran));
static const Test castByGauge = calledAs(NormalAttack);

// Two blows without going home between them.
static bool loneTarget(Act& act) { return act.targets.front() == act.targets.back(); }
static void twice(Act&, Timeline& line) {
    auto blow = next(strike(give(Dianran), when(loneTarget, give(Hunmi))));
    for (std::size_t i = 0; i < 2; ++i) {
        auto place = [i](Act& act) { return strikingPlace(act.hero, "skill2", *act.targets[i]); };
        line.now(aimAgain).cue().go(0.7, place).at(0.7, riseEffect).at(48_f, blow);
    }
    line.wait(std::max(line.length() - 48_f, 48_f - line.length())).home();
}
static Units twoOrOneTwice(Act& act) {
    Units chosen = selectTarget(act, act.spec.aim);
    if (chosen.size() == 1) chosen.push_back(chosen.front());
    return chosen;
}

// Counts the burning enemies, one bolt for each, and picks one of them as the target of all bolts.
static const Kept<int> bolts{ForAct};
static Units oneOfTheBurning(Act& act) {
    Units found = livingFoes(act);
    std::erase_if(found, [](kxHero* enemy) { return !enemy->is(Dianran); });
    bolts(act) = static_cast<int>(found.size());
    randomTargetList(act.battle, found);
    if (found.size() > 1) found.resize(1);
    return found;
}
static void volley(Act& act, Timeline& line) {
    line.cue().at(0, riseEffect);
    for (int i = 0; i < bolts(act); ++i) line.at(9_f + i * 5_f, bolt(80, strike(give(Hunmi, 100))));
    line.rest();
}

static double boltCount(Act& act) { return bolts(act); }

static double physicalCut(Act& act) { return act.blow.critical ? 0.9 : 0.3; }

static const Kit zhouyu{"Zhouyu", 30080, {
    // Normal attack: 曲有误
    {.aim = foes(Default), .beats = {{27_f, bolt(80, strike(charge))}}, .then = {{BigSkill, gaugeFull}, {Passive2}},
     .ratio = 0.5, .timeout = 12, .gauge = 5},
    // Big skill: 赤壁烽火
    {.aim = foes(Random_5), .clip = thenIdle,
     .beats = {{32_f, when(castByGauge, clearGauge), areaEffect},
               {43_f, blaze}, {52_f, blaze}, {62_f, blaze}, {72_f, blaze}},
     .home = true, .then = {{Passive2, castByGauge}}, .ratio = 3, .scale = sharedOut, .sections = 4, .timeout = 12},
    // Second skill: 雄姿英发
    {.aim = foes(Random_2), .choose = twoOrOneTwice, .steps = twice, .then = {{Passive2}}, .timeout = 12},
    // Passive 1: 火借风势
    {.trigger = Beattacked, .when = hitBy(Physic), .beats = {{12_f, charge, on(lastAttacker, give(Dianran))}},
     .home = true, .guards = {{.order = 50, .when = hitBy(Physic), .cut = physicalCut, .says = {}}}},
    // Passive 2: 烈焰余音
    {.aim = foes(Random_1), .choose = oneOfTheBurning, .steps = volley, .release = {.landings = boltCount},
     .ratio = 0.1},
}};

}  // namespace kx::kit
