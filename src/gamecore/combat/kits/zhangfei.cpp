#include "gamecore/combat/kit.h"

namespace kx::kit {

// Zhangfei: his first normal attack is his big skill at half strength. Below half HP or taunted he gains Xuesha: he
// takes less damage, lands sure criticals, heals himself and strikes back.

static const Test inXuesha = under(Xuesha);
static bool enterXuesha(Act& act) {
    if (act.hero.getHpPercent() < 50 || act.hero.is(Tiaoxin)) act.battle.buffs.give(act.hero, act.hero, Xuesha);
    return inXuesha(act);
}
static bool wasHit(Act& act) { return act.hero.lastAttacker != nullptr; }

// The missile of the big skill flies level, as far as the enemy's middle cell.
static Point ahead(Act& act) { return {foeCell(5, 0)(act).x, act.hero.getFixPosition().y}; }

// Under Xuesha he heals by the damage dealt, once he is back in his cell.
static void strikeAndHeal(Act&, Timeline& line) {
    line.cue().go(19_f).at(19_f, riseEffect).at(45_f, strike(tally)).rest().home();
    line.now(when(both(tallied, inXuesha), on(me, all({healBy(talliedDamage), cureEffect}))));
}

static const Kit zhangfei{"Zhangfei", 20040, {
    // Normal attack: 丈八蛇矛
    {.aim = foes(Default, Column), .instead = {{BigSkill, markFirstCall}}, .before = {Passive1}, .walk = {17_f},
     .beats = {{50_f, strike(give(Canfei, 200))}}, .ratio = 0.5, .sure = inXuesha},
    // Big skill: 据水断桥
    {.aim = foes(Random_5),
     .beats = {{77_f, from({30, 0}, launchAt(ahead, all({areaEffect, sound("bomb_2"),
                                                         strike(give(Canfei), give(Hunmi, 200))})))}},
     .home = true, .release = {.after = 0}, .light = Light::OnLanding, .scale = timesIf(calledAs(NormalAttack), 0.5),
     .sure = inXuesha},
    // Second skill: 义释严颜
    {.aim = foes(Condition_MinPhyDefend), .before = {Passive1}, .steps = strikeAndHeal, .ratio = 2, .sure = inXuesha},
    // Passive 1: 燕颔虎须
    {.when = enterXuesha, .rise = Never, .beats = {{12_f, heal(PhysicAttack), cureEffect}}, .ratio = 0.1},
    // Passive 2: 横矛反击
    {.trigger = Beattacked, .when = both(inXuesha, wasHit), .limit = {.round = 4},
     .beats = {{14_f, on(lastAttacker, strike(give(Hunmi, 100)))}}, .home = true, .ratio = 0.2, .sure = inXuesha},
}};

}  // namespace kx::kit
