#include "gamecore/combat/kit.h"

namespace kx::kit {

// Huangzhong: locks an enemy before he shoots, lands sure criticals on locked enemies, and strips shields. He raises
// the max HP of all allies when he enters.

static const Test locked = targetIs(Suoding);
static const Work volley = strike(stripShields);

static void addTenthOfMaxHp(Act& act) { act.target->addMaxHp(&act.hero, 0.1); }

static const Kit huangzhong{"Huangzhong", 20110, {
    // Normal attack: 百步穿杨
    {.aim = foes(Condition_MaxIntelligence), .before = {Passive2}, .beats = {{30_f, launch(give(Chenmo, 300))}},
     .sure = both(has(Passive1), locked)},
    // Big skill: 老当益壮
    {.aim = foes(Random_5),
     .beats = {{31_f, areaEffect}, {41_f, volley}, {51_f, volley}, {59_f, volley}, {72_f, volley}},
     .sections = 4, .sure = both(has(Passive1), locked), .breaksImmunity = 1000},
    // Second skill: 定军斩将
    {.aim = foes(Condition_MaxIntelligence), .before = {Passive2}, .beats = {{30_f, launch(stripShields)}}, .ratio = 2,
     .sure = locked, .path = Bezier, .breaksImmunity = 1000},
    // Passive 1: 不服老
    {.trigger = InitShow, .rise = Never,
     .beats = {{10_f, aim(allies(Random_5)), onEach(addTenthOfMaxHp), say(ECombatBubble::MaxHpUp), riseOnTargets,
                sound("skill_buff1")}}},
    // Passive 2: 挽弓如月
    {.aim = foes(Random_1), .choose = himself,
     .beats = {{13_f, dealsMore(Physic, turns(1)), sound("skill_buff1"), on(foes(Random_1), give(Suoding))}},
     .ratio = 0.2},
}};

}  // namespace kx::kit
