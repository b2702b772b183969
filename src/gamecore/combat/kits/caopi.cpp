#include "gamecore/combat/kit.h"

namespace kx::kit {

// Caopi: plays Go on the enemy's cells. Each stone that he drops strikes the cross around it. His big skill lifts all
// stones of one colour and strikes its target once for each.

enum Stone : std::uint8_t { NoStone, Black, White };
constexpr Time kFalls = 8_f, kSettles = 10_f, kLingers = 0.44;

// ---- The stones in his hand ----

static void takeStones(Act& act, int count) {
    Gauge& hand = act.hero.energy;
    for (; count > 0; --count) {
        Stone stone = act.roll(500) ? Black : White;  // rolled also when his hand is full
        if (!hand.isFull()) hand.kinds[static_cast<std::size_t>(hand.count++)] = stone;
    }
}

// ---- The board ----

static kxCombatPlayer& board(Act& act) { return act.battle.foes(act.hero.forceType); }
static std::uint8_t& stoneAt(Act& act, int cell) { return board(act).stones[static_cast<std::size_t>(cell)]; }
static std::uint8_t underTarget(Act& act) { return stoneAt(act, act.targets.front()->cell); }

static std::vector<int> cellsWith(Act& act, std::uint8_t stone) {
    std::vector<int> cells;
    for (int cell = 1; cell <= 9; ++cell)
        if (stoneAt(act, cell) == stone) cells.push_back(cell);
    return cells;
}
static bool anyLaid(Act& act) { return cellsWith(act, NoStone).size() < 9; }
static bool whiteLeads(Act& act) { return cellsWith(act, Black).size() < cellsWith(act, White).size(); }

// The board changes at once; the stone is shown after the delay.
static void setStone(Act& act, int cell, std::uint8_t stone, Time delay) {
    constexpr int kBlackEffect = 10200001, kWhiteEffect = 10200002;
    std::uint8_t before = std::exchange(stoneAt(act, cell), stone);
    ForceType side = board(act).forceType;
    act.battle.stage.effect({.id = stone == Black || before == Black ? kBlackEffect : kWhiteEffect, .side = side,
                             .at = getCombatHeroPos(side, cell), .delay = delay,
                             .span = stone == NoStone ? EffectCue::Leaves : EffectCue::Stays});
}

// ---- His moves ----

static bool takeStoneAndBoardFull(Act& act) {
    takeStones(act, 1);
    return cellsWith(act, NoStone).empty();
}

static void land(Act& act, int cell, std::uint8_t stone) {
    if (kxHero* foe = board(act).livingAt(cell); foe && foe->is(Xuruo) && act.hero.skill(Passive2)) {
        act.battle.stage.skillName(*act.hero.skill(Passive2));
        takeStones(act, 1);
    }
    auto cross = [=](Act& act) { return tenHerosEx(board(act), cell); };
    on(cross, areaEffect)(act);
    for (kxHero* foe : cross(act)) strikeOne(act, *foe, {stone == Black ? give(Hunmi, 500) : gainMp(5)});
}

// If the board fills up on the way, the big skill takes over and he keeps all the stones that he held.
static void drop(Act& act) {
    Gauge& hand = act.hero.energy;
    for (int i = 0; i < hand.count; ++i) {
        std::vector<int> free = cellsWith(act, NoStone);
        if (free.empty()) {
            handOver(act, BigSkill);
            return;
        }
        int cell = free[static_cast<std::size_t>(act.battle.picks.below(static_cast<int>(free.size())))];
        std::uint8_t stone = hand.kinds[static_cast<std::size_t>(i)];
        Time delay = i * Time(0.25);
        setStone(act, cell, stone, delay);
        send(act, delay + kFalls, [=](Act& act) { land(act, cell, stone); });
    }
    hand = {.max = hand.max};
}

static void boardEffects(Act& act) {
    ForceType side = board(act).forceType;
    Point middle = getCombatHeroPos(side, 5);
    act.battle.stage.effect({.role = EffectCue::Rise, .skill = &act.skill, .at = middle + Point(0, 170)});
    areaEffect(act);
}

static void lift(Act& act) {
    std::uint8_t colour = underTarget(act);
    if (colour == NoStone) {
        handOver(act, NormalAttack);
        return;
    }
    Time delay = 0;
    for (int cell : cellsWith(act, colour)) {
        setStone(act, cell, NoStone, delay);
        send(act, delay + kFalls, all({aimAgain, strike()}));
        delay = delay + 14_f;
    }
}
static void liftStones(Act&, Timeline& line) {
    line.cue().at(0, boardEffects).at(82_f, all({sound("vo_male"), Work(Work::Blow, lift), lighten})).rest();
}

// A stone under the target starts the big skill. Otherwise he takes two stones and drops his hand.
static void readBoard(Act& act) {
    bool empty = underTarget(act) == NoStone;
    if (empty) takeStones(act, 2);
    if (empty && gaugeFull(act)) on(me, dealsMore(Magic, turns(2)))(act);
    if (!handOver(act, empty ? NormalAttack : BigSkill)) sound("rise_normal")(act);
}

static const Kept<int> rises{ForBattle};
static void healOrGrow(Act& act) {
    constexpr int kMostRises = 5;
    if (!whiteLeads(act)) act.hero.addHp({.source = &act.hero, .amount = act.amount(MagicAttack)});
    else if (rises(act)++ < kMostRises) act.hero.addMaxHp(&act.hero, 0.2);
}

static int otherWei(Act& act) { return act.hero.side.living(Wei) - 1; }
static bool hasOtherWei(Act& act) { return otherWei(act) > 0; }
static double byOtherWei(Act& act) { return 0.05 * otherWei(act); }
static void stoneForEach(Act& act) { takeStones(act, otherWei(act)); }

static const Kit caopi{"Caopi", 10200, {
    // Normal attack: 落子争先
    {.aim = foes(Default), .instead = {{BigSkill, takeStoneAndBoardFull}}, .clip = thenIdle,
     .beats = {{19_f, Work(Work::Blow, drop)}},
     .release = {.landings = AllLandings, .after = kSettles + kLingers}, .then = {{Passive1}}, .ratio = 0.5, .gauge = 5,
     .born = [](kxHero& hero) { hero.keepsGauge = true; }},
    // Big skill: 收官
    {.aim = foes(Condition_MinMagicDefend), .sound = "rise_normal", .steps = liftStones,
     .release = {.landings = AllLandings, .after = kLingers}, .then = {{Passive1}}, .ratio = 1.2},
    // Second skill: 长考
    {.aim = foes(Condition_MinMagicDefend), .clip = thenIdle, .beats = {{0.4, readBoard}}, .ratio = 0.5},
    // Passive 1: 典论
    {.when = anyLaid, .beats = {{23_f, healOrGrow, hitEffect}}, .ratio = 0.5},
    // Passive 2: 代汉称帝
    {.trigger = InitShow, .when = hasOtherWei,
     .beats = {{0.6, sound("rise_normal"), when(hasOtherWei, all({stoneForEach, dealsMore(Magic, forGood)}))}},
     .home = true, .ratio = byOtherWei, .addend = byOtherWei},
}};

}  // namespace kx::kit
