#include "gamecore/combat/kit.h"

namespace kx::kit {

// Liubei: taunts with his missiles, heals all allies, and shares HP with one. Criticals of Shu heroes fill his gauge,
// which raises his damage and is spent on a heal.

// Above half HP he shares with the most wounded ally, otherwise with the one that has most HP.
static Units partner(Act& act) {
    Units others = otherAllies(act);
    if (others.empty()) return {&act.hero};
    if (act.hero.getHpPercent() > 50) return {*std::ranges::min_element(others, {}, &kxHero::getHpPercent)};
    return {*std::ranges::max_element(others, {}, &kxHero::curHp)};
}
static void raiseCriticalDamage(Act& act) {
    act.target->violentExtra += 0.25;
    act.target->violentPoints += flat(act);
    say(ECombatBubble::ViolentUp)(act);
}
static bool criticalOfShu(Act& act) { return act.blow.critical && act.target->is(Shu); }

static const Kit liubei{"Liubei", 20010, {
    // Normal attack: 双剑并举
    {.aim = foes(Default), .before = {Passive2}, .onRedo = true,
     .beats = {{33_f, launch(give(Tiaoxin))}, {43_f, launch(give(Tiaoxin))}},
     .release = {.landings = 2}, .then = {{Passive1}},
     .ratio = [](Act& act) { return 1 + 0.1 * act.hero.energy.count; }, .timeout = 12, .gauge = 5},
    // Big skill: 携民渡江
    {.aim = allies(Random_5), .before = {Passive2}, .clip = thenIdle,
     .beats = {{43_f, areaEffect, heal(MaxHp), makeSure}},
     .ratio = 0.1, .timeout = 12},
    // Second skill: 同甘共苦
    {.choose = partner, .before = {Passive2},
     .beats = {{23_f, onOthers(all({evenOut, targetEffect})), on(me, heal(MaxHp))}}, .after = {Passive1}, .ratio = 0.2},
    // Passive 1: 桃园之誓
    {.limit = {.battle = 10},
     .beats = {{20_f, on(allies(Random_5), only(of(Shu), raiseCriticalDamage)), sound("rise_normal")}}},
    // Passive 2: 仁德载世
    {.when = gaugeFull, .beats = {{14_f, clearGauge, heal(MaxHp), cureEffect, sound("rise_normal")}},
     .after = {Passive1}, .ratio = 0.1, .hears = when(criticalOfShu, charge)},
}};

}  // namespace kx::kit
