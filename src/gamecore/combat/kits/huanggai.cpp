#include "gamecore/combat/kit.h"

namespace kx::kit {

// Huanggai: lays bombs on the enemy's cells and sets them off in chains. His attacks and the damage that he takes fill
// a store of powder; when it is full, his second skill replaces his normal attack.

static void beginPowder(kxHero& hero) {
    hero.store = {.fill = DamageStore::Hurt, .share = hero.skill(Passive2) ? 1.0 : 0.0, .max = 0.3 * hero[MaxHp]};
}
static void addPowder(Act& act) {
    DamageStore& powder = act.hero.store;
    powder.value = std::min(powder.value + act.amount(PhysicAttack), powder.max);
}
static bool powderFull(Act& act) { return act.hero.store.value >= act.hero.store.max - 1; }
static void spendPowder(Act& act) { act.hero.store.value = 0; }

// Bombs belong to the cells, so they stay when the unit there dies or the wave changes.
static bool hasBomb(const kxCombatPlayer& side, int cell) { return side.bombs[static_cast<std::size_t>(cell)]; }
static void setBomb(kxCombatPlayer& side, int cell, bool laid) {
    constexpr int kBombEffect = 30120001;
    constexpr double kBeforeTheFeet = 56;  // so that the unit on the cell does not hide it
    side.bombs[static_cast<std::size_t>(cell)] = laid;
    Point at = towardsEnemy(side.forceType, getCombatHeroPos(side.forceType, cell), kBeforeTheFeet);
    side.battle.stage.effect(
        {.id = kBombEffect, .side = side.forceType, .at = at, .span = laid ? EffectCue::Stays : EffectCue::Leaves});
}

// A bomb hits the living units on its cell and in the cross around it; `after` follows each of these hits.
static void explode(Act& act, kxCombatPlayer& side, int cell, const Riders& after) {
    setBomb(side, cell, false);
    with({.ratio = 0.0, .addend = 0.15 * act.hero[MaxHp]}, [&](Act&) {
        for (kxHero* victim : tenHerosEx(side, cell)) strikeOne(act, *victim, after);
    })(act);
}
static void setOffUnderTarget(Act& act) {
    kxHero& target = *act.target;
    if (hasBomb(target.side, target.cell)) explode(act, target.side, target.cell, {always(setOffUnderTarget)});
}
static void layOrSetOff(Act& act) {
    kxHero& target = *act.target;
    if (hasBomb(target.side, target.cell)) setOffUnderTarget(act);
    else setBomb(target.side, target.cell, true);
}
static void setOffAll(Act& act) {
    kxCombatPlayer& side = act.targets.front()->side;
    for (int cell = 1; cell <= 9; ++cell) {
        if (!hasBomb(side, cell)) continue;
        if (kxHero* above = side.at(cell)) act.battle.buffs.give(act.hero, *above, Dianran);
        explode(act, side, cell, {});
    }
}

static const Kit huanggai{"Huanggai", 30120, {
    // Normal attack: 铁鞭训卒
    {.aim = foes(Random_1), .instead = {{SecondSkill, powderFull}}, .before = {Passive1},
     .beats = {{0, targetEffect}, {16_f, strike(give(Tiaoxin))}, {End, addPowder}}, .ratio = 0.5, .born = beginPowder},
    // Big skill: 火船冲阵
    {.aim = foes(Random_5), .clip = thenIdle,
     .beats = {{37_f, from({30, 0}, launchAt(foeCell(5, 0),
                                             all({areaEffect, strike(), setOffAll})))}},
     .release = {.after = 20_f}, .light = Light::OnLanding, .ratio = 3, .scale = sharedOut, .path = Bezier},
    // Second skill: 苦肉投火
    {.aim = foes(Random_1),
     .beats = {{0, when(followsUp, spendPowder)}, {30_f, launch(give(Hunmi), always(layOrSetOff))}},
     .after = {Passive1}, .release = {.listEnd = true}, .ratio = 2, .path = Bezier},
    // Passive 1: 诈降
    {.when = hpAtMost(50), .beats = {{24_f, heal(MaxHp), give(RoundShield)}}, .ratio = 0.05},
    // Passive 2: 三世老臣
    {.trigger = Beattacked, .when = roll(200), .beats = {{18_f, heal(MaxHp)}}, .ratio = 0.1},
}};

}  // namespace kx::kit
