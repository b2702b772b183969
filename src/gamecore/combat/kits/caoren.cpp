#include "gamecore/combat/kit.h"

namespace kx::kit {

// Caoren: heals and shields all allies, and takes less damage from attackers whose attack is above his defence.

static Test outmatched(EAttackType kind) {
    return [=](Act& act) { return act.target->is(kind) && act.target->attack(kind) > act.hero.defend(kind); };
}
static void weakenOrDrain(Act& act) {
    if (!act.blow.first) return;
    (act.target->is(Xuruo) ? addMp(-20.0 / act.blow.sections) : give(Xuruo))(act);
}
static void enter(Act& act, Timeline& line) {
    line.cue({"show"}).at(0, riseEffect).at(25_f, sayName).wait(std::max(act.hero.avatar.show - 25_f, Time(0.1)));
}

static const Kit caoren{"Caoren", 10160, {
    // Normal attack: 据守不退
    {.aim = foes(Random_1), .length = 0.0, .walk = {26_f}, .rise = 37_f,
     .beats = {{37_f, strike(give(Tiaoxin), give(Xuruo))}}},
    // Big skill: 天人之勇
    {.aim = allies(Random_5), .beats = {{37_f, heal(MaxHp), give(RoundShield), only(of(Wei), addMp(30))}},
     .home = true, .ratio = 0.1},
    // Second skill: 突围夺将
    {.aim = foes(Random_1), .walk = {22_f}, .rise = 44_f,
     .beats = {{44_f, strike(give(Hunmi), when(targetIs(Xuruo), gainMp(30)))}}, .ratio = 1.5},
    // Passive 1: 辟邪
    {.trigger = InitShow, .clip = noClip, .length = atOnce, .beats = {{0, riseEffect}}, .ratio = 0.2,
     .guards = {{.order = 120, .when = outmatched(Magic), .then = sayName, .says = {}}}},
    // Passive 2: 铁壁
    {.trigger = InitShow, .steps = enter, .ratio = 0.2,
     .guards = {{.order = 120, .when = outmatched(Physic), .then = all({weakenOrDrain, sayName}),
                 .says = {}}}},
}};

}  // namespace kx::kit
