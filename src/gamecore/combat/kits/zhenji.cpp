#include "gamecore/combat/kit.h"

namespace kx::kit {

// Zhenji: weakens enemies with less intelligence. Her second skill goes on from each weakened enemy to the next. She
// revives once as Luoshen, and then revives or heals an ally after each of her turns.

static bool firstHit(Act& act) { return act.run->blows == 1; }
static bool hasMoreInt(Act& act) { return act.hero[EAttrType::INT] > (*act.target)[EAttrType::INT]; }
static const Work surge = strike(when(hasMoreInt, give(Xuruo)));

static Work field(EffectCue::Span span) {
    return [=](Act& act) {
        ForceType side = getFlipForceType(act.hero.forceType);
        act.battle.stage.effect({.role = EffectCue::Target, .skill = &act.skill,
                                 .at = getCombatHeroPos(side, 5), .span = span});
    };
}
static void river(Act& act, Timeline& line) {
    constexpr int kFountain = 1140;
    line.cue(thenIdle).at(0, riseEffect).at(0, field(EffectCue::Stays));
    Time at = 19_f;
    for (kxHero* foe : act.targets) {
        auto him = [foe](Act&) { return Units{foe}; };
        line.at(at, on(him, effect(kFountain))).at(at + 5_f, on(him, strike()));
        if (!foe->is(Xuruo)) break;
        at = at + 10_f;
    }
    line.wait(std::max(line.length() - 24_f, Time(0.1)));
}

static Units fallenOrWounded(Act& act) {
    Units fallen = selectTarget(act, allies(Random_1_Died));
    return fallen.empty() ? selectTarget(act, allies(Condition_MinHpPercent)) : fallen;
}
static const Slot blessing{Passive2, 1};

static const Kit zhenji{"Zhenji", 10190, {
    // Normal attack: 翩若惊鸿
    {.aim = foes(Default, Column), .before = {Passive1},
     .beats = {{26_f, areaEffect}, {34_f, strike(when(firstHit, give(Hunmi, 300)))}}, .after = {blessing},
     .ratio = 0.5, .timeout = 11},
    // Big skill: 洛水三叠
    {.aim = foes(Random_5), .clip = thenIdle,
     .beats = {{0, areaEffect}, {30_f, surge}, {38_f, surge}, {46_f, surge}}, .timeout = 11},
    // Second skill: 流风回雪
    {.aim = foes(Random_5), .before = {Passive1}, .steps = river, .cleanUp = field(EffectCue::Leaves),
     .after = {blessing}, .ratio = 2, .timeout = 11},
    // Passive 1: 凌波微步
    {.aim = foes(Random_1), .beats = {{10_f, hitEffect, dealsLess(AnyDamage, turns(2)), sound("rise_normal")}},
     .ratio = 0.3},
    // Passive 2: 洛神赋
    {.trigger = DeathAttack, .limit = {.battle = 1}, .delay = deathClip,
     .beats = {{15_f, heal(MagicAttack), give(WudiShield), give(Luoshen)}}, .ratio = 2,
     .also = {{.choose = fallenOrWounded, .when = under(Luoshen),
               .beats = {{0, onOthers(targetEffect)}, {15_f, heal(MagicAttack)}}, .ratio = 2}}},
}};

}  // namespace kx::kit
