#include "gamecore/combat/kit.h"

namespace kx::kit {

// Zhangxingcai: is as strong as her side is many, and shields it. Wounded she thirsts for blood, and her thirst feeds
// itself: she takes less, hits without fail and heals.
static const Test bloodthirsty = under(Xuesha);
static bool rage(Act& act) {
    if (act.hero.getHpPercent() < 50) act.battle.buffs.give(act.hero, act.hero, Xuesha);
    return bloodthirsty(act);
}

static bool firstWound(Act& act) { return act.run->blows == 1; }
static void offerBlood(Act& act) {
    act.run->sum = act.blow.damage;
    handOver(act, Passive2);
}
static void feed(Act& act) {
    act.hero.addHp({.source = &act.hero, .amount = act.run->sum * act.ratio() + act.addend()});
}
static const Work sweep = strike(give(Hunmi, 300), when(firstWound, give(Hunmi)), offerBlood);

static const Kit zhangxingcai{"Zhangxingcai", 20170, {
    // Normal attack: 虎女扬威
    {.aim = foes(Random_1), .before = {Passive1}, .walk = {13_f},
     .beats = {{32_f, strike(give(Tiaoxin), give(Suoding))}}, .sure = bloodthirsty},
    // Big skill: 星坠长坂
    {.aim = foes(Random_5), .walk = {17_f, foeCell(5, 400)},
     .beats = {{33_f, sound("vo_female")}, {36_f, inColumn(1, sweep)}, {40_f, inColumn(2, sweep)},
               {44_f, inColumn(3, sweep)}},
     .then = {{SecondSkill}}, .ratio = 0.5, .scale = [](Act& act) { return act.hero.side.getLivedHeroCount(); },
     .sure = bloodthirsty},
    // Second skill: 巾帼之盾
    {.aim = allies(Random_5), .before = {Passive1}, .beats = {{14_f, targetEffect, shield(ValueShield, MaxHp)}},
     .home = true, .ratio = 0.05, .scale = [](Act& act) { return 1 + act.hero.side.living(Shu); }},
    // Passive 1: 将门血煞
    {.when = rage, .beats = {{22_f, give(Xuesha), heal(MaxHp)}}, .ratio = 0.1},
    // Passive 2: 以战养战
    {.when = bloodthirsty, .clip = noClip, .length = atOnce, .beats = {{0, feed, cureEffect}}, .ratio = 0.5},
}};

}  // namespace kx::kit
