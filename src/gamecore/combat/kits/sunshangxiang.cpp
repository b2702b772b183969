#include "gamecore/combat/kit.h"

namespace kx::kit {

// Sunshangxiang: her arrows break shields and set fire, and hit those who burn twice as hard. Once a round a kill
// gives her a healing shield and her big skill for nothing.

// Arrows at those who burn look different.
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
    {.aim = foes(Condition_MinHpPercent), .before = {4}, .beats = {{21_f, launch(stripShields, give(Dianran))}},
     .then = {{3, killedNow}}, .ratio = 0.5, .path = Bezier, .breaksImmunity = 1000},
    {.aim = foes(Condition_MinHpPercent, Ten), .beats = {{66_f, onEach(rain), sound("vo_female")}},
     .release = {.landings = AllLandings}, .light = Light::OnLanding, .then = {{3, killedNow}}, .ratio = 1.5,
     .scale = timesIf(targetIs(Dianran), 2), .path = Bezier, .breaksImmunity = 1000},
    {.aim = foes(Condition_MaxPhyAttack), .before = {4}, .beats = {{34_f, launch(give(Hunmi))}},
     .then = {{3, killedNow}}, .ratio = 1.5, .path = Bezier},
    {.limit = {.round = 1}, .beats = {{8_f, shield(SunshangxiangShield, PhysicAttack)}}, .then = {{1}}},
    {.when = tauntedByWeaker, .beats = {{16_f, change(Taken, Both, +1, 1), give(ImmuneViolent)}}, .ratio = 0.2},
}};

}  // namespace kx::kit
