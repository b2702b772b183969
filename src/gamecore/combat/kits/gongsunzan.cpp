#include "gamecore/combat/kits/qun.h"

namespace kx::kit {

// Gongsunzan: every spear that hits sharpens the next, until his charge spends it all. Arrows may fly ahead of
// both his throws: slot 3 takes the turn first and hands it back.
static constexpr int kVolley = 1;  // the form of slot 0 that slot 2 runs
static bool opening(Act& act) { return !act.run->at; }

static double keenness(Act& act) { return 1 + 0.1 * act.hero.energy.count; }
static double spearRatio(Act& act) {
    return keenness(act) * (act.hero.skill(4) ? 1.2 : 1) + (calledAs(2)(act) ? 0.2 : 0);
}
static double spearAddend(Act& act) {
    double addend = flat(act) * keenness(act);
    if (kxBaseSkill* fame = act.hero.skill(4)) addend += fame->getDamageAbsBase();
    return calledAs(2)(act) ? addend + act.run->skill.getDamageAbsBase() : addend;
}
static const Work pierce = all({charge, when(both(has(4), targetOfQun), charge), stripShields});

// After a timed tap his spears count as repeats until his next normal attack, those of a volley too. The volley
// itself is none: whom it hits may answer.
static bool repeating(Act& act) { return act.hero.skill(0)->run && act.hero.skill(0)->run->redo; }
static void beginThrow(Act& act) { act.run->redo = repeating(act); }
static void endThrow(Act& act) { act.run->redo = false; }

static Units someFoes(Act& act) {
    Units chosen;
    for (kxHero* enemy : selectTarget(act, act.spec.aim))
        if (act.roll(300)) chosen.push_back(enemy);
    return chosen;
}

static Units muster(Act& act) {
    act.run->sum = act.hero.energy.count;
    return selectTarget(act, act.spec.aim);
}
static double momentum(Act& act) { return 1 + 0.2 * act.run->sum; }
static void horsemen(Act& act) {
    act.battle.stage.effect({.role = EffectCue::Area, .skill = &act.skill, .at = {740, 360}});
}

static const Kit gongsunzan{"Gongsunzan", 40130, {
    {.aim = foes(Random_1), .instead = {{3, opening}}, .before = {4}, .beats = {{31_f, launch(pierce)}},
     .ratio = spearRatio, .addend = spearAddend, .breaksImmunity = 1000, .gauge = 10,
     .also = {{.aim = foes(Random_1), .before = {4},
               .beats = {{31_f, beginThrow, on(foes(Random_1), launch(pierce, always(endThrow)))}},
               .again = qunInField, .release = {.landings = AllLandings}, .ratio = spearRatio, .addend = spearAddend,
               .timeout = 40 /* a full field is eighteen throws */, .breaksImmunity = 1000}}},
    {.aim = foes(Random_5), .choose = muster, .clip = thenIdle,
     .beats = {{49_f, sound("vo_male"), clearGauge, horsemen}, {69_f, inColumn(1, strike())},
               {76_f, inColumn(2, strike())}, {83_f, inColumn(3, strike())}},
     .scale = momentum},
    {.aim = foes(Random_1), .instead = {{3}, {{0, kVolley}}}},
    {.aim = foes(Random_5), .choose = someFoes, .beats = {{31_f, launch(when(roll(300), stripShields))}},
     .release = {.landings = AllLandings}, .then = {{0, calledAs(0)}, {{0, kVolley}, calledAs(2)}}, .ratio = 0.5,
     .breaksImmunity = 300},
    {.when = no(repeating), .beats = {{23_f, say(ECombatBubble::PhysicMagicAttackUp)}}},
}};

}  // namespace kx::kit
