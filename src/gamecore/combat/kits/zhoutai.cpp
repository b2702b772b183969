#include "gamecore/combat/kit.h"

namespace kx::kit {

// Zhoutai: pays HP for a stronger normal attack. Below half HP he may shrug off a hit, and every third time he casts
// his big skill. He revives once, for a few turns.

constexpr Duration kUntilDeath = turns(1000);  // a buff, so it ends when he dies again

static double tenthOfHp(Act& act) { return act.hero.curHp / 10; }
static void payHp(Act& act) { act.hero.addHp({.source = &act.hero, .amount = -tenthOfHp(act), .delay = 0}); }

static Work lastBlow() {
    auto byMissingHp = [](Act& act) { return 0.3 * (act.hero[MaxHp] - act.hero.curHp); };
    return on(foes(Condition_MinHpPercent), with({.ratio = 0.0, .addend = byMissingHp, .sections = 1}, strike()));
}

static void leapOver(Act& act) {
    if (!act.targets.empty()) act.hero.setPosition(before("skill1")(act));
}
// A hit that he shrugged off is remembered until his second passive can act.
static const Kept<bool> unhurt{ForBattle};
static void shrugOff(Act& act) { unhurt(act) = true; }
static bool answerShrug(Act& act) { return unhurt.take(act); }

static const Kit zhoutai{"Zhoutai", 30160, {
    // Normal attack: 以身作饵
    {.aim = foes(Random_1, Column), .walk = {17_f}, .beats = {{34_f, strike(give(Tiaoxin), payHp)}},
     .addend = [](Act& act) { return flat(act) + tenthOfHp(act); }},
    // Big skill: 十二金创
    {.aim = foes(Random_5), .choose = aimSpendingGauge, .walk = {17_f},
     .beats = {{22_f, sound("vo_male")}, {34_f, strike()}, {49_f, strike()}, {56_f, strike()},
               {67_f, strike()}, {74_f, strike()}, {103_f, on(foes(Condition_MinHpPercent), leapOver)},
               {119_f, lastBlow()}},
     .ratio = 1.5, .scale = sharedOut, .sections = 5},
    // Second skill: 舍命护主
    {.beats = {{24_f, shield(ValueShield, MaxHp), gainMp(30), cleanse}}, .home = true, .ratio = 0.4},
    // Passive 1: 血战宣城
    {.trigger = DeathAttack, .limit = {.battle = 1},
     .beats = {{34_f, give(Chuisi), cureEffect}, {81_f, gainMp(100), dealsMore(AnyDamage, kUntilDeath)}}, .ratio = 0.5},
    // Passive 2: 肤如刻画
    {.trigger = Beattacked, .when = answerShrug, .beats = {{17_f, heal(MaxHp), charge}},
     .then = {{BigSkill, gaugeFull}}, .ratio = 0.05, .gauge = 3,
     .guards = {{.order = 130, .when = hpBelow(50), .cut = 1.0, .chance = 300, .then = shrugOff, .says = {}}}},
}};

}  // namespace kx::kit
