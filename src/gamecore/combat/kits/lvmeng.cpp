#include "gamecore/combat/kit.h"

namespace kx::kit {

// Lvmeng: taunts and heals himself. A full gauge casts his only damaging skill, which grows with every round. Under his
// shield he takes less damage and reflects part of a physical critical.

// The target flinches although it takes no damage.
static void provoke(Act& act) {
    for (kxHero* enemy : selectTarget(act, act.spec.aim)) {
        act.battle.stage.behit(*enemy, &act.skill);
        act.battle.buffs.give(act.hero, *enemy, Tiaoxin);
    }
}
static double shareOfAttack(Act& act) { return act.amount(PhysicAttack); }
static double roundsFought(Act& act) { return act.battle.round.accumRound; }
static Work sweep(int column) { return inColumn(column, strike(give(Jinliao))); }

static bool physicCritical(Act& act) { return act.target->is(Physic) && act.blow.critical; }
static double reflected(Act& act) {
    double share = act.blow.damage * act.ratio() + act.addend() / act.blow.sections;
    return std::max(std::min(share, 0.3 * act.hero[MaxHp]), 1.0);
}
static void reflect(Act& act) {
    sayName(act);
    throwBack(act, reflected(act));
}

static const Kit lvmeng{"Lvmeng", 30050, {
    // Normal attack: 白衣渡江
    {.aim = foes(Condition_MaxForce), .choose = himself,
     .beats = {{18_f, charge, sound("rise_normal"), healBy(shareOfAttack), provoke}}, .home = true,
     .then = {{SecondSkill, gaugeFull}}, .ratio = 0.5, .gauge = 3},
    // Big skill: 偃旗息鼓
    {.aim = foes(Condition_MaxForce), .sound = "vo_male",
     .beats = {{30_f, give(Tiaoxin), sound("rise_normal")}, {65_f, on(me, all({heal(MaxHp, 3), give(LvmengShield)}))}},
     .home = true, .ratio = 0.3},
    // Second skill: 刮目相看
    {.aim = foes(Default, Row), .choose = aimSpendingGauge, .walk = {18_f},
     .beats = {{18_f, sound("rise_normal")}, {36_f, sweep(1)}, {41_f, sweep(2)}, {46_f, sweep(3)}}, .ratio = 0.5,
     .scale = roundsFought},
    // Passive 1: 藏锋
    {.trigger = Beattacked, .when = under(LvmengShield), .beats = {{12_f, charge, sound("rise_normal")}}, .home = true,
     .then = {{SecondSkill, gaugeFull}}, .ratio = 0.3,
     .guards = {{.order = 110, .when = under(LvmengShield), .then = sayName}}},
    // Passive 2: 克己制人
    {.ratio = 0.3,
     .guards = {{.order = 100, .when = both(under(LvmengShield), physicCritical), .cut = 0.0,
                 .points = [](Act& act) { return reflected(act) * act.blow.sections; }, .then = reflect,
                 .says = ECombatBubble::FanTan}}},
}};

}  // namespace kx::kit
