#include "gamecore/combat/kit.h"

namespace kx::kit {

// Guanyu: attacks the enemy with the lowest physical defence. A full gauge gives him Wusheng: he is immune to damage,
// and his blows are sure criticals that cripple.

static const Test inWusheng = under(Wusheng);
static const Work cripple = when(inWusheng, give(Canfei));
static const Kept<bool> wasCrippled{ForRun};
static void noteCripple(Act& act) { wasCrippled(act) = act.target->is(Canfei); }
static bool hitCrippled(Act& act) { return wasCrippled(act); }

static const Kit guanyu{"Guanyu", 20020, {
    // Normal attack: 青龙偃月
    {.aim = foes(Condition_MinPhyDefend), .before = {Passive1}, .walk = {0.5},
     .beats = {{39_f, strike(when(roll(500), charge), noteCripple, cripple)}},
     .then = {{SecondSkill, both(has(Passive2), hitCrippled)}}, .sure = inWusheng, .gauge = 3},
    // Big skill: 千里走单骑
    {.aim = foes(Condition_MinPhyDefend), .walk = {0.6}, .rise = Never,
     .beats = {{18_f, targetEffect}, {42_f, strike(charge, cripple)}}, .ratio = 3, .sure = inWusheng},
    // Second skill: 单刀赴会
    {.aim = foes(Condition_MinPhyDefend), .before = {Passive1}, .walk = {16_f},
     .beats = {{40_f, strike(when(targetIs(Canfei), charge), cripple)}}, .ratio = 1.5, .sure = inWusheng},
    // Passive 1: 武圣之怒
    {.beats = {{23_f, on(allies(Random_5), dealsMore(Physic, turns(2))), sound("skill_buff1"),
                when(gaugeFull, all({clearGauge, give(Wusheng)}))}}, .ratio = 0.2},
    // Passive 2: 义薄云天
    {.trigger = InitShow, .clip = noClip, .length = atOnce, .ratio = 0.2,
     .boost = Boost{.when = calledAs(NormalAttack), .slots = {SecondSkill}}},
}};

}  // namespace kx::kit
