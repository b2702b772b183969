#include "gamecore/combat/kit.h"

namespace kx::kit {

// Dianwei: deals more damage against many enemies and takes less with few allies. Once a round, a kill raises his
// damage for good and casts his second skill.

static bool manyFoes(Act& act) { return foesAlive(act) > 3; }
static bool fewAllies(Act& act) { return alliesAlive(act) <= 3; }
static const Work toughen = when(fewAllies, takesLess(AnyDamage, turns(2)));
static const Work stun = strike(give(Hunmi));

static const Kit dianwei{"Dianwei", 10020, {
    // Normal attack: 双戟破阵
    {.aim = foes(Random_1), .before = {Passive1}, .walk = {20_f}, .beats = {{1.4, strike(give(Xuruo, 300))}},
     .then = {{Passive2, both(killed, no(isRedo))}}},
    // Big skill: 古之恶来
    {.aim = foes(Condition_MinHpPercent), .walk = {0.6}, .beats = {{37_f, stun}, {43_f, stun}, {67_f, stun}},
     .then = {{Passive2, killed}}, .ratio = 3, .sections = 3},
    // Second skill: 死守辕门
    {.before = {Passive1}, .rise = 0.4, .beats = {{0.6, heal(PhysicAttack), cureEffect, gainMp(40), give(RoundShield)}},
     .home = true},
    // Passive 1: 审势而战
    {.when = no(killed),  // left out when the second skill follows a kill
     .beats = {{0.7, sound("rise_normal"), when(manyFoes, dealsMore(AnyDamage, turns(2))), when(no(manyFoes), toughen)},
               {35_f, when(manyFoes, toughen)}},
     .ratio = 0.5},
    // Passive 2: 以血还血
    {.limit = {.waveRound = true}, .beats = {{0.5, dealsMore(Physic, forGood), sound("skill_buff1")}}, .home = true,
     .then = {{SecondSkill}}, .ratio = 0.3},
}};

}  // namespace kx::kit
