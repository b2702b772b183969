#include "gamecore/combat/kit.h"

namespace kx::kit {

// Guanyu: seeks the weakest guard. His counter turns into the saint's wrath, in which nothing touches him and all
// his blows are criticals that cripple.
static bool wrathful(Act& act) { return act.hero.is(Wusheng); }
static const Work cripple = when(wrathful, give(Canfei));
static void noteCripple(Act& act) { act.run->noted = act.target->is(Canfei) ? Units{act.target} : Units{}; }
static bool metCripple(Act& act) { return !act.run->noted.empty(); }

static const Kit guanyu{"Guanyu", 20020, {
    {.aim = foes(Condition_MinPhyDefend), .before = {3}, .walk = {0.5},
     .beats = {{39_f, strike(when(roll(500), charge), noteCripple, cripple)}}, .then = {{2, both(has(4), metCripple)}},
     .sure = wrathful, .gauge = 3},
    {.aim = foes(Condition_MinPhyDefend), .walk = {0.6}, .beats = {{42_f, strike(charge, cripple)}}, .ratio = 3,
     .sure = wrathful},
    {.aim = foes(Condition_MinPhyDefend), .before = {3}, .walk = {16_f},
     .beats = {{40_f, strike(when(targetIs(Canfei), charge), cripple)}}, .ratio = 1.5, .sure = wrathful},
    {.beats = {{23_f, on(allies(Random_5), change(Dealt, Physic, +1, 2)), sound("skill_buff1"),
                when(gaugeFull, all({clearGauge, give(Wusheng)}))}}, .ratio = 0.2},
    {.on = InitShow, .clip = noClip, .length = atOnce, .ratio = 0.2,
     .boost = Boost{.when = calledAs(0), .slots = 0b00100}},
}};

}  // namespace kx::kit
