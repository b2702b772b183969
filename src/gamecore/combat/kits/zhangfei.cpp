#include "gamecore/combat/kit.h"

namespace kx::kit {

// Zhangfei: opens with a roar. Wounded or taunted he thirsts for blood: he takes less, hits without fail, heals
// himself and strikes back.
static const Test bloodthirsty = under(Xuesha);
static bool rage(Act& act) {
    if (act.hero.getHpPercent() < 50 || act.hero.is(Tiaoxin)) act.battle.buffs.give(act.hero, act.hero, Xuesha);
    return bloodthirsty(act);
}
static bool wasHit(Act& act) { return act.hero.lastAttacker != nullptr; }

// The roar flies level through the middle of the enemy. Half as strong in place of his first attack.
static Point ahead(Act& act) { return {foeCell(5, 0)(act).x, act.hero.position().y}; }

// Drinks what he drew, once he is back.
static void bite(Act&, Timeline& line) {
    line.cue().go(19_f).at(19_f, riseEffect).at(45_f, strike(tally)).rest().home();
    line.at(45_f, [](Act& act) {
        if (act.run->sum <= 0 || !bloodthirsty(act)) return;
        calcCure(&act.hero, act.hero, act.run->sum);
        on(me, cureEffect)(act);
    });
}

static const Kit zhangfei{"Zhangfei", 20040, {
    // Normal attack: 丈八蛇矛
    {.aim = foes(Default, Column), .instead = {{BigSkill, firstTime}}, .before = {Passive1}, .walk = {17_f},
     .beats = {{50_f, strike(give(Canfei, 200))}}, .ratio = 0.5, .sure = bloodthirsty},
    // Big skill: 据水断桥
    {.aim = foes(Random_5),
     .beats = {{77_f, from({30, 0}, launchAt(ahead, all({areaEffect(ESideType::Enemy), sound("bomb_2"),
                                                         strike(give(Canfei), give(Hunmi, 200))})))}},
     .home = true, .release = {.after = 0}, .scale = timesIf(calledAs(NormalAttack), 0.5), .sure = bloodthirsty},
    // Second skill: 义释严颜
    {.aim = foes(Condition_MinPhyDefend), .before = {Passive1}, .steps = bite, .ratio = 2, .sure = bloodthirsty},
    // Passive 1: 燕颔虎须
    {.when = rage, .rise = Never, .beats = {{12_f, heal(PhysicAttack), cureEffect}}, .ratio = 0.1},
    // Passive 2: 横矛反击
    {.on = Beattacked, .when = both(bloodthirsty, wasHit), .limit = {.round = 4},
     .beats = {{14_f, on(lastAttacker, strike(give(Hunmi, 100)))}}, .home = true, .ratio = 0.2, .sure = bloodthirsty},
}};

}  // namespace kx::kit
