#include "gamecore/combat/kit.h"

namespace kx::kit {

// Sunjian: charges into the middle and strikes all enemies. Half of the damage that he takes is stored, and heals him
// before his next attack. His death strengthens one Wu ally.

static Work sweep(int column) { return inColumn(column, strike(give(Tiaoxin))); }
static const Work drain = oncePerTarget(addMp(-30));

static const Slot healFromStore{Passive1, 1};
static void setUpStore(Act& act) {
    act.hero.store = {.fill = DamageStore::HurtAndAbsorbed, .share = 0.5, .max = 0.5 * act.hero[MaxHp]};
}
static bool storeWorthAHeal(Act& act) { return act.hero.store.value >= 5; }
static double emptyStore(Act& act) { return std::exchange(act.hero.store.value, 0); }

static Units heir(Act& act) {
    Units others = selectTarget(act, act.spec.aim);
    randomTargetList(act.battle, others);
    auto found = std::ranges::find_if(others, [&](kxHero* ally) { return ally != &act.hero && ally->is(Wu); });
    return found == others.end() ? Units{} : Units{*found};
}
static void addHalfOfMaxHp(Act& act) { act.targets.front()->addMaxHp(&act.hero, 0.5); }

static const Kit sunjian{"Sunjian", 30020, {
    // Normal attack: 猛虎下山
    {.aim = foes(Random_5), .before = {healFromStore}, .onRedo = true, .walk = {20_f},
     .beats = {{42_f, sweep(1)}, {47_f, sweep(2)}, {52_f, sweep(3)}}, .ratio = 0.35},
    // Big skill: 破虏
    {.aim = foes(Random_5), .before = {healFromStore}, .walk = {20_f},
     .beats = {{42_f, sound("vo_male"), strike(drain)}, {52_f, strike(drain)}, {78_f, strike(drain)}}, .ratio = 0.7,
     .sections = 3},
    // Second skill: 阳人斩将
    {.aim = foes(Condition_MaxPhyAttack), .before = {healFromStore}, .walk = {20_f},
     .beats = {{40_f, strike(with({.ratio = 0.5, .addend = 0.0}, dealsLess(Physic, turns(2))))}}, .ratio = 2},
    // Passive 1: 传国地运
    {.trigger = InitShow, .clip = noClip, .length = atOnce, .beats = {{0, setUpStore}}, .ratio = 0.4,
     .guards = {{.order = 190, .chance = 500}},
     .also = {{.when = storeWorthAHeal, .beats = {{22_f, healBy(emptyStore)}}}}},
    // Passive 2: 江东根基
    {.aim = allies(Random_5), .choose = heir, .trigger = DeathAttack, .limit = {.battle = 1}, .clip = noClip,
     .sound = "rise_normal", .length = 47_f,
     .beats = {{0, riseOnTargets},
               {31_f, with({.ratio = 0.5, .addend = 0.0}, dealsMore(AnyDamage, forGood)), addHalfOfMaxHp, heal(MaxHp),
                targetEffect}},
     .ratio = 0.3},
}};

}  // namespace kx::kit
