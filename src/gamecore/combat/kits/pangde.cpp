#include "gamecore/combat/kits/qun.h"

namespace kx::kit {

// Pangde: taunts enemies, shields his side and raises its max HP. At low HP he heals himself and deals more damage.
static void giveMpPerQun(Act& act) { addMp(5 * qunInField(act))(act); }

static const Kit pangde{"Pangde", 40040, {
    // Normal attack: 抬棺死战
    {.aim = foes(Random_1), .before = {Passive2}, .walk = {17_f},
     .beats = {{17_f, sound("rise_normal")}, {44_f, strike(give(Tiaoxin))}}},
    // Big skill: 白马将军
    {.aim = allies(Random_5),
     .beats = {{34_f, onOthers(targetEffect), sound("rise_normal")}, {39_f, shield(ValueShield, MaxHp), giveMpPerQun}},
     .home = true, .light = Light::BeforeReturn, .ratio = 0.2},
    // Second skill: 虽死不降
    {.before = {Passive2}, .length = measured((FIGHT_RANGEWAIT_TIME - FIGHT_NORMAL_WAIT_TIME).seconds()),
     .beats = {{31_f, cleanse, heal(PhysicAttack)}}, .home = true},
    // Passive 1: 西凉硬骨
    {.trigger = InitShow, .beats = {{11_f, on(allies(Random_5), raiseMaxHp(MaxHp)), sound("skill_buff1")}},
     .ratio = 0.1},
    // Passive 2: 水中擒龙
    {.when = hpAtMost(30),
     .beats = {{13_f, heal(PhysicAttack)},
               {23_f, with({.ratio = 0.5, .addend = 0}, dealsMore(AnyDamage, turns(1))), sound("rise_normal")}},
     .ratio = 0.1},
}};

}  // namespace kx::kit
