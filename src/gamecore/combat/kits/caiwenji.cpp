#include "gamecore/combat/kit.h"

namespace kx::kit {

// Caiwenji: her zither's sound softens an ally's next wound and strengthens her heals. Three tunes bring one of the
// fallen back, and whoever kills her is sealed.
static bool hearsZither(const kxHero& ally) { return ally.is(Qinyin); }

// The tune counts before slot 3 asks for three of them.
static Units strikeUp(Act& act) {
    charge(act);
    return selectTarget(act, allies(Random_3));
}
static void echo(Act& act) {
    act.target->addHp({.source = &act.hero, .amount = 0.05 * (*act.target)[MaxHp]});
    hitEffect(act);
}

static const Kit caiwenji{"Caiwenji", 40120, {
    {.choose = strikeUp, .beats = {{26_f, hitEffect, shield(Qinyin, MagicAttack)}}, .after = {3}, .ratio = 0.5,
     .gauge = 3},
    {.aim = allies(Random_5), .sound = "rise_normal",
     .beats = {{27_f, areaEffect(ESideType::Self), onEach(heal(MagicAttack))}},
     .ratio = either(targetIs(Qinyin), 0.95, 0.75),
     .addend = [](Act& act) { return flat(act) * (hearsZither(*act.target) ? 1.2 : 1); }},
    {.aim = allies(Condition_MinHpPercent), .beats = {{15_f, onEach(heal(MagicAttack))}}, .after = {3},
     .scale = timesIf(targetIs(Qinyin), 1.2)},
    {.aim = allies(Random_1_Died), .when = gaugeFull, .rise = Never,
     .beats = {{9_f, heal(MagicAttack), on(allies(Random_5), only(hearsZither, echo)), clearGauge}}, .ratio = 0.5},
    {.choose = lastAttacker, .on = DeathAttack, .rise = 12_f,
     .beats = {{12_f, give(Fengyin), change(Dealt, Both, -1, 3), riseOnTargets}}, .ratio = 0.2},
}};

}  // namespace kx::kit
