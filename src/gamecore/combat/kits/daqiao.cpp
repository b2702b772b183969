#include "gamecore/combat/kit.h"

namespace kx::kit {

// Daqiao: shelters her side under shields that burn whoever strikes them, and spreads what binds one enemy to those
// around him. Struck, she throws back from behind her own shield, and grows stronger without it.
static void spreadControl(Act& act) {
    if (act.target != act.targets.front()) passControl(*act.targets.front(), *act.target);
}

// Each gets the shield of her big skill as well.
static void tend(Act& act) {
    for (kxHero* ally : act.targets) {
        calcCure(&act.hero, *ally, act.amount(MaxHp));
        on(me, targetEffect)(act);
        if (kxBaseSkill* big = act.hero.skill(BigSkill))
            act.battle.buffs.give(act.hero, *ally, DaqiaoShield, act.hero[MagicAttack] + big->getDamageAbsBase());
    }
}

static const Kit daqiao{"Daqiao", 30090, {
    // Normal attack: 国色流离
    {.aim = foes(Condition_MaxIntelligence, Ten), .beats = {{20_f, strike(spreadControl)}}, .ratio = 0.8},
    // Big skill: 牡丹满庭
    {.aim = allies(Random_5), .beats = {{0, areaEffect(ESideType::Self)}, {27_f, shield(DaqiaoShield, MagicAttack)}}},
    // Second skill: 琴瑟相和
    {.aim = allies(Condition_MaxForce), .choose = aimAndMe, .beats = {{13_f, tend}}, .home = true, .ratio = 1.5},
    // Passive 1: 落英缤纷
    {.on = Beattacked, .when = no(under(DaqiaoShield)),
     .beats = {{10_f, dealsMore(AnyDamage, turns(2)), sound("rise_normal")}}, .ratio = 0.2},
    // Passive 2: 带刺
    {.choose = lastAttacker, .on = Beattacked, .when = under(DaqiaoShield), .limit = {.round = 4},
     .beats = {{19_f, launch(addMp(-10))}}, .ratio = 0.2},
}};

}  // namespace kx::kit
