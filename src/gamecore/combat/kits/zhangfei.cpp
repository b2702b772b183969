#include "gamecore/combat/kit.h"

namespace kx::kit {

// Zhangfei: opens with a roar. Wounded or taunted he thirsts for blood: he takes less, hits without fail, heals
// himself and strikes back.
static bool bloodthirsty(Act& act) { return act.hero.is(Xuesha); }
static bool rage(Act& act) {
    if (act.hero.getHpPercent() < 50 || act.hero.is(Tiaoxin)) act.battle.buffs.give(act.hero, act.hero, Xuesha);
    return bloodthirsty(act);
}
static bool firstAttack(Act& act) { return std::exchange(act.skill.note, 1) == 0; }
static void mend(Act& act, double amount) {
    constexpr int kHealEffect = 2001;
    calcCure(&act.hero, act.hero, amount);
    act.battle.stage.effect({.id = kHealEffect, .on = &act.hero});
}

// The roar flies level through the middle of the enemy. Half as strong in place of his first attack.
static double strength(Act& act) { return act.run->skill.skillSeqIndex == 0 ? 0.5 : 1; }
static Point ahead(Act& act) { return {foeCell(5, 0)(act).x, act.hero.position().y}; }

// Drinks what he drew, once he is back.
static void bite(Act&, Timeline& line) {
    line.cue().go(19_f).at(19_f, riseEffect);
    line.at(45_f, strike([](Act& act) { act.run->sum += act.blow.damage; })).rest().home();
    line.at(45_f, [](Act& act) {
        if (act.run->sum > 0 && bloodthirsty(act)) mend(act, act.run->sum);
    });
}

static const Kit zhangfei{"Zhangfei", 20040, {
    {.aim = foes(Default, Column), .instead = {{1, firstAttack}}, .before = {3}, .walk = {17_f},
     .beats = {{50_f, strike(give(Canfei, 200))}}, .ratio = 0.5, .sure = bloodthirsty},
    {.aim = foes(Random_5),
     .beats = {{77_f, from({30, 0}, launchAt(ahead, all({areaEffect(ESideType::Enemy), sound("bomb_2"),
                                                         strike(give(Canfei), give(Hunmi, 200))})))}},
     .home = true, .release = {.after = 0}, .ratio = strength,
     .addend = [](Act& act) { return act.skill.getDamageAbsBase() * strength(act); }, .sure = bloodthirsty},
    {.aim = foes(Condition_MinPhyDefend), .before = {3}, .steps = bite, .ratio = 2, .sure = bloodthirsty},
    {.when = rage, .rise = Never, .beats = {{12_f, [](Act& act) { mend(act, act.amount(PhysicAttack)); }}},
     .ratio = 0.1},
    {.on = Beattacked, .when = bloodthirsty, .limit = {.round = 4},
     .beats = {{14_f, [](Act& act) { act.targets = lastAttacker(act); }, strike(give(Hunmi, 100))}}, .home = true,
     .ratio = 0.2, .sure = bloodthirsty},
}};

}  // namespace kx::kit
