#include "gamecore/combat/kit.h"

namespace kx::kit {

// Chengong: stuns a whole line and disarms all enemies. He heals himself before he acts, and gains MP when he is hit.
static bool stillHisTurn(Act& act) { return act.run->busy; }

static const Kit chengong{"Chengong", 40050, {
    // Normal attack: 捉放之间
    {.aim = foes(Random_1), .before = {Passive2}, .beats = {{23_f, launch(when(stillHisTurn, give(Hunmi, 500)))}}},
    // Big skill: 濮阳火计
    {.aim = foes(Random_5),
     .beats = {{0, areaEffect}, {32_f, sound("bomb_2")}, {37_f, strike(give(Jiaoxie))},
               {50_f, strike(give(Jiaoxie))}, {60_f, strike(give(Jiaoxie))}, {80_f, strike(give(Jiaoxie))}},
     .ratio = 0.8, .sections = 4},
    // Second skill: 掎角之势
    {.aim = foes(Default, Row), .before = {Passive2}, .length = measured(5 / 30.0),
     .beats = {{26_f, targetEffect}, {31_f, strike(give(Hunmi))}}, .ratio = 0.5},
    // Passive 1: 刚直壮烈
    {.trigger = InitShow, .sound = "rise_normal", .beats = {{17_f, takesLess(AnyDamage, forGood)}}, .ratio = 0.3,
     .also = {{.trigger = Beattacked, .when = [](Act& act) { return act.hero.lastAttacker != nullptr; },
               .sound = "rise_normal", .beats = {{17_f, gainMp(20)}}}}},
    // Passive 2: 临刑不惧
    {.sound = "rise_normal", .beats = {{15_f, heal(MagicAttack)}}, .ratio = 0.5},
}};

}  // namespace kx::kit
