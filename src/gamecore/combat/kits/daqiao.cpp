#include "gamecore/combat/kit.h"

namespace kx::kit {

// Daqiao: gives her allies shields that set attackers on fire, and spreads her target's control states to its
// neighbours. When she is hit she strikes back if she has her shield, and deals more damage if not.

static void spreadControl(Act& act) {
    if (act.target != act.targets.front()) passControl(*act.targets.front(), *act.target);
}

static const Work peonyShield = shield(DaqiaoShield, MagicAttack);
static const Work healAndShield =
    onEach(all({heal(MaxHp), on(me, targetEffect), withNumbersOf(BigSkill, peonyShield)}));

static const Kit daqiao{"Daqiao", 30090, {
    // Normal attack: 国色流离
    {.aim = foes(Condition_MaxIntelligence, Ten), .beats = {{20_f, strike(spreadControl)}}, .ratio = 0.8},
    // Big skill: 牡丹满庭
    {.aim = allies(Random_5), .beats = {{0, areaEffect}, {27_f, peonyShield}}},
    // Second skill: 琴瑟相和
    {.aim = allies(Condition_MaxForce), .choose = aimAndMe, .beats = {{13_f, healAndShield}}, .home = true,
     .ratio = 1.5},
    // Passive 1: 落英缤纷
    {.trigger = Beattacked, .when = no(under(DaqiaoShield)),
     .beats = {{10_f, dealsMore(AnyDamage, turns(2)), sound("rise_normal")}}, .ratio = 0.2},
    // Passive 2: 带刺
    {.choose = lastAttacker, .trigger = Beattacked, .when = under(DaqiaoShield), .limit = {.round = 4},
     .beats = {{19_f, launch(addMp(-10))}}, .ratio = 0.2},
}};

}  // namespace kx::kit
