/*
 * Each test builds a battle in a fresh Field, puts it into a chosen state by moving HP, dice-free
 * positions or round numbers, and then compares what comes out: the cells picked by selectTarget,
 * the acting order of a round, or the result at the end. Most tests walk through a table of cases
 * and pass the case's values on in the failure message. Units are looked up by side and cell
 * through field.left and field.right, so a cell number serves both as a place on the grid and as
 * the name of a unit. The tests of results set HP first and then call runToEnd, which yields the
 * grade and the rows of numbers.
 */
#include "field.h"

#include "gamecore/combat/target.h"

#include <gtest/gtest.h>

namespace kx {
namespace {

using enum ETargetType;
using enum ESubTargetType;

// Gives every fighter the same template and no other value, so that place alone tells the units of
// a case apart.
std::vector<Fighter> standing(std::initializer_list<int> cells) {
    std::vector<Fighter> fighters;
    for (int cell : cells) fighters.push_back({cell, PLAIN});
    return fighters;
}
// Keeps the order in which the units were selected. The expected lists are therefore compared in
// order too: {5, 4, 6} would not match {4, 5, 6}.
std::vector<int> cells(const Units& units) {
    std::vector<int> found;
    for (const kxHero* hero : units) found.push_back(hero->cell);
    return found;
}
using Cells = std::vector<int>;
// The space at the end lets names be joined without a separator, as in "L1 R2 ".
std::string name(const kxHero& hero) { return str(hero.forceType == ForceType::Left ? 'L' : 'R', hero.cell, ' '); }

TEST(Targets, FollowTheLinesOfTheField) {
    // The cells form three lines of three running away from the attacker: 1 4 7, 2 5 8 and 3 6 9.
    // From 5 the line is 2 5 8, so 2 is hit first, and with that line empty the search goes to 1.
    // Row takes the target's whole line, Last its far end. Column takes the cells beside the
    // target, which itself comes first: from 8, with 4, 5, 6 and 7 standing, that is 5, then 4 and
    // 6. Ten is a cross: around 2 it covers 1, 3 and 5, around the corner 3 just 2 and 6.
    struct {
        int from;
        std::initializer_list<int> enemies;
        ETargetType type;
        ESubTargetType area;
        Cells expected;
    } cases[] = {
        {5, {2, 8, 9}, Default, All, {2}},
        {5, {1, 7}, Default, All, {1}},
        {4, {1, 4, 5, 7}, Default, Row, {1, 4, 7}},
        {8, {4, 5, 6, 7}, Default, Column, {5, 4, 6}},
        {5, {2, 5, 6}, Default, Last, {5}},
        {1, {1, 4, 7}, Default, Last, {7}},
        {2, {1, 2, 3, 4, 5, 6, 7, 8, 9}, Default, Ten, {2, 1, 3, 5}},
        {3, {1, 2, 3, 4, 5, 6, 7, 8, 9}, Default, Ten, {3, 2, 6}},
        {5, {2, 4, 6, 8}, Random_5, All, {2, 4, 6, 8}},
        {5, {6}, Random_2, All, {6}},
        {5, {2, 4}, Self, All, {5}},
        {5, {2, 4, 6}, Condition_MaxFV, All, {2}},  // a tie
        {5, {2, 4}, Random_1_Died, All, {}},
    };
    for (auto& one : cases) {
        Field field;
        // The attacker stands alone on his side, which is why Self can give nobody but him.
        field.start(standing({one.from}), standing(one.enemies));
        TestAct deed(field.left(one.from), {.aim = {ESideType::Enemy, one.type, one.area}});
        EXPECT_EQ(cells(selectTarget(*deed.act, deed.spec.aim)), one.expected)
            << one.from << " " << static_cast<int>(one.type);
    }
}

// The target of a timed tap comes first, then the player's focus, then a taunter.
TEST(Targets, TauntAndFocus) {
    // A focus or tapped of 0 means that there is none. The attacker stands in cell 1. A taunter in
    // 7 moves a single blow to 7, but a Row still lists his line from the front: 1, 4, 7. A
    // taunter in 6 draws the Row over to 3 6 9, where he stands alone. Random_5 takes in everybody
    // despite taunter and focus, yet a tap narrows it to the one tapped.
    struct {
        const char* what;
        Aim aim;
        int taunter, focus, tapped;
        Cells expected;
    } cases[] = {
        {"taunted", {ESideType::Enemy, Default}, 7, 0, 0, {7}},
        {"his whole line", {ESideType::Enemy, Default, Row}, 7, 0, 0, {1, 4, 7}},
        {"a line without him", {ESideType::Enemy, Default, Row}, 6, 0, 0, {6}},
        {"everyone", {ESideType::Enemy, Random_5}, 7, 6, 0, {1, 4, 6, 7}},
        {"helping", {ESideType::Self, Default}, 7, 6, 0, {1}},
        {"focus", {ESideType::Enemy, Default}, 7, 6, 0, {6}},
        {"tapped", {ESideType::Enemy, Random_5}, 7, 6, 4, {4}},
    };
    for (auto& one : cases) {
        Field field;
        Battle& battle = field.start(standing({1}), standing({1, 4, 6, 7}));
        kxHero& hero = field.left(1);
        hero.taunter = &field.right(one.taunter);
        if (one.focus) battle.focus = &field.right(one.focus);
        // The tapped unit is set together with the current round as the round of the last tap, so
        // that the choice belongs to this round.
        if (one.tapped) hero.qteTarget = &field.right(one.tapped), hero.lastQteLeftRound = battle.round.curRound;
        TestAct deed(hero, {.aim = one.aim});
        EXPECT_EQ(cells(selectTarget(*deed.act, one.aim)), one.expected) << one.what;
    }
}

TEST(Rounds, PairsByPlaceFasterFirst) {
    // Units are paired by their rank within the side, not by cell number: L5 is the second on the
    // left and meets R3, the second on the right. Whoever is left without a partner comes at the
    // end. In the second case R7 with speed 6 goes before L1 with 5, while L2 and R8 are level at
    // 5 and the left goes first.
    struct {
        std::vector<Fighter> left, right;
        std::string order;
    } cases[] = {
        {standing({1, 5, 9}), standing({2, 3}), "L1 R2 L5 R3 L9 "},
        {{{.cell = 1, .templateId = PLAIN, .speed = 5}, {.cell = 2, .templateId = PLAIN, .speed = 5}},
         {{.cell = 7, .templateId = PLAIN, .speed = 6},
          {.cell = 8, .templateId = PLAIN, .speed = 5},
          {.cell = 9, .templateId = PLAIN}},
         "R7 L1 L2 R8 R9 "},
    };
    for (auto& one : cases) {
        Field field;
        // The round number stays 0 until the first round begins, so the battle is advanced to that
        // point before the order is read.
        Battle& battle = field.start(one.left, one.right);
        while (!battle.round.curRound) battle.advance(1);
        std::string order;
        for (const kxHero* hero : battle.round.order()) order += name(*hero);
        EXPECT_EQ(order, one.order);
    }
}

// A dead unit keeps its place and loses its turn; once revived it acts there again.
TEST(Rounds, TheOrderLastsAsLongAsTheWave) {
    Field field;
    Battle& battle = field.start(standing({1, 2, 3}), standing({1}));
    // Runs the battle until accumRound changes and writes down a unit whenever it becomes the
    // attacker. A unit that stays the attacker over several steps is written once, because the
    // attacker before and after the step are compared.
    auto acted = [&] {
        std::string who;
        for (int round = battle.round.accumRound; battle.round.accumRound == round;) {
            const kxHero* before = battle.round.attackerHero;
            battle.advance(10);
            if (const kxHero* now = battle.round.attackerHero; now && now != before) who += name(*now);
        }
        return who;
    };
    acted();  // the start banner
    EXPECT_EQ(acted(), "L1 R1 L2 L3 ");
    // The amount is far beyond any HP in this battle, so the unit falls whatever blows it has
    // taken so far. The same size upwards brings it back below.
    field.left(2).addHp({.amount = -1e9});
    EXPECT_EQ(acted(), "L1 R1 L3 ");
    field.left(2).addHp({.amount = 1e9});
    EXPECT_EQ(acted(), "L1 R1 L2 L3 ");
}

// The stage chooses between the weak and the healthy idle clip by the HP that the unit has when it is told.
TEST(Revival, EndsInTheIdleClipOfTheNewHp) {
    // Keeps the HP of the latest clip call, whichever unit it was for. The start value of -1 would
    // show that no clip was called.
    struct : CombatStage {
        int hpPercent = -1;
        void clip(const kxHero& hero, std::string_view, std::string_view, std::span<const ClipBlow>) override {
            hpPercent = hero.getHpPercent();
        }
    } stage;
    // Declared after the stage and so destroyed before it: the battle calls the stage while it
    // runs, and must not outlive it.
    Field field;
    // The battle is put together by hand because it has to be given this test's own stage.
    field.battle =
        std::make_unique<Battle>(BattleInfo{.Self = {team(standing({1, 2}))}, .Enemy = {team(standing({1}))}},
                                 battleMode(COMBAT_TYPE_FORCE), field.tables, stage);
    Battle& battle = field.still();
    field.left(2).addHp({.amount = -1e9});
    battle.advance(Time(3).quanta);
    // A plain unit has 20000 HP, so 10000 brings it back at 50 percent, the number expected at the
    // end. A clip chosen before the HP was raised would have reported another value.
    field.left(2).addHp({.amount = 10000});
    battle.advance(Time(3).quanta);
    EXPECT_EQ(stage.hpPercent, 50);
}

TEST(Results, Grades) {
    using enum EBattleResult;
    // An ordinary win is graded by losses: none gives Win3, one Win2, two Win1. One enemy left
    // standing makes it Fail, even at a tenth of its HP. The trials have their own measure:
    // RoundLive is won with two dead and three enemies up, and NarrowMeet needs the greater share
    // of HP, so 0.6 against 0.4 wins and 0.5 against 0.5 does not. A trial of unknown kind fails
    // although no enemy is left.
    struct {
        const char* what;
        ETrialType trial;
        int dead, enemiesLeft;
        double left, right;
        EBattleResult grade;
    } cases[] = {
        {"nobody lost", {}, 0, 0, 1, 1, Win3},
        {"one lost", {}, 1, 0, 1, 1, Win2},
        {"two lost", {}, 2, 0, 1, 1, Win1},
        {"all lost", {}, 3, 1, 1, 1, Fail},
        {"an enemy left", {}, 0, 1, 1, 0.1, Fail},
        {"survived", ETrialType::RoundLive, 2, 3, 1, 1, Win1},
        {"ahead", ETrialType::NarrowMeet, 0, 3, 0.6, 0.4, Win1},
        {"level", ETrialType::NarrowMeet, 0, 3, 0.5, 0.5, Fail},
        {"an unknown trial", ETrialType{6}, 0, 0, 1, 1, Fail},
    };
    for (auto& one : cases) {
        Field field;
        // The tiny countdown leaves next to no time for blows, so that the HP set below decides
        // the grade.
        Battle& battle = field.start(standing({1, 2, 3}), standing({1, 2, 3}), COMBAT_TYPE_TRIAL,
                                     {.trial = one.trial, .countDown = 0.01});
        for (int i = 0; i < 3; ++i) {
            kxHero &own = *battle.left.heros[i], &enemy = *battle.right.heros[i];
            // The first units of a side are the ones that fall: with two dead, indexes 0 and 1
            // drop to zero and index 2 keeps its share. On the enemy side the count is of those
            // that stay.
            own.curHp *= i < one.dead ? 0 : one.left;
            enemy.curHp *= i < one.enemiesLeft ? one.right : 0;
        }
        if (one.trial == ETrialType::NarrowMeet) battle.round.curRound = 21;
        EXPECT_EQ(battle.runToEnd().Result, one.grade) << one.what;
    }
}

// Both sides live on through the only round of each wave. A wave that is left is lost, or keeps its trial from being
// won.
TEST(Results, NoTrialIsWonWithWavesUnfought) {
    using enum EBattleResult;
    struct {
        const char* what;
        ETrialType trial;
        double enemyHp;  // of the first wave, after its first round has begun
        int wave;        // in which it ends
        EBattleResult grade;
    } cases[] = {
        {"behind, the enemy loses one wave after the other", ETrialType::NarrowMeet, 0.5, 2, Win1},
        {"beaten in its last round, it sends the next wave", ETrialType::NarrowMeet, 0, 2, Win1},
        {"ahead, it has won", ETrialType::NarrowMeet, 2, 1, Fail},
        {"beaten in the last round of all", ETrialType::RoundKill, 0, 1, Fail},
    };
    for (auto& one : cases) {
        Field field;
        // With one round to a wave and a million HP on both sides, the blows of that round hardly
        // move the shares that the test sets.
        BattleInfo info{.RandomSeed = 1, .MaxRound = 1, .Self = {team({{.cell = 1, .templateId = PLAIN, .hp = 1e6}})}};
        info.Enemy = {team({{.cell = 1, .templateId = PLAIN, .hp = 1e6}}), team({{1, PLAIN}})};
        Battle& battle = field.start(info, COMBAT_TYPE_TRIAL, {.trial = one.trial});
        while (!battle.round.curRound) battle.advance(1);
        // A share above 1 cannot be given to the enemy, so 2 stands for the enemy being ahead and
        // the player loses half of his HP instead. Otherwise the enemy is brought down to the
        // share: 0.5 costs it 500000, and 0 costs the full million.
        if (one.enemyHp > 1) field.left(1).addHp({.source = &field.right(1), .amount = -5e5});
        else field.right(1).addHp({.source = &field.left(1), .amount = 1e6 * (one.enemyHp - 1)});
        EXPECT_EQ(battle.runToEnd().Result, one.grade) << one.what;
        EXPECT_EQ(battle.right.curSection, one.wave) << one.what;
    }
}

TEST(Results, RowsOfTheLastWaveWithoutHelpers) {
    Field field;
    BattleInfo info{.UUID = "b", .BattleType = 3, .RandomSeed = 9, .MaxRound = 20};
    // The helper in cell 3 and the unit in cell 10 get no row in the result, which leaves two rows
    // for four units.
    info.Self = {team(
        {{1, PLAIN}, {2, PLAIN}, {.cell = 3, .templateId = PLAIN, .state = EBattleHeroState::Helper}, {10, PLAIN}})};
    info.Enemy = {team({{1, PLAIN}}), team({{4, PLAIN}})};
    Battle& battle = field.start(info);
    // Exactly the HP of a plain unit, so the first wave falls and the damage is credited to the
    // unit in cell 1.
    field.right(1).addHp({.source = &field.left(1), .amount = -20000});
    while (battle.right.curSection == 1) battle.advance(10);
    field.left(2).cureStat = 30000;
    field.right(4).lastAttacker = &field.left(2);
    // Leaves 1 HP of 20000, which the helper's blow of 5 then takes. That blow is counted in full,
    // not cut to the HP that was left: the enemy's row shows 19999 + 5 = 20004.
    field.right(4).addHp({.source = &field.left(2), .amount = -19999});
    field.right(4).addHp({.source = &field.left(3), .amount = -5});
    const BattleResult& result = battle.runToEnd();
    EXPECT_EQ(result.UUID, "b");
    EXPECT_EQ(result.RandomSeed, 9u);
    ASSERT_EQ(result.Self.size(), 2u);
    ASSERT_EQ(result.Enemy.size(), 1u);
    // A row begins with the unit's id, here ten times its template plus its cell.
    double id = PLAIN * 10;
    EXPECT_EQ(result.Self[0], (std::array<double, 9>{id + 1, 20000, 0, 0, 0, 0, 0, 100, 90}));
    EXPECT_EQ(result.Self[1], (std::array<double, 9>{id + 2, 19999, 30000, 0, 1, 1, 0, 100, 90}));
    EXPECT_EQ(result.Enemy[0], (std::array<double, 9>{id + 4, 0, 0, 20004, 1, 0, 1, 0, 0}));
    // The total covers both waves and the helper's blow, though neither the first wave nor the
    // helper has a row: 20000 + 19999 + 5.
    EXPECT_EQ(battle.left.getBigBossHitHpStat(), 40004);
}

}  // namespace
}  // namespace kx
