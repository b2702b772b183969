/*
 * Lands strikes that fill a gauge and turns a full gauge into a further attack. The normal attack,
 * big skill and second skill each end by offering extraStrike, which runs the second form of the
 * normal attack. That form charges the gauge and makes the same offer, so it can follow itself.
 * Landed hits charge only while he has the first passive, which also supplies the extra strike's
 * ratio and addend.
 */
#include "gamecore/combat/kit.h"

namespace kx::kit {

// Xunyou: each hit that he lands or takes adds to his gauge. At twelve it is spent on an extra strike at all enemies.

constexpr int kGaugeSize = 12;
static const Work chargeOnHit = when(has(Passive1), charge);
// Asking this test empties a full gauge, so a second call in a row returns false.
static bool spendFullGauge(Act& act) {
    if (!gaugeFull(act)) return false;
    clearGauge(act);
    return true;
}
static const Offer extraStrike{{NormalAttack, 1}, spendFullGauge};
static double extraStrikeRatio(Act& act) { return ratioOf(act, Passive1); }
static double extraStrikeAddend(Act& act) { return flatOf(act, Passive1); }

// Blows land 5_f apart: three targets are hit at 31_f, 36_f and 41_f, and the rest comes after
// 46_f.
static void oneByOne(Act& act, Timeline& line) {
    Work blow = next(strike(when(targetIs(Xuruo), takeMp(5)), give(Xuruo, 300), chargeOnHit));
    int count = static_cast<int>(act.targets.size());
    line.cue(thenIdle).at(0, riseEffect);
    for (int i = 0; i < count; ++i) line.at(31_f + i * 5_f, blow);
    line.until(31_f + count * 5_f).rest();
}

// An enemy found by both selections is kept once, so he is not struck twice.
static Units leastAndMostMagicDefend(Act& act) {
    Units chosen = selectTarget(act, foes(Condition_MinMagicDefend));
    for (kxHero* foe : selectTarget(act, foes(Condition_MaxMagicDefend)))
        if (!std::ranges::count(chosen, foe)) chosen.push_back(foe);
    return chosen;
}
// Counts the living Wei heroes of both sides: three of them give 1.5 + 0.6 = 2.1.
static double byWei(Act& act) { return 1.5 + 0.2 * (act.battle.left.living(Wei) + act.battle.right.living(Wei)); }

static bool hitByWeakened(Act& act) { return act.hero.lastAttacker && act.hero.lastAttacker->is(Xuruo); }
static bool rollRecovery(Act& act) { return act.roll(hitByWeakened(act) ? 1000 : 200); }

static const Kit xunyou{"Xunyou", 10170, {
    // Normal attack: 十二奇策
    {.aim = foes(Random_5), .steps = oneByOne, .then = {extraStrike}, .ratio = 0.3,
     .also = {{.aim = foes(Random_5), .beats = {{31_f, strike(chargeOnHit)}}, .then = {extraStrike},
               .ratio = extraStrikeRatio, .addend = extraStrikeAddend}}},
    // Big skill: 声东击西
    {.aim = foes(Condition_MaxMagicDefend), .choose = leastAndMostMagicDefend,
     .beats = {{0, targetEffect}, {42_f, strike(give(Hunmi), chargeOnHit)}}, .then = {extraStrike}, .ratio = byWei},
    // Second skill: 外愚内智
    {.aim = foes(Condition_MaxMp), .beats = {{26_f, strike(give(Chenmo), chargeOnHit)}}, .then = {extraStrike},
     .ratio = 2},
    // Passive 1: 运筹帷幄
    {.trigger = InitShow, .clip = noClip, .length = atOnce, .ratio = 0.5, .gauge = kGaugeSize},
    // Passive 2: 算无遗策
    {.trigger = Beattacked, .clip = noClip, .length = restAtLeast(0),
     .beats = {{0, charge},
               {16_f, sound("rise_normal"), when(hitByWeakened, charge), when(rollRecovery, heal(MagicAttack))}},
     .ratio = 0.5},
}};

}  // namespace kx::kit
