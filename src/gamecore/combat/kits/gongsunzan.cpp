#include "gamecore/combat/kits/qun.h"

namespace kx::kit {

// Gongsunzan: each spear that hits adds a point to his counter and raises his damage; the big skill spends all points.
// Passive 1 may shoot arrows before the normal attack or the second skill: it takes the run over and hands it back.
static constexpr int kVolley = 1;  // the form of the normal attack that the second skill runs
static bool runBegins(Act& act) { return !act.run->at; }

static double counterFactor(Act& act) { return 1 + 0.1 * act.hero.energy.count; }
static double spearRatio(Act& act) {
    return counterFactor(act) * (act.hero.skill(Passive2) ? 1.2 : 1) + (calledAs(SecondSkill)(act) ? 0.2 : 0);
}
static double spearAddend(Act& act) {
    double addend = flat(act) * counterFactor(act);
    if (kxBaseSkill* passive = act.hero.skill(Passive2)) addend += passive->getDamageAbsBase();
    return calledAs(SecondSkill)(act) ? addend + act.run->skill.getDamageAbsBase() : addend;
}
static const Work onSpearHit = all({charge, when(both(has(Passive2), targetOfQun), charge), stripShields});

// After a timed tap, his spears count as repeats until his next normal attack, also in a volley. The flag is cleared
// when a spear has landed, so that the passives of the units hit still react to the volley.
static bool repeating(Act& act) { return act.hero.skill(NormalAttack)->run && act.hero.skill(NormalAttack)->run->redo; }
static void beginThrow(Act& act) { act.run->redo = repeating(act); }
static void endThrow(Act& act) { act.run->redo = false; }

static Units someFoes(Act& act) {
    Units chosen;
    for (kxHero* enemy : selectTarget(act, act.spec.aim))
        if (act.roll(300)) chosen.push_back(enemy);
    return chosen;
}

static const Kept<int> spentPoints{ForRun};
static Units noteCounterAndChoose(Act& act) {
    spentPoints(act) = act.hero.energy.count;
    return selectTarget(act, act.spec.aim);
}
static double spentCounterFactor(Act& act) { return 1 + 0.2 * spentPoints(act); }

static const Kit gongsunzan{"Gongsunzan", 40130, {
    // Normal attack: 白马义从
    {.aim = foes(Random_1), .instead = {{Passive1, runBegins}}, .before = {Passive2},
     .beats = {{31_f, launch(onSpearHit)}}, .ratio = spearRatio, .addend = spearAddend, .breaksImmunity = 1000,
     .gauge = 10,
     .also = {{.aim = foes(Random_1), .before = {Passive2},
               .beats = {{31_f, beginThrow, on(foes(Random_1), launch(onSpearHit, always(endThrow)))}},
               .again = qunInField, .release = {.landings = AllLandings}, .ratio = spearRatio, .addend = spearAddend,
               .timeout = 40 /* a full field is eighteen throws */, .breaksImmunity = 1000}}},
    // Big skill: 界桥冲锋
    {.aim = foes(Random_5), .choose = noteCounterAndChoose, .clip = thenIdle,
     .beats = {{49_f, sound("vo_male"), clearGauge, areaEffect}, {69_f, inColumn(1, strike())},
               {76_f, inColumn(2, strike())}, {83_f, inColumn(3, strike())}},
     .scale = spentCounterFactor},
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
