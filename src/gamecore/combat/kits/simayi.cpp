#include "gamecore/combat/kit.h"

namespace kx::kit {

// Simayi: weakens his target, and silences one that is weakened already. He deals more damage to weakened enemies,
// takes less for each of them, and steals MP from his attackers.

static bool fullMp(Act& act) { return act.hero.curMp > 99; }
static bool wasHit(Act& act) { return act.hero.lastAttacker != nullptr; }
static bool cutSomething(Act& act) { return act.taken > 1; }

static const Kit simayi{"Simayi", 10040, {
    // Normal attack: 鹰视狼顾
    {.aim = foes(Condition_MaxMp),
     .beats = {{20_f, bolt(70, strike(when(targetIs(Xuruo), give(Chenmo)), give(Xuruo)))}}},
    // Big skill: 冢虎噬天
    {.aim = foes(Random_5), .clip = thenIdle,
     .beats = {{0, areaEffect}, {36_f, sound("vo_male")}, {40_f, strike()}, {48_f, strike()},
               {56_f, strike()}},
     .ratio = timesIf(targetIs(Xuruo), 2), .sections = 3},
    // Second skill: 隐忍待时
    {.beats = {{16_f, cleanse, gainMp(50), sound("rise_normal")},
               {30_f, when(fullMp, all({dealsMore(Magic, forGood), makeSure}))}},
     .ratio = 0.5},
    // Passive 1: 反客为主
    {.trigger = Beattacked, .when = wasHit, .beats = {{11_f, on(lastAttacker, takeMp(10)), sound("rise_normal")}},
     .ratio = 0.15, .scale = [](Act& act) { return foesUnder(act, Xuruo); },
     .guards = {{.order = 60, .then = when(cutSomething, on(me, say(ECombatBubble::JianMian))),
                 .says = {}}}},
    // Passive 2: 韬光养晦
    {.trigger = InitShow, .beats = {{16_f, dealsMore(Magic, turns(2))}}, .ratio = 0.5},
}};

}  // namespace kx::kit
