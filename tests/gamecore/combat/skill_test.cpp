/*
 * Small kits of skills are run in a real battle, and the work in their beats writes into one
 * shared trace, which is compared with the expected text. The usual path is to start a field with
 * the kit's template, call still, clear the trace, run execSkill and then advance the battle until
 * the skill is over. Tests that check for silence advance by a fixed time instead, so that work
 * arriving late would still show. The trace and the start time are globals, hence a test must
 * reset what it relies on before it calls a skill.
 */
#include "field.h"

#include "gamecore/combat/kit.h"

#include <gtest/gtest.h>

namespace kx {
namespace {

using namespace kit;

// What happened when, in frames since the skill was called.
std::string trace;
Time called = 0;
// Battle time is advanced in quanta, ten to a frame, and the trace gives frames.
void note(std::string_view what, const Battle& battle) { trace += str(what, (battle.now - called).quanta / 10, ' '); }
// The name is captured by value, since the work runs long after the call that made it.
Work mark(std::string what) {
    return [=](Act& act) { note(what, act.battle); };
}
// A condition that turns a follow-up down, so that the next one in the list gets its turn.
bool never(Act&) { return false; }

// Clips of slots 0 to 4 last 57, 75, 51, 27 and 27 frames.
const SkillSpec passive3{.beats = {{5_f, mark("three")}}}, passive4{.beats = {{5_f, mark("four")}}};
// A skill that plays to its end is free one frame after its length: 20 gives 21, and twice 20
// gives 41. Beats keep their listed order, so in Late the 6 after a 10 runs at 10. In Spliced the
// passive's 27 frames come first, so hit is at 27 + 10 = 37 and four at 27 + 57 + 5 = 89. A redo
// leaves both passives out. In Archer the hit lands at 10 + 18 + 12 = 40 and the follow-up starts
// right there, not at the end of the clip: four at 45, free at 40 + 27 + 2 = 69.
const struct {
    Kit kit;
    std::string expected;
    bool redo = false;
} kCases[] = {
    {{"Walker", 49100, {{.aim = foes(Default), .walk = {5_f}, .beats = {{10_f, mark("hit")}, {End, mark("end")}}}}},
     "hit10 end57 free60 "},
    {{"Late", 49110, {{.length = 20_f, .beats = {{10_f, mark("a")}, {6_f, mark("b")}, {12_f, mark("c")}}}}},
     "a10 b10 c12 free21 "},
    {{"Twice", 49120, {{.length = 20_f, .beats = {{10_f, mark("hit")}}, .again = [](Act&) { return 2; }}}},
     "hit10 hit30 free41 "},
    {{"Nobody", 49130, {{.aim = foes(Random_1_Died), .beats = {{10_f, mark("hit")}}}}}, "free0 "},
    {{"Spliced",
      49140,
      {{.before = {Passive1}, .beats = {{10_f, mark("hit")}}, .after = {Passive2}}, {}, {}, passive3, passive4}},
     "three5 hit37 four89 free112 "},
    {{"Repeated",
      49150,
      {{.before = {Passive1}, .beats = {{10_f, mark("hit")}}, .after = {Passive2}}, {}, {}, passive3, passive4}},
     "hit10 free58 ",
     true},
    {{"Chain",
      49160,
      {{.length = 20_f, .beats = {{10_f, mark("hit")}}, .then = {{Passive1, never}, {Passive2}}},
       {},
       {},
       passive3,
       passive4}},
     "hit10 four25 free49 "},
    {{"Taken",
      49170,
      {{.instead = {{SecondSkill}}, .beats = {{10_f, mark("hit")}}}, {}, {.beats = {{7_f, mark("two")}}}}},
     "two7 free52 "},
    {{"Gift",
      49210,
      {{.aim = foes(Default), .beats = {{10_f, launch(mark("hit"))}}, .then = {{Passive2}}},
       {},
       {},
       {},
       {.clip = noClip, .length = atOnce, .beats = {{0, mark("four")}}}}},
     "hit40 four40 free40 "},
    // A missile flies 18 frames, and its riders run 12 frames later.
    {{"Archer",
      49180,
      {{.aim = foes(Default), .beats = {{10_f, launch(mark("hit"))}}, .then = {{Passive2}}}, {}, {}, {}, passive4}},
     "hit40 four45 free69 "},
    {{"Volley",
      49190,
      {{.aim = foes(Default),
        .beats = {{10_f, launch(mark("a"))}, {20_f, launch(mark("b"))}},
        .release = {.landings = AllLandings}}}},
     "a40 b50 free58 "},
    {{"Waiting", 49200, {{.aim = foes(Default), .beats = {{10_f, launch(mark("hit"))}}, .release = {.listEnd = true}}}},
     "hit40 free58 "},
};

TEST(Skills, KeepTheirTimes) {
    for (auto& one : kCases) {
        Field field;
        field.start({{5, templateOf(one.kit)}}, {{5, PLAIN}});
        Battle& battle = field.still();
        kxBaseSkill& skill = *field.left(5).skill(0);
        trace.clear();
        called = battle.now;
        execSkill(skill, one.redo);
        while (skill.isActioning()) battle.advance(1);
        // Noted after the loop, so it carries the first moment at which the skill no longer acts.
        note("free", battle);
        EXPECT_EQ(trace, one.expected) << one.kit.name;
    }
}

Work dies() {
    // Takes the damage from the unit's present HP, so that the blow kills at any HP.
    return [](Act& act) { act.hero.addHp({.amount = -act.hero.lethalDamage()}); };
}

// Neither the rest of its blows, nor a repetition, a follow-up or a passive behind the attack.
TEST(Skills, WhoHasFallenDoesNothingMore) {
    // Three ways in which a skill could go on: a follow-up, a repetition and a passive after the
    // attack. Leaper also queues work for the very moment of the death, and even that has to be
    // dropped.
    static const Kit cases[] = {
        {"Follower",
         49230,
         {{.length = 20_f, .beats = {{5_f, dies()}, {10_f, mark("hit")}}, .then = {{Passive2}}}, {}, {}, {}, passive4}},
        {"Repeater", 49240, {{.length = 20_f, .beats = {{5_f, dies()}}, .again = [](Act&) { return 3; }}}},
        {"Leaper",
         49250,
         {{.steps = [](Act&, Timeline& line) { line.cue().at(5_f, dies()).now(mark("now")).at(10_f, mark("hit")); },
           .after = {Passive2}},
          {},
          {},
          {},
          passive4}},
    };
    for (const Kit& kit : cases) {
        Field field;
        // The second unit on the left keeps its side alive, so the battle is not decided by the
        // death in cell 5.
        field.start({{5, templateOf(kit)}, {6, PLAIN}}, {{5, PLAIN}});
        Battle& battle = field.still();
        trace.clear();
        execSkill(*field.left(5).skill(0));
        battle.advance(Time(3).quanta);
        EXPECT_EQ(trace, "") << kit.name;
        EXPECT_FALSE(field.left(5).skill(0)->isActioning()) << kit.name;
    }
}

// The first blow kills. The second goes for the unit behind, and the third is left out when nobody stands.
TEST(Skills, ARepetitionFindsAnotherTarget) {
    // Cells 5 and 8 lie in one line, so the default aim finds 8 once 5 has fallen. The strike
    // alone might not kill, therefore the beat fells its target outright.
    static const Kit kit{"Hunter",
                         49260,
                         {{.aim = foes(Default),
                           .walk = {5_f},
                           .beats = {{10_f, strike(), [](Act& act) { act.targets[0]->fallAtOnce(); }}},
                           .again = [](Act&) { return 3; }}}};
    Field field;
    field.start({{5, templateOf(kit)}}, {{5, PLAIN}, {8, PLAIN}});
    Battle& battle = field.still();
    kxBaseSkill& skill = *field.left(5).skill(0);
    execSkill(skill);
    while (skill.isActioning()) battle.advance(1);
    // Two of the three blows were made, and no wait had to be broken off by its time limit.
    EXPECT_EQ(skill.run->blows, 2);
    EXPECT_TRUE(battle.right.isAllDied());
    EXPECT_EQ(battle.timeouts, 0);
}

TEST(Skills, APushedUnitWalksToItsNewCellWhenItIsFree) {
    Field field;
    field.start({{5, PLAIN}}, {{2, PLAIN}});
    Battle& battle = field.still();
    kxHero& pushed = field.right(2);
    // The unit is in the middle of its own attack when the push comes, so the walk has to wait.
    execSkill(*pushed.skill(0));
    battle.advance(10);
    ASSERT_TRUE(pushed.execBitui(field.left(5)));
    // The cell changes at once, from 2 to the one behind it. The position on the field follows
    // later.
    EXPECT_EQ(pushed.cell, 5);
    battle.advance(Time(5).quanta);
    EXPECT_EQ(pushed.position(), pushed.getFixPosition());
}

// The unit's running skill ends at once, and all other units stand still until the big skill is over.
TEST(Skills, BigSkillsCutIn) {
    Field field;
    field.start({{5, 2002}, {6, templateOf(kCases[0].kit)}}, {{5, PLAIN}});
    Battle& battle = field.still();
    kxHero &hero = field.left(5), &other = field.left(6);
    execSkill(*hero.skill(0));
    execSkill(*other.skill(0));
    // The big skill takes all of the 100 points, as the last check shows.
    hero.curMp = 100;
    // Five frames, which is before the other unit's hit at frame 10. Its mark is still to come
    // when the big skill begins.
    battle.advance(50);
    trace.clear();
    ASSERT_TRUE(hero.checkAndExecBigSkill());
    EXPECT_FALSE(hero.skill(0)->isActioning());
    // Fifty frames would be plenty for that hit if the other unit were not held. The start time is
    // not set here, so the trace is checked just for being empty or not.
    battle.advance(500);
    EXPECT_EQ(trace, "");
    while (hero.isExecBigSkilling()) battle.advance(1);
    battle.advance(500);
    EXPECT_NE(trace, "");
    EXPECT_EQ(hero.curMp, 0);
}

// Its normal attack leads on to its second skill, whose roll for a timed tap always succeeds.
const Kit tapper{
    "Tapper",
    49220,
    {{.aim = foes(Default), .beats = {{10_f, strike()}}, .then = {{SecondSkill}}},
     {},
     {.aim = foes(Default), .beats = {{10_f, [](Act& act) { act.battle.dice = loaded({99, 50, 0}); }, strike()}}}}};

// Hits are counted for each skill, from its own last call: a follow-up does not start the count again.
TEST(TimedTaps, OnlyTheFirstHitOfASkillOffersOne) {
    // The dice of the normal attack end in 99 and offer no tap, so the first ring comes from the
    // follow-up, whose dice end in 0. In the second run the follow-up's hit is no longer its
    // first. The direct call then starts the second skill's count afresh.
    Field field;
    field.start({{5, templateOf(tapper)}}, {{5, PLAIN}, {6, PLAIN}});
    Battle& battle = field.still();
    auto offersTap = [&](SkillSlot slot) {
        battle.round.curRound += 3;  // a unit is spared for three rounds after a tap
        battle.dice = loaded({99, 50, 99});
        kxBaseSkill& skill = *field.left(5).skill(slot);
        execSkill(skill);
        bool offered = false;
        // Goes on while a ring is shown, even after the skill has ended, and looks before each
        // step, so a ring that is up at the start is seen too.
        for (; skill.isActioning() || battle.isRingShown(); battle.advance(1)) offered |= battle.isRingShown();
        return offered;
    };
    EXPECT_TRUE(offersTap(NormalAttack));
    EXPECT_FALSE(offersTap(NormalAttack));
    EXPECT_TRUE(offersTap(SecondSkill));
}

}  // namespace
}  // namespace kx
