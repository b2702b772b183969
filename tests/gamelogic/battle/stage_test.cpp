/*
 * Checks what a battle looks like, using the loaded art and tables. A Battle works out the rules
 * and reports to a BattleStage, which turns the reports into figures, effects, words and darkness
 * on a kxCombatScene; some tests leave out the battle and call the stage or the scene directly.
 * Nothing moves by itself: battle.advance() moves the rules and shown.update() the stage, and 10
 * steps of the first go with 1/30 s of the second. A stage has to be opened on its battle before
 * that battle is advanced.
 */
#include "gamelogic/battle/stage/battle_stage.h"

#include "../../gamecore/combat/field.h"
#include "gamebase/art/art.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/combat/skill_runner.h"
#include "gamecore/tables/design_file.h"
#include "platform/log.h"
#include "platform/stage.h"
#include "platform/sys/random.h"

#include <gtest/gtest.h>

#include <set>

namespace kx {
namespace {

// Gives each test a scene of its own and a clock that moves only when frame() is called, so that
// results don't depend on the speed of the machine.
class StageTest : public testing::Test {
protected:
    // Loaded once for all tests of the fixture, and before the first scene is made, since gtest
    // runs this ahead of the first constructor.
    static void SetUpTestSuite() {
        installArt();
        loadTables();
    }
    void SetUp() override {
        stage().setClock([this] { return m_time; });
        stage().replaceScene(scene);
    }
    // The clock's function holds a pointer to this fixture, so it must be taken back before the
    // fixture dies. The stage itself outlives the test.
    void TearDown() override {
        stage().replaceScene(nullptr);
        stage().endFrame();
        stage().setClock({});
    }
    // The clock goes first, so that the whole frame sees the new time. A test that needs no
    // drawing can leave this out and call update() or tick() instead.
    void frame(double dt = 1 / 30.0) {
        m_time += dt;
        stage().frame();
        stage().draw(m_list);
        stage().endFrame();
    }
    // Puts up a figure without head bars. The scene and the caller both hold it, so a test that
    // wants it gone has to call removeHero() and also reset its own Ref.
    Ref<Puppet> stand(ForceType side, Point at) {
        auto puppet = make<Puppet>(2002, side);
        scene->addHero(puppet);
        scene->placeHero(*puppet, at);
        return puppet;
    }

