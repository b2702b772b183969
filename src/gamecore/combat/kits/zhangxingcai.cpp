#include "gamecore/combat/kit.h"

namespace kx::kit {

// Zhangxingcai: her big skill grows with the number of her allies, and is followed by shields for all of them. Below
// half HP she gains Xuesha, which each of her turns renews: she takes less damage, lands sure criticals and heals
// herself.

static const Test inXuesha = under(Xuesha);
static bool enterXuesha(Act& act) {
    if (act.hero.getHpPercent() < 50) act.battle.buffs.give(act.hero, act.hero, Xuesha);
    return inXuesha(act);
}

static bool firstHit(Act& act) { return act.run->blows == 1; }
// The second passive heals her by each hit of the big skill.
static void passHitToPassive(Act& act) {
    act.run->tallied = act.blow.damage;
    handOver(act, Passive2);
}
static void healByHit(Act& act) {
    act.hero.addHp({.source = &act.hero, .amount = talliedDamage(act) * act.ratio() + act.addend()});
}
static const Work sweep = strike(give(Hunmi, 300), when(firstHit, give(Hunmi)), passHitToPassive);

static const Kit zhangxingcai{"Zhangxingcai", 20170, {
    // Normal attack: 虎女扬威
    {.aim = foes(Random_1), .before = {Passive1}, .walk = {13_f},
     .beats = {{32_f, strike(give(Tiaoxin), give(Suoding))}}, .sure = inXuesha},
    // Big skill: 星坠长坂
    {.aim = foes(Random_5), .walk = {17_f},
     .beats = {{33_f, sound("vo_female")}, {36_f, inColumn(1, sweep)}, {40_f, inColumn(2, sweep)},
               {44_f, inColumn(3, sweep)}},
     .then = {{SecondSkill}}, .ratio = 0.5, .scale = alliesAlive, .sure = inXuesha},
    // Second skill: 巾帼之盾
    {.aim = allies(Random_5), .before = {Passive1}, .beats = {{14_f, targetEffect, shield(ValueShield, MaxHp)}},
     .home = true, .ratio = 0.05, .scale = [](Act& act) { return 1 + act.hero.side.living(Shu); }},
    // Passive 1: 将门血煞
    {.when = enterXuesha, .beats = {{22_f, give(Xuesha), heal(MaxHp)}}, .ratio = 0.1},
    // Passive 2: 以战养战
    {.when = inXuesha, .clip = noClip, .length = atOnce, .beats = {{0, healByHit, cureEffect}}, .ratio = 0.5},
}};

}  // namespace kx::kit
