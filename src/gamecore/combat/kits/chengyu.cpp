#include "gamecore/combat/kit.h"

namespace kx::kit {

// Chengyu: strikes all enemies from his cell, and silences, stuns or steals MP. His big skill deals double damage while
// fewer than three enemies live.

static bool fewFoes(Act& act) { return foesAlive(act) < 3; }
static bool stuns(Act& act) { return act.roll((awake(act) && act.hero.skill(Passive2) ? 500 : 300) / 3.0); }
static const Work ambush = strike(when(stuns, give(Hunmi)), when(awake, give(Xuruo)));
static void drain(Act& act) { takeMp(awake(act) ? 20 : 10)(act); }

static const Kit chengyu{"Chengyu", 10180, {
    // Normal attack: 十面埋伏
    {.aim = foes(Random_5), .before = {Passive1},
     .beats = {{0, targetEffect}, {25_f, strike(when(has(Passive1), give(Chenmo, 100)))}}, .ratio = 0.3},
    // Big skill: 捧日立功
    {.aim = foes(Random_5), .before = {Passive2},
     .beats = {{0, areaEffect}, {0.5, sound("vo_male")}, {22_f, ambush}, {38_f, ambush}, {1.8, ambush}},
     .ratio = 0.7, .sections = 3},
    // Second skill: 刚戾断粮
    {.aim = foes(Default, Row), .beats = {{25_f, strike(drain)}}, .ratio = 0.7},
    // Passive 1: 七百守鄄
    {.delay = (10_f).seconds(), .sound = "rise_normal", .length = measured(-(10_f).seconds()),
     .ratio = 0.2, .scale = timesIf(awake, 2), .boost = Boost{.slots = {NormalAttack}}},
    // Passive 2: 乘胜追击
    {.when = fewFoes, .beats = {{20_f, say(ECombatBubble::PhysicMagicDamageUp)}},
     .boost = Boost{.when = fewFoes, .slots = {BigSkill}, .named = false}},
}};

}  // namespace kx::kit
