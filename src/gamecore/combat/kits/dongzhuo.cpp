#include "gamecore/combat/kits/qun.h"

namespace kx::kit {

// Dongzhuo: above half HP he gives up HP to shield his strongest ally. At half or less he heals himself, the more for
// each Qun unit on the field.
static void payForShield(Act& act) {
    kxHero& hero = act.hero;
    double cost = 0.2 * hero.curHp;
    hero.addHp({.source = &hero, .amount = -cost});
    act.battle.buffs.give(hero, *act.targets.front(), ValueShield, cost + act.addend());
}
static double healShares(Act& act) { return 1 + qunInField(act); }

static const Kit dongzhuo{"Dongzhuo", 40110, {
    // Normal attack: 暴虐无道
    {.aim = foes(Random_1), .before = {Passive1}, .walk = {0.7}, .rise = 25_f, .beats = {{56_f, strike(give(Tiaoxin))}},
     .after = {Passive2}},
    // Big skill: 酒池肉林
    {.aim = allies(Random_5), .clip = thenIdle,
     .beats = {{32_f, sound("rise_normal")},
               {40_f, shield(ValueShield, MaxHp), hitEffect, on(allies(Condition_MaxForce), addMp(30))}},
     .home = true, .ratio = 0.1},
    // Second skill: 火焚洛阳
    {.aim = foes(Random_5), .before = {Passive1}, .walk = {0.7}, .rise = 27_f,
     .beats = {{27_f, sound("skill_dongzhuo")}, {48_f, strike(give(Chenmo, 300))}}, .after = {Passive2}, .ratio = 0.7},
    // Passive 1: 义父义子
    {.aim = allies(Condition_MaxForce), .when = no(hpAtMost(50)), .beats = {{10_f, payForShield}}},
    // Passive 2: 挟持百官
    {.when = hpAtMost(50), .beats = {{10_f, heal(MaxHp)}}, .ratio = 0.02, .scale = healShares},
}};

}  // namespace kx::kit
