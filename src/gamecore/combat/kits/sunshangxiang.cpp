#include "gamecore/combat/kit.h"

namespace kx::kit {

// Sunshangxiang: her arrows strip shields and set fire, and her big skill deals double damage to burning enemies. Once
// a round a kill gives her a healing shield and a free big skill.

// An arrow at a burning target has another effect.
static void rain(Act& act) {
    constexpr int kFireArrow = 30140011, kFeatherArrow = 30140021;
    Work shoot = launch(stripShields, when(targetIs(Dianran), give(Hunmi)), give(Dianran));
    with({.missile = act.target->is(Dianran) ? kFireArrow : kFeatherArrow}, shoot)(act);
}

static bool tauntedByWeaker(Act& act) {
    const kxHero* taunter = act.hero.taunter;
    return taunter && !taunter->isDie() && act.hero[EAttrType::STR] > (*taunter)[EAttrType::STR];
}

static const Kit sunshangxiang{"Sunshangxiang", 30140, {
    // Normal attack: 弓腰姬
    {.aim = foes(Condition_MinHpPercent), .before = {Passive2}, .beats = {{21_f, launch(stripShields, give(Dianran))}},
     .then = {{Passive1, killedNow}}, .ratio = 0.5, .path = Bezier, .breaksImmunity = 1000},
    // Big skill: 凤翔箭雨
    {.aim = foes(Condition_MinHpPercent, Ten), .beats = {{66_f, onEach(Work(Work::Blow, rain)), sound("vo_female")}},
     .release = {.landings = AllLandings}, .light = Light::OnLanding, .then = {{Passive1, killedNow}}, .ratio = 1.5,
     .scale = timesIf(targetIs(Dianran), 2), .path = Bezier, .breaksImmunity = 1000},
    // Second skill: 侍婢执刀
    {.aim = foes(Condition_MaxPhyAttack), .before = {Passive2}, .beats = {{34_f, launch(give(Hunmi))}},
     .then = {{Passive1, killedNow}}, .ratio = 1.5, .path = Bezier},
    // Passive 1: 枭姬之勇
    {.limit = {.waveRound = true}, .beats = {{8_f, shield(SunshangxiangShield, PhysicAttack)}}, .then = {{BigSkill}}},
    // Passive 2: 不让须眉
    {.when = tauntedByWeaker, .beats = {{16_f, takesLess(AnyDamage, turns(1)), give(ImmuneViolent)}}, .ratio = 0.2},
}};

}  // namespace kx::kit
