#include "gamecore/combat/kit.h"

namespace kx::kit {

// Menghuo: taunts, takes half damage, and strikes back at every attacker.

static const Rider mayStun = give(Hunmi, 200 / 3);
static const Kept<Units> mostMp{ForRun};
static void noteMostMp(Act& act) {
    Units& leader = mostMp(act);
    if (leader.empty() || act.target->curMp > leader.front()->curMp) leader = {act.target};
}
static Units hitWithMostMp(Act& act) { return mostMp(act); }

// He counters a counter-attack only four times a round; otherwise two Menghuos would never stop.
static bool useCounter(Act& act) {
    const kxHero* attacker = act.hero.lastAttacker;
    return attacker && (!attacker->isExecPassive(Beattacked) || act.skill.countUse({.round = 4}));
}
static const SkillSpec counter{.choose = lastAttacker, .trigger = Beattacked, .when = useCounter, .walk = {20_f},
                               .beats = {{42_f, on(lastAttacker, strike())}}, .addend = 1};

static const Kit menghuo{"Menghuo", 20100, {
    // Normal attack: 蛮王重击
    {.aim = foes(Random_1), .choose = ifAwake(foes(Condition_MaxMp)), .before = {Passive1}, .walk = {20_f},
     .beats = {{40_f, strike(give(Tiaoxin), when(awake, give(Canfei)))}}},
    // Big skill: 象兵冲阵
    {.aim = foes(Random_5), .walk = {20_f},
     .beats = {{20_f, sound("skill_dongzhuo")}, {53_f, strike(mayStun)}, {60_f, strike(mayStun)},
               {67_f, strike(mayStun, noteMostMp), when(awake, on(hitWithMostMp, give(Hunmi)))}},
     .ratio = 0.7, .sections = 3},
    // Second skill: 吞象
    {.aim = foes(Random_1), .before = {Passive1}, .beats = {{22_f, strike(give(Tiaoxin), drink(1))}}, .home = true,
     .ratio = 2},
    // Passive 1: 洞主酣饮
    {.when = hpAtMost(50), .beats = {{22_f, heal(MaxHp)}}, .ratio = 0.03},
    // Passive 2: 七纵不屈
    {.trigger = InitShow, .clip = noClip, .length = atOnce, .beats = {{0, takesLess(AnyDamage, forGood)}}, .ratio = 0.5,
     .also = {counter}},
}};

}  // namespace kx::kit
