#include "gamecore/combat/kits/qun.h"

namespace kx::kit {

// Jiaxu: marks enemies below half HP and confuses the marked ones. Confused attackers deal him half damage.

// The mark depends on the HP before each hit, so it is set when the hit asks for the boost of passive 1.
static bool markWounded(Act& act) {
    std::erase(act.run->noted, act.target);
    if (act.target->getHpPercent() < 50) act.run->noted.push_back(act.target);
    return isNoted(act);
}
static const Work confuseMarked = when(isNoted, give(Hunluan));

// One dart for each Qun unit on the field. Only the last dart confuses; it also stuns if there are five or more.
static const Kept<int> thrown{ForAct};
static double dartCount(Act& act) { return thrown(act); }
static bool lastDart(Act& act) { return act.landed + 1 == thrown(act); }
static void darts(Act& act, Timeline& line) {
    constexpr int kThrowEffect = 40020001;
    int count = thrown(act) = qunInField(act);
    Work onLastHit = count >= 5 ? all({give(Hunmi), confuseMarked}) : confuseMarked;
    Work dart = all({aimOrKeep(act.spec.aim), on(me, effect(kThrowEffect)), launch(when(lastDart, onLastHit))});
    line.cue().at(0, riseEffect);
    for (int i = 0; i < count; ++i) line.at(10_f + i * 5_f, dart);
    line.until(10_f + count * 5_f).rest();
}

static double addendByMissingHp(Act& act) {
    return flat(act) + std::min(2 * act.hero[MagicAttack], 0.5 * ((*act.target)[MaxHp] - act.target->curHp));
}
static bool hasMostMaxHp(Act& act) {
    return act.target == *std::ranges::max_element(act.targets, {}, [](kxHero* enemy) { return (*enemy)[MaxHp]; });
}

static const Work bigSkillHit = strike(confuseMarked);
static const Work secondSkillHit = strike(confuseMarked, when(hasMostMaxHp, give(Hunluan)));

static const Kit jiaxu{"Jiaxu", 40020, {
    // Normal attack: 离间之言
    {.aim = foes(Random_1), .steps = darts, .release = {.landings = dartCount}, .ratio = 0.2},
    // Big skill: 乱武长安
    {.aim = foes(Random_5), .clip = thenIdle,
     .beats = {{42_f, areaEffect}, {57_f, bigSkillHit}, {72_f, bigSkillHit},
               {87_f, bigSkillHit}, {102_f, bigSkillHit}},
     .addend = addendByMissingHp, .sections = 4, .timeout = 7},
    // Second skill: 文和乱策
    {.aim = foes(Random_5), .clip = {.thenIdle = true, .unnamed = true},
     .beats = {{14_f, areaEffect}, {24_f, secondSkillHit}, {34_f, secondSkillHit},
               {44_f, secondSkillHit}, {54_f, secondSkillHit}},
     .ratio = 0.7, .sections = 4},
    // Passive 1: 穷寇难安
    {.ratio = 0.2, .boost = Boost{.when = markWounded, .named = false}},
    // Passive 2: 明哲保身
    {.choose = lastAttacker, .trigger = Beattacked,
     .when = [](Act& act) { return act.hero.lastAttacker && act.hero.lastAttacker->is(Hunluan); },
     .beats = {{13_f, give(Hunluan)}}, .ratio = 0.5, .guards = {{.order = 220, .when = targetIs(Hunluan)}}},
}};

}  // namespace kx::kit
