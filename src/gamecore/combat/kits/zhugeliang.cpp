#include "gamecore/combat/kit.h"

namespace kx::kit {

// Zhugeliang: most of his skills strike all enemies. He revives once, immune for a turn, and stuns his killer.

// Strikes the enemies one after the other.
static void eastWind(Act& act, Timeline& line) {
    line.cue(thenIdle).at(0, riseEffect).at(27_f, sound("bomb_2"));
    for (int i = 0; i < std::ssize(act.targets); ++i)
        line.at(37_f + i * 5_f, next(all({targetEffect, strike(addMp(-10), give(Canfei, 300))})));
    line.rest();
}

static const Work silence = strike(give(Chenmo, 500));

// Shows the target effect in place of the usual flinch.
static const Work stun{Work::Blow, [](Act& act) {
    if (calcDamage(act, *act.targets.front()).damage <= 0) return;
    targetEffect(act);
    give(Hunmi)(act);
}};

static void stunOrDisarm(Act& act) { give(act.roll(500) ? Hunmi : Jiaoxie)(act); }
// Uses pose() in place of a cue, so that the skill's name is not shown.
static void arrows(Act&, Timeline& line) {
    line.pose("skill3").at(0, all({riseEffect, targetEffect})).at(16_f, strike(when(roll(300), stunOrDisarm))).rest();
}

static void emptyMp(Act& act) { act.hero.curMp = 0; }

static const Kit zhugeliang{"Zhugeliang", 20090, {
    // Normal attack: 借东风
    {.aim = foes(Random_5), .before = {Passive1}, .length = 87_f, .steps = eastWind, .ratio = 0.5},
    // Big skill: 八阵图
    {.aim = foes(Random_5), .length = restAtLeast(0.01),
     .beats = {{36_f, areaEffect, sound("bomb_2")}, {47_f, silence}, {62_f, silence}, {72_f, silence}, {78_f, silence}}, .sections = 4},
    // Second skill: 七擒七纵
    {.aim = foes(Random_1), .before = {Passive1}, .beats = {{27_f, stun}, {33_f, stun}, {39_f, stun}},
     .ratio = 2, .sections = 3},
    // Passive 1: 草船借箭
    {.aim = foes(Random_5), .steps = arrows, .ratio = 0.2},
    // Passive 2: 七星续命
    {.trigger = DeathAttack, .limit = {.battle = 1},
     .beats = {{47_f, emptyMp, on(lastAttacker, all({give(Hunmi), targetEffect})), heal(MagicAttack), cureEffect,
                give(WudiShield)}}},
}};

}  // namespace kx::kit