    Ref<kxCombatScene> scene = make<kxCombatScene>();

private:
    double m_time = 0;
    DrawList m_list;
};

// Compares the tables only; no battle is run. The times in avatar.skills already end 0.1 s before
// the clip does, so a beat may fall exactly on the limit. Kits whose unit is not in the hero table
// are passed over.
TEST_F(StageTest, NoBlowLandsAfterItsClipHasEnded) {
    const CombatTables& tables = combatTables();
    for (const Kit* kit : allKits()) {
        auto hero = tables.heroes.find(templateOf(*kit));
        if (hero == tables.heroes.end()) continue;
        const AvatarData& avatar = tables.avatars.at(hero->second.avatarId);
        for (std::size_t slot = 0; slot < kit->slots.size(); ++slot) {
            const SkillSpec& spec = kit->slots[slot];
            // The limits are kept by slot, for the clip that belongs to the slot. A skill without
            // a clip, or with one that it names itself, can't be measured by them.
            if (spec.clip.none || !spec.clip.name.empty()) continue;
            for (const Beat& beat : spec.beats)
                EXPECT_TRUE(beat.at == End || beat.at <= avatar.skills[slot])
                    << kit->name << "'s skill" << slot << " strikes at " << beat.at.seconds()
                    << " s, but its clip allows blows until " << avatar.skills[slot].seconds()
                    << " s, 0.1 s before its end; figures.csv can slow it down";
        }
    }
}

// The 90 frames make three seconds, time enough for the leap and the return to idle. The bars must
// rise more than 30 above their usual height and end within 3 of it.
TEST_F(StageTest, BarsRiseWithALeapingFigure) {
    auto puppet = make<Puppet>(2017, ForceType::Left);
    auto bars = make<HeadBars>(ForceType::Left);
    scene->addHero(puppet, bars);
    puppet->play("skill1", "idle");
    double highest = 0;
    for (int i = 0; i < 90; ++i) {
        frame();
        // Placing the figure again in each frame lets the bars follow its present height.
        scene->placeHero(*puppet, {});
        highest = std::max<double>(highest, bars->position().y);
    }
    EXPECT_GT(highest, puppet->headHeight() + 30);
    EXPECT_NEAR(bars->position().y, puppet->headHeight(), 3);
}

// Every unit that has a kit fights, in waves of nine. No art may be missing, the result must be the same as without a
// stage, and nothing may be left on the scene.
TEST_F(StageTest, ShowsWholeBattles) {
    BattleInfo info{.RandomSeed = 5, .MaxRound = 40};
    std::vector<Fighter> fighters;
    // The number of fighters so far gives the cell: the first nine get 1 to 9 and the tenth gets 1
    // again. Each slice of nine below is therefore a wave in which no two share a cell.
    for (const Kit* kit : allKits())
        if (templateOf(*kit) != 18)
            fighters.push_back(
                {.cell = 1 + static_cast<int>(fighters.size()) % 9, .templateId = templateOf(*kit), .hp = 3000});
    // Both sides bring the same waves. The last one may be short, so its end is cut to the size of
    // the list.
    for (auto* side : {&info.Self, &info.Enemy})
        for (std::size_t first = 0; first < fighters.size(); first += 9)
            side->push_back(team({fighters.begin() + first, fighters.begin() + std::min(first + 9, fighters.size())}));
    // Only the first team of a side gets a formation. Its skill follows from the id: 201 for
    // formation 2 and 301 for formation 3.
    for (auto& [side, god] : {std::pair{&info.Self, 2}, {&info.Enemy, 3}})
        side->front().Formation = BattleFormation{.FormationId = god, .Level = 1, .ActSkill = {god * 100 + 1, 5}};

    // The same battle is first fought before a stage that shows nothing. Its result is the measure
    // for the shown one, and its end time the limit.
    CombatStage silent;
    BattleSetup setup{.autoCombat = true, .countDown = 1e6, .legendEnergy = 100};
    const BattleMode& mode = battleMode(COMBAT_TYPE_ARENA);
    Battle blind(info, mode, combatTables(), silent, setup);
    std::string unseen = toJson(blind.runToEnd());

    std::set<std::string> warnings;
    // A set keeps a message that comes in every frame from being listed more than once. The
    // listener refers to this local set, so it is removed before the test ends.
    setLogListener([&](LogLevel level, std::string_view line) {
        if (level != LogLevel::Info) warnings.emplace(line);
    });
    BattleStage shown(scene);
    auto battle = std::make_unique<Battle>(info, mode, combatTables(), shown, setup);
    shown.open(*battle, 6);
    int waves = 0, darkFrames = 0;
    shown.onMoment = [&](Moment what, const kxHero*) { waves += what == Moment::NextWave; };
    // If the stage held up the rules, the shown battle would last longer than the unseen one. The
    // time limit then ends the loop, and the results below differ.
    while (battle->now <= blind.now && battle->getCurrStateId() != Battle::State::Finish) {
        battle->advance(10);
        shown.update(1 / 30.0);
        frame();
        darkFrames += scene->isDark();
    }
    setLogListener({});
    EXPECT_EQ(warnings, std::set<std::string>());
    EXPECT_EQ(toJson(battle->result()), unseen);
    EXPECT_GE(waves, battle->left.maxSection() - 1) << "one side has brought all it has";
    EXPECT_GT(darkFrames, 0);

    // The stage must finish its show without the battle: three more seconds run after the battle
    // is destroyed, and by then all words have to be gone.
    battle.reset();  // while it is still shown
    for (int i = 0; i < 90; ++i) shown.update(1 / 30.0), frame();
    EXPECT_EQ(scene->words().count(), 0u);
    shown.close();
    // A new scene tells how many children the field has from the start. Two more may remain after
    // close(); a higher number means that figures or effects were left behind.
    std::size_t bare = make<kxCombatScene>()->field().children().size();
    EXPECT_EQ(scene->field().children().size(), bare + 2) << "besides the scenery";
}

// Most units of such a battle fall before they have shown all they can.
TEST_F(StageTest, EverySkillHasItsArt) {
    std::set<std::string> warnings;
    for (const Kit* kit : allKits()) {
        if (templateOf(*kit) == 18) continue;
        // The kit's name goes in front of each message, so that a failure tells whose art is
        // missing.
        setLogListener([&](LogLevel level, std::string_view line) {
            if (level != LogLevel::Info) warnings.emplace(str(kit->name, ": ", line));
        });
        // The enemy has 1e7 hit points, so that the later slots still find somebody to strike.
        BattleInfo info{.MaxRound = 20,
                        .Self = {team({{5, templateOf(*kit)}, {6, 111}})},
                        .Enemy = {team({{.cell = 5, .templateId = 131, .hp = 1e7}})}};
        BattleStage shown(scene);
        Battle battle(info, battleMode(COMBAT_TYPE_FORCE), combatTables(), shown, {.playerLevel = 1});
        shown.open(battle, 6);
        while (!battle.round.curRound) battle.advance(1);
        // The skills are started by hand from here on, so the round is reset as soon as one has
        // begun.
        battle.round.reset();
        for (int slot = 0; slot < 5; ++slot) {
            // Not every unit fills all five slots; skill() gives null for an empty one. Each slot
            // gets twelve seconds on the stage, so that late effects are asked for as well.
            if (kxBaseSkill* skill = battle.left.heros.front()->skill(slot)) execSkill(*skill);
            for (int second = 0; second < 12; ++second) battle.advance(300), shown.update(1);
        }
    }
    setLogListener({});
    EXPECT_EQ(warnings, std::set<std::string>());
}

// However soon the rules let the others go on, each big skill is seen to its end, and then it is light again.
TEST_F(StageTest, TheDarkOutlastsTheLastBlowOfABigSkill) {
    // Notes when the last blow of a big skill lands. A blow may come without a skill, hence the
    // check for null, and the base class still has to show each of them.
    struct Watch : BattleStage {
        using BattleStage::BattleStage;
        // A negative time means that no such blow has landed yet.
        Time last = -1;
        void behit(const kxHero& hero, const kxBaseSkill* skill) override {
            BattleStage::behit(hero, skill);
            if (skill && skill->skillSeqIndex == BigSkill) last = hero.battle.now;
        }
    };
    int struck = 0;
    for (const Kit* kit : allKits()) {
        if (templateOf(*kit) == 18) continue;
        BattleInfo info{.MaxRound = 20,
                        .Self = {team({{5, templateOf(*kit)}})},
                        .Enemy = {team({{.cell = 2, .templateId = 131, .hp = 1e8}})}};
        Watch shown(scene);
        Battle battle(info, battleMode(COMBAT_TYPE_FORCE), combatTables(), shown, {.playerLevel = 1});
        shown.open(battle, 6);
        while (!battle.round.curRound) battle.advance(1);
        battle.round.reset();
        kxBaseSkill* skill = battle.left.heros.front()->skill(BigSkill);
        if (!skill) continue;
        execSkill(*skill);
        double seen = 0;
        // 450 frames are 15 seconds. The variable seen is set anew in each dark frame, so at the
        // end it holds the last dark moment.
        for (int frame = 0; frame < 450; ++frame) {
            battle.advance(10);
            shown.update(1 / 30.0);
            if (scene->isDark()) seen = battle.now.seconds();
        }
        EXPECT_FALSE(scene->isDark()) << kit->name;
        // A big skill that strikes nobody has no last blow to measure from; for it only the return
        // of the light is checked.
        if (shown.last < Time(0)) continue;
        ++struck;
        EXPECT_GT(seen - shown.last.seconds(), 0.5) << kit->name;
    }
    // Guards the loop itself: if nearly all units were skipped, the checks above would pass
    // without having tested much.
    EXPECT_GT(struck, 40);
}

// However long his weapon is, and however many stand in front of the unit that he has to strike.
TEST_F(StageTest, NobodyStandsBetweenAnAttackerAndHisTarget) {
    // At each blow, counts the units of the target's side whose x lies strictly between attacker
    // and target. With the attacker at 300 and the target at 700, a foe at 500 counts and one at
    // 700 does not. Height plays no part.
    struct Watch : BattleStage {
        using BattleStage::BattleStage;
        int blows = 0, inTheWay = 0;
        void behit(const kxHero& target, const kxBaseSkill* skill) override {
            BattleStage::behit(target, skill);
            ++blows;
            double from = puppet(skill->hero)->position().x, to = puppet(target)->position().x;
            for (const kxHero* foe : target.side.heros) {
                double at = puppet(*foe)->position().x;
                inTheWay += foe != &target && std::min(from, to) < at && at < std::max(from, to);
            }
        }
    };
    for (int attacker : {111, 2002})
        for (bool fromLeft : {true, false}) {
            // The target stands on cell 8, with others of its side on 2 and 5. Its many hit points
            // keep it standing.
            BattleInfo info{.MaxRound = 20,
                            .Self = {team({{5, attacker}})},
                            .Enemy = {team({{2, 131}, {5, 131}, {.cell = 8, .templateId = 131, .hp = 1e8}})}};
            // The swap lets the same attacker strike from the right, so both directions are
            // tested.
            if (!fromLeft) std::swap(info.Self, info.Enemy);
            Watch shown(scene);
            Battle battle(info, battleMode(COMBAT_TYPE_FORCE), combatTables(), shown);
            shown.open(battle, 6);
            while (!battle.round.curRound) battle.advance(1);
            battle.round.reset();
            kxHero* hero = (fromLeft ? battle.left : battle.right).at(5);
            // Left to himself he might choose another target. The taunter makes him go for the
            // unit on cell 8.
            hero->taunter = battle.foes(hero->forceType).at(8);
            execSkill(*hero->skill(NormalAttack));
            for (int frame = 0; frame < 90; ++frame) battle.advance(10), shown.update(1 / 30.0);
            // Without a single blow the count below would be zero as well and prove nothing.
            EXPECT_GT(shown.blows, 0) << attacker;
            EXPECT_EQ(shown.inTheWay, 0) << attacker;
        }
}

TEST_F(StageTest, AStoneLiesOnItsCellUntilItIsLifted) {
    BattleStage shown(scene);
    // The count of children is taken when the lambda is made, so the result is the number of
    // stones laid since, after the given number of frames.
    auto stonesAfter = [&, bare = scene->field().children().size()](int frames) {
        for (; frames > 0; --frames) shown.update(1 / 30.0);
        return scene->field().children().size() - bare;
    };
    // Two stones with the same id lie there for ten seconds, far longer than a passing effect
    // needs, and neither may vanish or replace the other.
    for (Point at : {Point(900, 300), Point(1000, 300)})
        shown.effect({.id = 10200001, .at = at, .span = EffectCue::Stays});
    EXPECT_EQ(stonesAfter(300), 2u);
    // Id and place together pick the stone; the one at 1000 has to stay. The delay of 1 s takes 30
    // frames, so after 40 the stone is still leaving and after 50 it is gone.
    shown.effect({.id = 10200001, .at = {900, 300}, .delay = 1, .span = EffectCue::Leaves});
    EXPECT_EQ(stonesAfter(40), 2u);  // it is on its way out
    EXPECT_EQ(stonesAfter(10), 1u);
}

TEST_F(StageTest, MissilesPointAlongTheirPath) {
    // The last two members are what is expected halfway: the turn of the missile, and how far it
    // is above the straight line from start to end.
    struct Case {
        ForceType from;
        Point start, end;
        bool thrown;
        double degrees, height;
    };
    for (const Case& c : {Case{ForceType::Left, {300, 300}, {900, 300}, false, 0, 0},
                          {ForceType::Right, {900, 300}, {300, 300}, false, 0, 0},
                          {ForceType::Left, {300, 300}, {700, 700}, false, -45, 0},  // turned clockwise
                          {ForceType::Right, {900, 300}, {500, 700}, false, 45, 0},
                          {ForceType::Left, {300, 300}, {900, 300}, true, 0, 367.5}}) {  // a second in the air
        EffectShow* arrow = scene->missile(6002, c.from, c.start, c.end, 1, c.thrown);
        ASSERT_TRUE(arrow);
        // The flight takes 1 s, so 15 ticks of 1/30 s bring the missile to the middle of its path.
        // There a thrown one is at the top of its arc and flies level, hence 0 degrees.
        for (int i = 0; i < 15; ++i) scene->tick(1 / 30.0);
        EXPECT_NEAR(arrow->rotation(), c.degrees, 0.01);
        EXPECT_EQ(arrow->mirrored(), c.from == ForceType::Left);
        EXPECT_NEAR(arrow->position().x, (c.start.x + c.end.x) / 2, 0.1);
        EXPECT_NEAR(arrow->position().y, (c.start.y + c.end.y) / 2 + c.height, 0.1);
        // While the battle is held, even a whole second must not use up the flight time; otherwise
        // the missile would have arrived and left the scene.
        scene->tick(1, true);  // the battle is held
        EXPECT_TRUE(arrow->parent());
        for (int i = 0; i < 16; ++i) scene->tick(1 / 30.0);
        EXPECT_FALSE(arrow->parent());
    }
}

TEST_F(StageTest, OneWordOverEachFighterAndAllNumbers) {
    auto one = stand(ForceType::Left, {400, 300}), other = stand(ForceType::Right, {900, 300});
    FloatText& words = scene->words();
    // Three words are asked for and two counted, as a fighter has room for one. This holds even
    // though the first is to appear only after 0.5 s.
    words.show(ECombatBubble::CtrlHunmi, *one, 150, 0, 0.5);
    words.show(ECombatBubble::MpUp, *one, 150);
    words.show(ECombatBubble::MpUp, *other, 150);
    EXPECT_EQ(words.count(), 2u);
    // The numbers start at 0, 0.2 and 0.4 s. Those still waiting are counted at once, which gives
    // 2 + 3 = 5.
    for (int hit = 0; hit < 3; ++hit) words.show(ECombatBubble::EnemyDecHp, *other, 150, -1234, hit * 0.2);
    EXPECT_EQ(words.count(), 5u);
    scene->tick(0.9);
    EXPECT_EQ(words.count(), 4u);  // the first number has gone
    scene->removeHero(*other);
    other.reset();
    // It is now 1.3 s. The first number was gone after 0.9 s, so the third, begun at 0.4 s, is
    // gone too, and only the word over the remaining fighter is left.
    scene->tick(0.4);
    EXPECT_EQ(words.count(), 1u);  // his word went with him
    scene->tick(0.3);
    EXPECT_EQ(words.count(), 0u);
    words.show(kDiedText, *one, 75);
    words.show(ECombatBubble::MpDown, *one, 150);
    EXPECT_EQ(words.count(), 2u) << "no word hides a death";
    scene->removeHero(*one);
    // The test gives up its own Ref as well, so the words have to manage without the figure they
    // were shown over. A tick of no length is enough to drop them.
    one.reset();
    scene->tick(0);
    EXPECT_EQ(words.count(), 0u) << "no word waits for the next one who stands there";
}

// Crowds two close neighbours with words and numbers and checks every frame until the last is
// gone, since texts that start apart may still drift into each other.
TEST_F(StageTest, NumbersCoverNeitherEachOtherNorTheirFightersWords) {
    auto one = stand(ForceType::Right, {920, 330}), neighbour = stand(ForceType::Right, {960, 290});
    FloatText& words = scene->words();
    constexpr Rect kName{560, 564, 400, 56};  // of a big skill
    // The area must be named before the words are shown, as their places are to be chosen around
    // it.
    words.keepClearOf({kName});
    words.show(ECombatBubble::CtrlHunmi, *one, 150);
    words.showName("铁壁", *one, 150);
    for (int hit = 0; hit < 4; ++hit) {
        words.show(hit == 1 ? ECombatBubble::EnemyViolentDecHp : ECombatBubble::EnemyDecHp, *one, 150, -12345);
        words.show(ECombatBubble::EnemyDecHp, *neighbour, 250, -678, hit * 0.15);
    }
    words.show(kDiedText, *neighbour, 40);
    words.showAt(kEnergyText, {960, 345}, 10);
    std::size_t most = 0;
    for (; words.count() > 0; scene->tick(1 / 30.0)) {
        std::vector<Rect> places = words.places();
        most = std::max(most, places.size());
        // An overlap of less than one unit of area is let through, so that edges which merely
        // touch don't fail.
        for (Rect place : places) ASSERT_LT(place.cut(kName).width * place.cut(kName).height, 1);
        for (std::size_t i = 0; i < places.size(); ++i)
            for (std::size_t k = 0; k < i; ++k) {
                Rect shared = places[i].cut(places[k]);
                ASSERT_LT(shared.width * shared.height, 1) << i << " and " << k;
            }
    }
    // Shows that the loop had a real crowd to check: nine texts at once make 36 pairs.
    EXPECT_EQ(most, 9u);
}

TEST_F(StageTest, FurtherNumbersScatterButCriticalOnesDoNot) {
    auto one = stand(ForceType::Left, {400, 300});
    // Always drawing the highest number makes the scatter predictable: the second number lands 25
    // to the right of the fighter's 400, while the first and the critical one stay at 400.
    setRandomSource([](int, int high) { return high; });
    for (auto kind : {ECombatBubble::SelfDecHp, ECombatBubble::SelfDecHp, ECombatBubble::SelfViolentDecHp})
        scene->words().show(kind, *one, 150, -100);
    setRandomSource({});
    scene->tick(0.4);
    std::vector<long> middles;
    // Texts differ in width, so their middles are compared and not their left edges.
    for (Rect place : scene->words().places()) middles.push_back(std::lround(place.x + place.width / 2));
    EXPECT_EQ(middles, (std::vector<long>{400, 425, 400}));
}

// Both sides field the same unit, so only the side can make the difference. The effect is shown
// once without a target and once on a foe, and must face the same way in both cases.
TEST_F(StageTest, ASkillsEffectFacesAsItsOwnerDoes) {
    BattleInfo info{.MaxRound = 20, .Self = {team({{5, 2014}})}, .Enemy = {team({{5, 2014}})}};
    BattleStage shown(scene);
    Battle battle(info, battleMode(COMBAT_TYPE_FORCE), combatTables(), shown, {});
    for (auto [own, foes] : {std::pair{&battle.left, &battle.right}, {&battle.right, &battle.left}}) {
        for (const kxHero* on : std::initializer_list<kxHero*>{nullptr, foes->at(5)}) {
            shown.open(battle, 6);
            shown.effect({.role = EffectCue::Attack, .skill = own->at(5)->skill(1), .on = on, .side = foes->forceType});
            // The effect just shown is the last child of the field. The cast gives null if
            // something else is there, and the assertion stops the test before it is used.
            auto* dragon = dynamic_cast<EffectShow*>(scene->field().children().back().get());
            ASSERT_TRUE(dragon);
            EXPECT_EQ(dragon->mirrored(), own == &battle.left);
        }
    }
    shown.close();
}

TEST_F(StageTest, LiftedUnitsAreDrawnAboveTheDarkness) {
    auto caster = stand(ForceType::Left, {564, 330}), target = stand(ForceType::Right, {964, 250});
    auto watcher = stand(ForceType::Right, {1009, 171});
    EXPECT_LT(caster->order(), target->order());  // who stands lower stands in front
    EXPECT_LT(target->order(), watcher->order());
    scene->darken();
    scene->liftHero(*caster);
    scene->liftHero(*target);
    // The second lift is deliberate: one lighten() must still bring the target back below the
    // watcher.
    scene->liftHero(*target);
    // The caster stands highest on the field and would be drawn behind both others; only the lift
    // puts him in front of the watcher.
    EXPECT_GT(caster->order(), watcher->order());
    scene->placeHero(*caster, {800, 100}, true);  // he runs on
    EXPECT_GT(caster->order(), target->order());
    scene->lighten();
    scene->placeHero(*caster, {564, 330});
    EXPECT_LT(caster->order(), target->order());
    EXPECT_LT(target->order(), watcher->order());
}

// A stone laid in the dark has to be seen above it at first, but must not keep that place, or it
// would cover the units once it is light.
TEST_F(StageTest, StonesLaidInTheDarkLieBelowAllOnceItIsLight) {
    auto watcher = stand(ForceType::Right, {900, 300});
    scene->darken();
    EffectShow* stone = scene->blast(10200001, ForceType::Right, {900, 300});
    EXPECT_GT(stone->order(), watcher->order());
    scene->lighten();
    EXPECT_LT(stone->order(), watcher->order());
}

TEST_F(StageTest, ItStaysDarkUntilTheLastOfHeroAndGodIsDone) {
    BattleInfo info{.Self = {team({{5, 2002}})}, .Enemy = {team({{5, 131}})}};
    // The formation gives the left side the legend that is called below.
    info.Self.front().Formation = BattleFormation{.FormationId = 2};
    BattleStage shown(scene);
    Battle battle(info, battleMode(COMBAT_TYPE_FORCE), combatTables(), shown);
    shown.open(battle, 6);
    // Hero and god both ask for the dark, and either may be done first. In both orders it must
    // still be dark after the first has ended, and light a second after the other has.
    for (bool heroFirst : {true, false}) {
        shown.dark(battle.left.at(5), nullptr);
        shown.legend(battle.left.legend, true);
        for (bool hero : {heroFirst, !heroFirst}) {
            EXPECT_TRUE(scene->isDark());
            if (hero) shown.dark(nullptr, nullptr);
            else shown.legend(battle.left.legend, false);
            shown.update(1);
        }
        EXPECT_FALSE(scene->isDark());
    }
}

TEST_F(StageTest, ShakesUnlessSwitchedOff) {
    for (bool on : {true, false}) {
        kxCameraShake::setEnable(on);
        scene->shake();
        double far = 0;
        // The 25 ticks last about 0.83 s. By then a shake must be over and the field back exactly
        // at its place, or each shake would leave it a little further off.
        for (int i = 0; i < 25; ++i) {
            scene->tick(1 / 30.0);
            far = std::max<double>(far, std::abs(scene->field().position().x));
        }
        EXPECT_EQ(far > 3, on);
        EXPECT_EQ(scene->field().position(), Point());
    }
}

}  // namespace
}  // namespace kx
