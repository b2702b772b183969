#include "gamecore/combat/kits/qun.h"

namespace kx::kit {

// Gongsunzan: every spear that hits sharpens the next, until his charge spends it all. Arrows may fly ahead of
// both his throws: the first passive takes the turn first and hands it back.
static constexpr int kVolley = 1;  // the form of the normal attack that the second skill runs
static bool opening(Act& act) { return !act.run->at; }

static double keenness(Act& act) { return 1 + 0.1 * act.hero.energy.count; }
static double spearRatio(Act& act) {
    return keenness(act) * (act.hero.skill(Passive2) ? 1.2 : 1) + (calledAs(SecondSkill)(act) ? 0.2 : 0);
}
static double spearAddend(Act& act) {
    double addend = flat(act) * keenness(act);
    if (kxBaseSkill* fame = act.hero.skill(Passive2)) addend += fame->getDamageAbsBase();
    return calledAs(SecondSkill)(act) ? addend + act.run->skill.getDamageAbsBase() : addend;
}
static const Work pierce = all({charge, when(both(has(Passive2), targetOfQun), charge), stripShields});

// After a timed tap his spears count as repeats until his next normal attack, those of a volley too. The volley
// itself is none: whom it hits may answer.
static bool repeating(Act& act) { return act.hero.skill(NormalAttack)->run && act.hero.skill(NormalAttack)->run->redo; }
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
    // Normal attack: 白马义从
    {.aim = foes(Random_1), .instead = {{Passive1, opening}}, .before = {Passive2}, .beats = {{31_f, launch(pierce)}},
     .ratio = spearRatio, .addend = spearAddend, .breaksImmunity = 1000, .gauge = 10,
     .also = {{.aim = foes(Random_1), .before = {Passive2},
               .beats = {{31_f, beginThrow, on(foes(Random_1), launch(pierce, always(endThrow)))}},
               .again = qunInField, .release = {.landings = AllLandings}, .ratio = spearRatio, .addend = spearAddend,
               .timeout = 40 /* a full field is eighteen throws */, .breaksImmunity = 1000}}},
    // Big skill: 界桥冲锋
    {.aim = foes(Random_5), .choose = muster, .clip = thenIdle,
     .beats = {{49_f, sound("vo_male"), clearGauge, horsemen}, {69_f, inColumn(1, strike())},
               {76_f, inColumn(2, strike())}, {83_f, inColumn(3, strike())}},
     .scale = momentum},
    // Second skill: 义之所至
    {.aim = foes(Random_1), .instead = {{Passive1}, {{NormalAttack, kVolley}}}},
    // Passive 1: 箭如飞蝗
    {.aim = foes(Random_5), .choose = someFoes, .beats = {{31_f, launch(when(roll(300), stripShields))}},
     .release = {.landings = AllLandings},
     .then = {{NormalAttack, calledAs(NormalAttack)}, {{NormalAttack, kVolley}, calledAs(SecondSkill)}}, .ratio = 0.5,
     .breaksImmunity = 300},
    // Passive 2: 威震塞外
    {.when = no(repeating), .beats = {{23_f, say(ECombatBubble::PhysicMagicAttackUp)}}},
}};

}  // namespace kx::kit
