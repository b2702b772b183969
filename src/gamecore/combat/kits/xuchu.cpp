#include "gamecore/combat/kit.h"

namespace kx::kit {

// Xuchu: taunts the enemies he hits. His normal attack strikes once more for each 30 % of HP that he has lost. Below
// half HP he gains a shield once, and heals himself after his turns while it lasts.

static int extraBlows(Act& act) { return act.hero.skill(Passive2) ? (100 - act.hero.getHpPercent()) / 30 : 0; }
static const Kept<int> extra{ForAct};  // counted once for the whole attack
static int countBlows(Act& act) { return 1 + (extra(act) = extraBlows(act)); }
static bool frenzied(Act& act) { return extra(act) > 0; }
static double frenziedRatio(Act& act) { return 1 + ratioOf(act, Passive2); }
static double frenziedAddend(Act& act) { return flat(act) * (1 + flatOf(act, Passive2)); }
static bool hasMoreHp(Act& act) { return act.hero.curHp > act.target->curHp; }
static const Slot gainShield{Passive1, 1};

static const Kit xuchu{"Xuchu", 10070, {
    // Normal attack: 虎痴怒吼
    {.aim = foes(Condition_MaxMp), .before = {Passive2}, .walk = {21_f},
     .beats = {{21_f, sound("rise_normal")}, {45_f, strike(give(Tiaoxin), when(hasMoreHp, takeMp(5)))}},
     .again = countBlows, .after = {Passive1, gainShield}, .ratio = either(frenzied, frenziedRatio, 1),
     .addend = either(frenzied, frenziedAddend, flat)},
    // Big skill: 裸衣酣斗
    {.aim = foes(Condition_MaxMp), .walk = {24_f},
     .beats = {{24_f, sound("rise_normal"), sound("vo_male")},
               {61_f, strike(give(Hunmi), give(Tiaoxin), when(targetIs(Xuruo), takeMp(30)))}},
     .light = Light::BeforeReturn, .ratio = 2},
    // Second skill: 倒曳九牛
    {.aim = foes(Random_5), .walk = {20_f},
     .beats = {{20_f, sound("rise_normal")}, {51_f, targetEffect, strike(give(Tiaoxin), when(hasMoreHp, give(Xuruo)))}},
     .after = {Passive1, gainShield}, .ratio = 0.5},
    // Passive 1: 虎卫之躯
    {.when = under(XuchuShield), .beats = {{24_f, heal(MaxHp), cureEffect}}, .ratio = 0.3,
     .also = {{.when = both(no(under(XuchuShield)), hpBelow(50)), .limit = {.battle = 1},
               .beats = {{24_f, give(XuchuShield)}}}}},
    // Passive 2: 愈战愈勇
    {.when = extraBlows, .beats = {{14_f, say(ECombatBubble::PhysicMagicAttackUp)}}, .ratio = 0.2},
}};

}  // namespace kx::kit
