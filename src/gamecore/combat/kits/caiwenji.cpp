#include "gamecore/combat/kit.h"

namespace kx::kit {

// Caiwenji: her zither mark absorbs part of the next hit on an ally and strengthens her heals on that ally. After three
// normal attacks she revives a dead ally. She seals the unit that kills her.
static bool hasZitherMark(const kxHero& ally) { return ally.is(Qinyin); }

// The counter rises while the targets are chosen, so that passive 1 already sees it full in the third attack.
static Units chargeAndChoose(Act& act) {
    charge(act);
    return selectTarget(act, allies(Random_3));
}
static void healMarked(Act& act) {
    act.target->addHp({.source = &act.hero, .amount = 0.05 * (*act.target)[MaxHp]});
    hitEffect(act);
}

static const Kit caiwenji{"Caiwenji", 40120, {
    // Normal attack: 胡笳十八拍
    {.choose = chargeAndChoose, .beats = {{26_f, hitEffect, shield(Qinyin, MagicAttack)}}, .after = {Passive1},
     .ratio = 0.5, .gauge = 3},
    // Big skill: 归汉
    {.aim = allies(Random_5), .sound = "rise_normal",
     .beats = {{27_f, areaEffect, onEach(heal(MagicAttack))}},
     .ratio = either(targetIs(Qinyin), 0.95, 0.75),
     .addend = [](Act& act) { return flat(act) * (hasZitherMark(*act.target) ? 1.2 : 1); }},
    // Second skill: 悲愤诗
    {.aim = allies(Condition_MinHpPercent), .beats = {{15_f, onEach(heal(MagicAttack))}}, .after = {Passive1},
     .scale = timesIf(targetIs(Qinyin), 1.2)},
    // Passive 1: 魂兮归来
    {.aim = allies(Random_1_Died), .when = gaugeFull, .rise = Never,
     .beats = {{9_f, heal(MagicAttack), on(livingAllies, only(hasZitherMark, healMarked)), clearGauge}}, .ratio = 0.5},
    // Passive 2: 弦断人亡
    {.choose = lastAttacker, .trigger = DeathAttack, .rise = 12_f,
     .beats = {{12_f, give(Fengyin), dealsLess(AnyDamage, turns(3)), riseOnTargets}}, .ratio = 0.2},
}};

}  // namespace kx::kit
