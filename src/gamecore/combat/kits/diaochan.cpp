#include "gamecore/combat/kits/qun.h"

namespace kx::kit {

// Diaochan: confuses the enemies and strengthens her strongest ally. Qun attackers deal her half damage and are
// countered.
static bool strOrVit(Act& act) { return act.target->is(STR) || act.target->is(VIT); }

static void giveMpPerQun(Act& act) {
    if (int qun = act.hero.side.living(Qun)) addMp(3 * qun)(act);
}

// The kingdom is tested after the limit has counted, so hits from other kingdoms use up the limit too.
static Units attackerOfQun(Act& act) {
    Units attacker = lastAttacker(act);
    std::erase_if(attacker, [](kxHero* hero) { return !hero->is(Qun); });
    return attacker;
}

static const Work strikeAndConfuse = strikeAndCurb(Hunluan, 60);

static const Kit diaochan{"Diaochan", 40090, {
    // Normal attack: 月下闭月
    {.aim = foes(Default), .beats = {{24_f, launch(flinch, when(strOrVit, addMp(-20)))}},
     .then = {{Passive2, no(isRedo)}}, .ratio = timesIf(strOrVit, 1.5)},
    // Big skill: 连环美人计
    {.aim = foes(Random_5), .clip = thenIdle, .sound = "rise_normal",
     .beats = {{0, areaEffect}, {28_f, strikeAndConfuse}, {36_f, strikeAndConfuse},
               {43_f, strikeAndConfuse}, {57_f, strikeAndConfuse}, {68_f, strikeAndConfuse}},
     .sections = 5},
    // Second skill: 霓裳起舞
    {.aim = allies(Random_5),
     .beats = {{0, onOthers(targetEffect)}, {18_f, sound("rise_normal"), addMp(20)},
               {25_f, on(allies(Condition_MaxForce), dealsMore(AnyDamage, turns(2)))}},
     .then = {{Passive2}}, .ratio = 0, .addend = [](Act& act) { return 2 * act.hero[MagicAttack] + flat(act); }},
    // Passive 1: 倾国
    {.choose = attackerOfQun, .trigger = Beattacked, .limit = {.round = 4},
     .beats = {{12_f, sound("rise_normal"), strike()}}, .ratio = 0.2,
     .guards = {{.order = 150, .when = targetOfQun, .cut = 0.5, .points = 0}}},
    // Passive 2: 凤仪亭
    {.aim = allies(Condition_MaxForce), .choose = aimAndMe, .clip = thenIdle, .length = 40_f,
     .beats = {{12_f, heal(MagicAttack)}, {17_f, giveMpPerQun}}, .ratio = 0.2},
}};

}  // namespace kx::kit
