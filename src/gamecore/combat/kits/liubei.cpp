#include "gamecore/combat/kit.h"

namespace kx::kit {

// Liubei: taunts with his arrows, shares his strength with all, and lives on the criticals of Shu.
static Units partner(Act& act) {
    const kxHero& hero = act.hero;
    Units others = hero.side.living();
    std::erase(others, &act.hero);
    if (others.empty()) return {&act.hero};
    if (hero.getHpPercent() > 50) return {*std::ranges::min_element(others, {}, &kxHero::getHpPercent)};
    return {*std::ranges::max_element(others, {}, &kxHero::curHp)};
}
static void sharpen(Act& act) {
    act.target->violentExtra += 0.25;
    act.target->violentPoints += act.skill.getDamageAbsBase();
    say(ECombatBubble::ViolentUp)(act);
}

static const Kit liubei{"Liubei", 20010, {
    // Normal attack: 双剑并举
    {.aim = foes(Default), .before = {Passive2}, .onRedo = true,
     .beats = {{33_f, launch(give(Tiaoxin))}, {43_f, launch(give(Tiaoxin))}},
     .release = {.landings = 2}, .then = {{Passive1}},
     .ratio = [](Act& act) { return 1 + 0.1 * act.hero.energy.count; }, .timeout = 12, .gauge = 5},
    // Big skill: 携民渡江
    {.aim = allies(Random_5), .before = {Passive2}, .clip = thenIdle,
     .beats = {{43_f, areaEffect(ESideType::Self), heal(MaxHp), makeSure}},
     .ratio = 0.1, .timeout = 12},
    // Second skill: 同甘共苦
    {.choose = partner, .before = {Passive2},
     .beats = {{23_f, onOthers(all({evenOut, targetEffect})), on(me, heal(MaxHp))}}, .after = {Passive1}, .ratio = 0.2},
    // Passive 1: 桃园之誓
    {.limit = {.battle = 10},
     .beats = {{20_f, on(allies(Random_5), only(of(Shu), sharpen)), sound("rise_normal")}}},
    // Passive 2: 仁德载世
    {.when = gaugeFull, .beats = {{14_f, clearGauge, heal(MaxHp), sound("rise_normal")}}, .after = {Passive1},
     .ratio = 0.1, .hears = [](Act& act) { if (act.blow.critical && act.target->is(Shu)) charge(act); }},
}};

}  // namespace kx::kit
