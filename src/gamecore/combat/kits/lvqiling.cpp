#include "gamecore/combat/kits/qun.h"

namespace kx::kit {

// Lvqiling: aims at the weakest enemy and heals by the damage she deals. Her sweep locks one enemy for each Qun unit on
// the field, and a kill with her second skill gives her another, harder strike.
static Units weakestFirst(Act& act) {
    Units enemies = selectTarget(act, act.spec.aim);
    std::ranges::stable_sort(enemies, {}, &kxHero::getHpPercent);
    return enemies;
}
static bool weakest(Act& act) { return act.target == act.targets.front(); }
static double halfOfDamage(Act& act) { return talliedDamage(act) * 0.5; }

static const Kept<int> locksLeft{ForAct};
static Units countLocks(Act& act) {
    locksLeft(act) = qunInField(act);
    return weakestFirst(act);
}
static bool spendLock(Act& act) { return !act.target->is(Suoding) && locksLeft(act)-- > 0; }
static bool killedAtFirst(Act& act) { return act.killed && act.run->blows == 1; }

static const Work sweep = strike(tally, when(spendLock, give(Suoding)));
static const Work whirl = strike(tally, when(weakest, give(Hunmi)));

static const Kit lvqiling{"Lvqiling", 40080, {
    // Normal attack: 温侯遗风
    {.aim = foes(Random_5), .choose = countLocks, .walk = {20_f},
     .beats = {{56_f, inColumn(1, sweep)}, {61_f, inColumn(2, sweep)}, {66_f, inColumn(3, sweep)}},
     .then = {{Passive1, tallied}}, .ratio = either(both(has(Passive1), targetIs(Hunluan)), 0.45, 0.3),
     .sure = weakest},
    // Big skill: 画戟惊鸿
    {.aim = foes(Random_5), .choose = weakestFirst, .clip = thenIdle, .length = measured(0.5),
     .walk = {19_f},
     .beats = {{33_f, sound("vo_female")}, {38_f, whirl}, {46_f, whirl}, {54_f, whirl}, {62_f, whirl},
               {End, when(tallied, on(me, healBy(halfOfDamage)))}},
     .sections = 4},
    // Second skill: 破围而出
    {.aim = foes(Condition_MinHpPercent), .walk = {14_f},
     .beats = {{32_f, strike(give(Hunluan))}, {End, when(no(killedNow), gainMp(30))}},
     .then = {{Passive2, killedAtFirst}}, .ratio = 2},
    // Passive 1: 虎女嗜战
    {.beats = {{10_f, healBy([](Act& act) { return halfOfDamage(act) + flat(act); })}}},
    // Passive 2: 乘胜连斩
    {.beats = {{18_f, dealsMore(Physic, turns(2))}}, .then = {{SecondSkill}}, .ratio = 0.5},
}};

}  // namespace kx::kit
