#include "gamecore/combat/kit.h"

namespace kx::kit {

// Handang: strips shields along a line, and sets fire to enemies that have none. Burning enemies take more from him and
// cannot be healed. Below half MP he clears the debuffs of himself and an ally and raises their damage.

static const Work blockHealing = when(both(has(Passive1), targetIs(Dianran)), give(Jinliao));
static void stripOrBurn(Act& act) {
    if (act.battle.buffs.heroHasShield(*act.target)) stripShields(act);
    else give(Dianran)(act);
}

// One arrow flies through the whole line, and is at each unit when that is struck.
static constexpr Time kShot = 31_f, kFirst = 39_f, kNext = 5_f;
static const Work shootThrough{Work::Blow, [](Act& act) {
    constexpr int kArrow = 6002;
    constexpr Point kBow{45, 85};
    const kxHero& last = *std::ranges::max(act.targets, {}, &kxHero::cell);
    Point from = towardsEnemy(act.hero.forceType, act.hero.position(), kBow.x) + Point(0, kBow.y);
    Time flight = kFirst - kShot + (columnOf(last.cell) - 1) * kNext;
    act.battle.stage.missile({act.skill, &last, from, last.position() + last.avatar.chest, flight, 0, kArrow});
}};
static Beat pierce(int column) {
    Work work = inColumn(column, strike(blockHealing, stripOrBurn));
    work.seen = Work::NoBlow;  // the bow is loosed once
    return {kFirst + (column - 1) * kNext, work};
}

static Units rearmostOfLine(Act& act) {
    Units line = selectTarget(act, act.spec.aim);
    return line.empty() ? line : Units{std::ranges::max(line, {}, &kxHero::cell)};
}
// With no enemy left he keeps his last target.
static Units anyOfLine(Act& act) {
    Units line = selectTarget(act, act.spec.aim);
    if (line.empty()) return act.targets;
    return {line[static_cast<std::size_t>(act.battle.picks.below(static_cast<int>(line.size())))]};
}
static void aimAnew(Act& act) { act.targets = anyOfLine(act); }
static const Work randomBolt = all({aimAnew, launch(stripShields, blockHealing)});

static const Kit handang{"Handang", 30190, {
    // Normal attack: 石城老将
    {.aim = foes(Default, Row), .before = {Passive2}, .clip = thenIdle, .walk = {18_f},
     .beats = {{18_f, sound("rise_normal")}, {kShot, shootThrough}, pierce(1), pierce(2), pierce(3)}, .ratio = 0.5,
     .breaksImmunity = 1000},
    // Big skill: 强弩贯阵
    {.aim = foes(Default, Row), .choose = rearmostOfLine, .beats = {{39_f, launch(stripShields, blockHealing)}},
     .light = Light::OnLanding, .breaksImmunity = 1000},
    // Second skill: 三弦齐发
    {.aim = foes(Default, Row), .choose = anyOfLine, .before = {Passive2}, .clip = thenIdle,
     .beats = {{27_f, randomBolt}, {37_f, randomBolt}, {47_f, randomBolt}}, .release = {.landings = 3}, .ratio = 0.5,
     .breaksImmunity = 1000},
    // Passive 1: 火中取胜
    {.ratio = 0.5, .boost = Boost{.when = targetIs(Dianran), .adds = true}},
    // Passive 2: 百战余威
    {.aim = allies(Condition_MaxFV), .choose = aimAndMe, .when = [](Act& act) { return act.hero.getMpPercent() < 50; },
     .sound = "rise_normal", .beats = {{12_f, cleanse, dealsMore(AnyDamage, turns(2))}}, .ratio = 0.2},
}};

}  // namespace kx::kit
