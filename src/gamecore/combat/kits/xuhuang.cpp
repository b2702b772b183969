#include "gamecore/combat/kit.h"

namespace kx::kit {

// Xuhuang: builds up a Jingang shield and copies it to an ally. Hitting a weakened enemy casts his second skill, and
// six times a battle his max HP grows.

static const Work raiseShield = with({.ratio = 0.2, .addend = 0.0}, shield(JingangShield, MaxHp));
static void copyShield(Act& act) {
    for (kxHero* ally : act.aimed())
        act.battle.buffs.give(act.hero, *ally, JingangShield, act.hero.pool(EPool::Xuhuang).left);
}
static const Work shieldAlly = on(allies(Random_1_EXCLUDESELF), all({copyShield, heal(PhysicAttack)}));

static const Kept<bool> struckWeakened{ForRun};
static void noteWeakened(Act& act) { struckWeakened(act) = true; }
static bool hitWeakened(Act& act) { return struckWeakened(act); }
static bool rearmost(Act& act) { return act.target == act.targets.back(); }

static const Kit xuhuang{"Xuhuang", 10090, {
    // Normal attack: 巨斧开山
    {.aim = foes(Random_1), .before = {Passive1}, .walk = {17_f},
     .beats = {{17_f, sound("rise_normal")}, {45_f, strike(give(Tiaoxin), when(targetIs(Xuruo), noteWeakened))}},
     .then = {{SecondSkill, both(has(Passive1), hitWeakened)}, {Passive2}}},
    // Big skill: 樊城解围
    {.aim = foes(Default, Row), .walk = {17_f},
     .beats = {{17_f, sound("rise_normal")}, {58_f, strike(when(rearmost, give(Chenmo)))}, {End, on(me, raiseShield)}},
     .ratio = 1.5},
    // Second skill: 长驱直入
    {.beats = {{15_f, when(under(JingangShield), shieldAlly), raiseShield, heal(PhysicAttack)}}, .home = true,
     .then = {{Passive2}}},
    // Passive 1: 周亚夫之风
    {.beats = {{16_f, sound("rise_normal")}}},
    // Passive 2: 治军严整
    {.limit = {.battle = 6},
     .beats = {{28_f, raiseMaxHp(MaxHp), sound("rise_normal")}, {36_f, gainMp(10)}}, .ratio = 0.1},
}};

}  // namespace kx::kit
