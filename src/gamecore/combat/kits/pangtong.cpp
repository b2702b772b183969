#include "gamecore/combat/kit.h"

namespace kx::kit {

// Pangtong: deals no damage. He heals the most wounded ally, revives a dead one, and makes one immune when he dies.

static const Work cure = all({heal(MagicAttack), onOthers(targetEffect)});

static Units deadOrWeakest(Act& act) {
    Units dead = selectTarget(act, allies(Random_1_Died));
    return dead.empty() ? selectTarget(act, act.spec.aim) : dead;
}

// The target regains a fifth of the heal in each of its next turns.
static void healOverTime(Act& act) {
    act.battle.buffs.give(act.hero, *act.targets.front(), Yaoxiang, 0.2 * act.amount(MagicAttack));
}

static const Kit pangtong{"Pangtong", 20050, {
    // Normal attack: 凤雏济世
    {.aim = allies(Condition_MinHpPercent), .before = {Passive1}, .beats = {{20_f, cure}}, .ratio = 0.5},
    // Big skill: 涅槃
    {.aim = allies(Condition_MinHpPercent), .choose = deadOrWeakest, .clip = thenIdle, .beats = {{37_f, cure}},
     .light = Light::BeforeWork, .ratio = 1.5},
    // Second skill: 药香
    {.aim = allies(Condition_MinHpPercent), .before = {Passive1}, .length = measured(-0.6),
     .beats = {{0, cure, healOverTime}}, .ratio = 0.8},
    // Passive 1: 连环环抱
    {.beats = {{9_f, on(allies(Random_5), cure)}}, .ratio = 0.1},
    // Passive 2: 落凤坡
    {.aim = allies(Condition_MinHpPercent), .trigger = DeathAttack, .beats = {{10_f, cure, give(WudiShield)}},
     .ratio = 0.5},
}};

}  // namespace kx::kit
