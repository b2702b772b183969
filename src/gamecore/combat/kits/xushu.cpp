/*
 * Drains MP with a thrown burst and two direct strikes. The normal attack and the second skill
 * both lead to the second passive, which then decides by firstCallOrRoll whether it runs. The big
 * skill checks for the first passive before it adds weakenOrCripple.
 */
#include "gamecore/combat/kit.h"

namespace kx::kit {

// Xushu: drains the MP of all enemies, and silences the one that has most.

static const Work burst =
    all({areaEffect, sound("bomb_2"), strike(when(roll(200), stripShields), addMp(-5))});

// The comparison is strict, so equal numbers of Wei and Shu give Canfei.
static void weakenOrCripple(Act& act) {
    const kxCombatPlayer& side = act.hero.side;
    give(side.living(Wei) > side.living(Shu) ? Xuruo : Canfei)(act);
}

// Sorts by falling MP, which hasMostMp relies on; equal MP keeps the selection order. The size
// check matters because resize would otherwise pad a shorter list with null heroes.
static Units twoWithMostMp(Act& act) {
    Units chosen = selectTarget(act, act.spec.aim);
    std::ranges::stable_sort(chosen, std::greater{}, &kxHero::curMp);
    if (chosen.size() > 2) chosen.resize(2);
    return chosen;
}
static bool hasMostMp(Act& act) { return act.target == act.targets.front(); }

// The mark is tested first, so the roll is made only when markFirstCall returns false.
static bool firstCallOrRoll(Act& act) { return markFirstCall(act) || act.roll(200); }

static const Kit xushu{"Xushu", 20030, {
    // Normal attack: 走马荐贤
    {.aim = foes(Random_5), .beats = {{28_f, from({30, 0}, launchAt(foeCell(5, 0), burst))}}, .after = {Passive2},
     .release = {.after = 0.9}, .ratio = 0.35, .path = Bezier, .breaksImmunity = 200},
    // Big skill: 一言不发
    {.aim = foes(Condition_MaxMp),
     .beats = {{0, targetEffect}, {42_f, strike(give(Chenmo), when(has(Passive1), weakenOrCripple))}}, .ratio = 1.5},
    // Second skill: 八门识破
    {.aim = foes(Random_5), .choose = twoWithMostMp,
     .beats = {{0, targetEffect}, {27_f, strike(when(hasMostMp, give(Chenmo)))}}, .after = {Passive2}, .ratio = 2},
    // Passive 1: 身在曹营
    {.trigger = InitShow, .beats = {{13_f, sayName}}, .ratio = 0.2, .boost = Boost{.slots = {BigSkill}}},
    // Passive 2: 击剑任侠
    {.aim = allies(Random_1), .when = firstCallOrRoll, .rise = Never,
     .beats = {{13_f, dealsMore(AnyDamage, turns(2)), sound("skill_buff1")}}},
}};

}  // namespace kx::kit
