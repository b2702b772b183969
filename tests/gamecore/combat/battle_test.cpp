/*
 * Plays whole battles and checks rules that hold for all of them: they can be replayed, do not
 * depend on the frame rate, end when skipped and never time out. Others compare the kits of heroes
 * with the design tables and the texts of their skills. A battle is built from a BattleInfo, a
 * mode, tables and a CombatStage that hears what happens; it then moves by advance or runToEnd.
 * Chance comes from seeds, so a failure can be repeated with the numbers in its message.
 */
#include "field.h"

#include "gamecore/combat/hero_check.h"
#include "gamecore/tables/design_file.h"
#include "gamecore/tables/hero_skills.h"

#include <gtest/gtest.h>

#include <cmath>
#include <map>
#include <regex>
#include <set>

namespace kx {
namespace {

// Gives the enemy two teams and the own side one, so the battles also pass from one wave to the
// next.
BattleInfo twoWaves() {
    BattleInfo info{.RandomSeed = 20, .MaxRound = 15};
    info.Self = {team({{1, 2001}, {2, 2002}, {5, 3001}, {6, 3008}, {7, 161}})};
    info.Enemy = {team({{1, 111}, {2, 121}, {6, 131}}), team({{2, 141}, {5, 2002}, {9, 151}})};
    for (auto* side : {&info.Self, &info.Enemy})
        side->front().Formation = BattleFormation{.FormationId = 1, .ActSkill = {101, 5}};
    return info;
}

// What two runs must have in common to count as the same battle, and the inputs needed to play it
// again.
struct Outcome {
    std::string result;
    int nextDraw = 0;  // differs if the number of draws does
    std::vector<Input> inputs;
};
Outcome outcomeOf(Battle& battle) {
    EXPECT_EQ(battle.timeouts, 0);
    // Members in braces are evaluated from left to right, so the battle has ended before the dice
    // are drawn.
    return {toJson(battle.runToEnd()), battle.dice.draw() * 100 + battle.dice.draw(), battle.inputs()};
}

// Plays a battle with taps of every kind, and with holds in between.
Outcome play(double speed, int frame) {
    Field field;
    Battle battle(twoWaves(), battleMode(COMBAT_TYPE_FORCE), field.tables, field.silent, {.speed = speed});
    for (int frames = 0; battle.getCurrStateId() != Battle::State::Finish; ++frames) {
        battle.advance(frame);
        if (battle.isRingShown()) battle.input({Input::Tap});
        // Goes round the cells 1 to 9, one step each 50 frames: frame 0 gives 1, frame 400 gives
        // 9, and frame 450 gives 1 again.
        if (frames % 50 == 0) battle.input({Input::BigSkill, double(1 + frames / 50 % 9)});
        if (frames % 97 == 0)
            battle.input({Input::Focus, 6}), battle.input({Input::Ball, 6}), battle.input({Input::God});
        // Time that passes while the battle is held must leave no mark, since the replay has no
        // holds.
        if (frames % 200 == 0) {
            battle.hold();
            battle.advance(frame);
            battle.goOn();
        }
    }
    return outcomeOf(battle);
}

TEST(Battles, ReplayFromTheirInputs) {
    for (auto [speed, frame] : {std::pair{COMBAT_SPEED_10, 13}, {COMBAT_SPEED_20, 20}, {COMBAT_SPEED_FAST, 45}}) {
        Outcome first = play(speed, frame);
        // With hardly any inputs the comparison below would prove little.
        ASSERT_GT(first.inputs.size(), 10u);
        Field field;
        Battle again(twoWaves(), battleMode(COMBAT_TYPE_FORCE), field.tables, field.silent, {.speed = speed});
        // All inputs are handed over before the battle moves, so each must carry the moment at
        // which it acts.
        for (const Input& input : first.inputs) again.input(input);
        Outcome second = outcomeOf(again);
        EXPECT_EQ(second.result, first.result);
        EXPECT_EQ(second.nextDraw, first.nextDraw);
    }
}

// Left to itself a battle comes out the same at every speed and frame rate.
TEST(Battles, DoNotDependOnSpeedOrFrames) {
    std::string expected;
    for (auto [speed, frame] : {std::pair{1.0, 1}, {COMBAT_SPEED_10, 13}, {COMBAT_SPEED_20, 20}, {2.0, 71}}) {
        Field field;
        Battle battle(twoWaves(), battleMode(COMBAT_TYPE_ARENA), field.tables, field.silent,
                      {.speed = speed, .countDown = 1e6});
        while (battle.getCurrStateId() != Battle::State::Finish) battle.advance(frame);
        Outcome outcome = outcomeOf(battle);
        // The first pair of speed and frame sets what the others are measured against.
        if (expected.empty()) expected = outcome.result + std::to_string(outcome.nextDraw);
        EXPECT_EQ(outcome.result + std::to_string(outcome.nextDraw), expected) << speed;
    }
}

// Reports blows by the dead and on the fallen. What they have thrown still lands, and some strike when they die.
struct Referee : CombatStage {
    const Battle* battle = nullptr;
    std::map<const kxHero*, Time> died;
    std::set<const kxBaseSkill*> thrown;
    std::string faults;
    void hp(const kxHero& hero, const HpChange&) override {
        // emplace keeps the first moment of death when a dead unit is hit again. A unit that is
        // raised is taken off the list, so a later death counts afresh.
        if (hero.isDie()) died.emplace(&hero, battle->now);
        else died.erase(&hero);
    }
    // A skill that has thrown once stays excused for the rest of the battle, as its missiles may
    // land after the death of the thrower.
    void missile(const Flight& flight) override { thrown.insert(&flight.skill); }
    void damaged(const kxHero& target, const kxBaseSkill& skill) override {
        const kxHero& striker = skill.hero;
        // All four must hold for a fault. The strict comparison of times allows a blow at the very
        // moment of death, as when two units kill each other.
        bool dead = striker.isDie() && !thrown.contains(&skill) &&
                    !striker.isExecPassive(EPassiveTriggerType::DeathAttack) && died.contains(&striker) &&
                    died.at(&striker) < battle->now;
        if (dead) faults += str(skill.skillId, " strikes after death; ");
        if (target.hasFallen()) faults += str(skill.skillId, " strikes the fallen; ");
    }
};

TEST(Battles, TheDeadDoNotStrikeAndTheFallenAreNotStruck) {
    CombatTables tables = plainTables();
    const auto& kits = allKits();
    for (int i = 0; i < 150; ++i) {
        Dice dice(static_cast<std::uint64_t>(i));
        // Draws from the same dice at each call, so the two sides get different teams. Repeats of
        // a kit are possible.
        auto side = [&] {
            std::vector<Fighter> fighters;
            for (int cell : {1, 2, 3, 5, 7, 9})
                fighters.push_back(
                    {.cell = cell,
                     .templateId = templateOf(*kits[static_cast<std::size_t>(dice.below(int(kits.size())))]),
                     .hp = 4000.0 + 100 * dice.draw()});
            return team(fighters);
        };
        Referee referee;
        Battle battle(
            {.RandomSeed = static_cast<std::uint32_t>(i), .MaxRound = 20, .Self = {side()}, .Enemy = {side()}},
            battleMode(COMBAT_TYPE_FORCE), tables, referee);
        // The battle takes the referee in its constructor, so the way back can be set only now. It
        // must be set before the battle runs, because hp and damaged read the time through it.
        referee.battle = &battle;
        // below(9) gives 0 to 8, so the taps go to the cells 1 to 9, whether or not the unit there
        // is alive.
        for (int tap = 0; tap < 200; ++tap) battle.input({Input::BigSkill, 1.0 + dice.below(9), dice.below(60000)});
        battle.runToEnd();
        EXPECT_EQ(referee.faults, "") << i;
        EXPECT_EQ(battle.timeouts, 0) << i;
    }
}

TEST(Battles, EveryHeroIsComplete) {
    loadTables();
    // A line passes only if it has the mark of the test kits, so any real hero in the list fails
    // by name.
    for (const std::string& line : incompleteHeroes())
        EXPECT_NE(line.find(" (49"), line.npos) << line;  // the kits of tests have no rows
    for (const Kit* kit : allKits()) {
        auto hero = combatTables().heroes.find(templateOf(*kit));
        // Kits without a row in the tables have no ids to compare.
        if (hero == combatTables().heroes.end()) continue;
        // The ids of a kit run on from its first one without a gap, so slot 2 must have
        // firstSkillId + 2.
        for (std::size_t slot = 0; slot < kit->slots.size(); ++slot)
            EXPECT_EQ(hero->second.skillIds[slot], kit->firstSkillId + static_cast<int>(slot)) << kit->name;
    }
}

// The percentage that a text says a skill deals, heals or absorbs is the ratio of its row, or of a further form. It is
// read where nothing raises it: in the first round, with no other skill, an empty gauge, and nobody of a kingdom or
// type that counts.
TEST(Battles, TextsGiveTheRatiosOfKits) {
    constexpr int kTenStrikes = 240;  // its text adds them up
    // The percent sign is doubled because the texts are templates. In 造成[120%% the second group is
    // 120.
    const std::regex amount(R"((造成|恢复|吸收)\[(\d+)%%)");
    loadTables();
    Field field;
    for (auto& [id, hero] : field.tables.heroes) hero.country = ECountryType::Wu, hero.type = EHeroType::INT;
    int compared = 0;
    for (const Kit* kit : allKits())
        for (int slot = 0; slot < std::ssize(kit->slots); ++slot) {
            int id = kit->firstSkillId + slot;
            const HeroSkill* text = kxHeroSkillTable.getRecord(id);
            std::smatch percent;
            // Only the first percentage of a text is read; skills whose text names none are passed
            // over.
            if (!text || id == kTenStrikes || !std::regex_search(text->descLevel, percent, amount)) continue;
            BattleInfo info{.RandomSeed = 1,
                            .MaxRound = 20,
                            .Self = {team({{5, templateOf(*kit)}})},
                            .Enemy = {team({{5, PLAIN}})}};
            // Leaves the hero the one skill under test, so no other can add to its ratio.
            info.Self.front().HeroList.front().SkillList = {{id, 5}};
            field.start(info);
            field.still();
            kxHero& hero = field.left(5);
            hero.energy.count = 0;
            kxBaseSkill& skill = *hero.skill(slot);
            auto run = std::make_shared<kx::Run>(kx::Run{skill, {}, false, false});
            std::vector<int> ratios;
            // Form 0 is the row itself and the others follow it, so two further forms give three
            // ratios.
            for (int form = 0; form <= std::ssize(skill.spec.also); ++form) {
                Act act(skill, skill.form(form), run);
                act.target = &field.right(5), act.targets = {act.target};
                // Rounding is needed because 100 * 1.15 comes out just below 115 and a plain cast
                // would make it 114.
                ratios.push_back(static_cast<int>(std::lround(100 * act.ratio())));
            }
            // One matching form is enough, as the text does not say which of them it means.
            EXPECT_TRUE(std::ranges::count(ratios, std::stoi(percent[2])))
                << id << " " << text->name << ": " << text->descLevel << " but " << ratios.front() << "%";
            ++compared;
        }
    // Fails if the pattern or the tables change so much that hardly any text is compared.
    EXPECT_GT(compared, 200);
}

// Whatever state the enemy is in: Yuji floats out of reach, Zuoci lives on as a soul, Qinyin takes off damage, and a
// dead ally is about to be raised.
TEST(Battles, ASkipEndsTheFightAtOnce) {
    for (EStatus state : {EStatus::Yikong, EStatus::ZuociSoul, EStatus::Qinyin}) {
        Field field;
        Battle& battle = field.start({{5, PLAIN}}, {{5, PLAIN}, {6, PLAIN}});
        kxHero& enemy = field.right(5);
        battle.buffs.give(enemy, enemy, state, 500);
        field.right(6).curHp = 0;
        battle.input({Input::Skip});
        // A single step of 1 has to be enough, without waiting for an action to finish.
        battle.advance(1);
        EXPECT_EQ(battle.getCurrStateId(), Battle::State::Finish);
        EXPECT_EQ(battle.grade(), EBattleResult::Win3);
        // Healing after the end must not raise the unit, or a won battle would have a living
        // enemy.
        enemy.addHp({.source = &field.right(6), .amount = 5000});
        EXPECT_TRUE(enemy.isDie());
    }
}

// No action of any unit times out, whatever its opponents.
TEST(Battles, EveryKitMeetsEveryOther) {
    std::vector<std::vector<Fighter>> teams;
    for (const Kit* kit : allKits()) {
        // Fills teams of nine in the order of the kits; the last may be smaller. The cell is the
        // size before adding plus one, so it runs from 1 to 9.
        if (teams.empty() || teams.back().size() == 9) teams.emplace_back();
        teams.back().push_back(
            {.cell = static_cast<int>(teams.back().size()) + 1, .templateId = templateOf(*kit), .hp = 60000});
    }
    CombatTables tables = plainTables();
    CombatStage silent;
    // Takes the pairs in both orders and each team against itself, with three seeds: four teams
    // would make 48 battles.
    for (auto& left : teams)
        for (auto& right : teams)
            for (std::uint32_t seed : {1, 2, 3}) {
                Battle battle({.RandomSeed = seed, .MaxRound = 20, .Self = {team(left)}, .Enemy = {team(right)}},
                              battleMode(COMBAT_TYPE_FORCE), tables, silent, {.autoCombat = true});
                battle.runToEnd();
                EXPECT_EQ(battle.timeouts, 0)
                    << left.front().templateId << " against " << right.front().templateId << ", seed " << seed;
            }
}

}  // namespace
}  // namespace kx
