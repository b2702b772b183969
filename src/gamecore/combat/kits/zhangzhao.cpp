#include "gamecore/combat/kit.h"

namespace kx::kit {

// Zhangzhao: silences and stuns from his cell, and deals more damage as the battle goes on. While his side is
// outnumbered he may silence his attacker; otherwise he takes less damage.

static bool stuns(Act& act) {
    auto strongest = std::ranges::max_element(act.targets, {}, [](kxHero* enemy) { return (*enemy)[EAttrType::STR]; });
    return act.roll(100) || (awake(act) && act.target == *strongest);
}
static const Work rebuke = strike(when(stuns, give(Hunmi)));

static bool silencesAttacker(Act& act) {
    return outnumbered(act) && act.roll(awake(act) && act.battle.buffs.heroHasShield(act.hero) ? 1000 : 200);
}

// From the fourth round on; awakened, once he has cast his big skill.
static bool mayGrow(Act& act) {
    const kxBaseSkill* big = act.hero.skill(BigSkill);
    return awake(act) ? !big || big->run : act.battle.round.curRound > 3;
}

static const Kit zhangzhao{"Zhangzhao", 30110, {
    // Normal attack: 直言极谏
    {.aim = foes(Default, Column), .before = {Passive2}, .beats = {{35_f, launch(when(awake, addMp(-10)))}},
     .ratio = 0.5},
    // Big skill: 内事不决
    {.aim = foes(Random_5), .clip = thenIdle, .sound = "rise_normal",
     .beats = {{0, areaEffect}, {43_f, rebuke}, {53_f, rebuke}, {63_f, rebuke}}, .ratio = 0.7,
     .sections = 3},
    // Second skill: 闭门封土
    {.aim = foes(Random_1), .before = {Passive2}, .clip = thenIdle, .sound = "rise_normal",
     .beats = {{27_f, strike(give(Chenmo))}}, .ratio = 1.5},
    // Passive 1: 国之柱石
    {.choose = lastAttacker, .trigger = Beattacked, .when = silencesAttacker, .sound = "rise_normal",
     .beats = {{15_f, give(Chenmo)}}, .ratio = 0.4,
     .guards = {{.order = 70, .when = no(outnumbered), .says = {}}}},
    // Passive 2: 老成谋国
    {.when = mayGrow, .limit = {.battle = 5}, .sound = "rise_normal", .beats = {{10_f, dealsMore(Magic, forGood)}},
     .ratio = 0.1},
}};

}  // namespace kx::kit
