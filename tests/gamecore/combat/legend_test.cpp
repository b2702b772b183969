/*
 * Checks the gods that stand behind a side: their big skill, their passive changes at the start,
 * their drain as a round begins, and the energy they gather. One helper gives both sides the same
 * god, and the tests then read the heroes' numbers and the god's energy.
 */
#include "field.h"

#include <gtest/gtest.h>

namespace kx {
namespace {

// Both sides have 10000 of fight value; the god's skill is worth 30.
BattleInfo withGod(int god, std::vector<int> passives = {}) {
    // The active skill's id follows from the god's, 301 for god 3, at level 5.
    BattleInfo info{.RandomSeed = 1,
                    .MaxRound = 20,
                    .Self = {team({{5, PLAIN}, {6, PLAIN}})},
                    .Enemy = {team({{5, PLAIN}, {6, PLAIN}})}};
    for (auto* side : {&info.Self, &info.Enemy})
        side->front().Formation =
            BattleFormation{.FormationId = god, .ActSkill = {god * 100 + 1, 5}, .PasSkill = passives};
    return info;
}

TEST(Gods, HelpOrStrikeAWholeSide) {
    struct {
        int god;
        std::function<double(Field&)> number;
        double least, most;
    } cases[] = {
        {1, [](Field& f) { return f.left(6).curHp; }, 11000, 11000},
        {1, [](Field& f) { return f.left(6).curMp; }, 100, 100},
        {2, [](Field& f) { return 20000 - f.right(6).curHp; }, 950, 1055},
        {3, [](Field& f) { return f.left(6).curHp; }, 16000, 16000},
        {3, [](Field& f) { return f.left(6).pool(EPool::Common).left; }, 1030, 1030},
        {4, [](Field& f) { return 20000 - f.right(6).curHp; }, 975, 1085},
    };
    for (auto& one : cases) {
        Field field;
        field.start(withGod(one.god));
        Battle& battle = field.still();
        // Lowered before the cast, so that a heal has room to show.
        field.left(6).curHp = 10000;
        // Without energy the cast must be refused, or the later check for 0 would prove nothing.
        EXPECT_FALSE(battle.getLegend().execBigSkill());
        battle.getLegend().addEnergy(200);
        battle.input({Input::God});
        // The order is given as input and carried out as time advances, so the effect is read
        // after this.
        battle.advance(2000);
        EXPECT_EQ(battle.getLegend().getEnergy(), 0);
        EXPECT_GE(one.number(field), one.least) << one.god;
        EXPECT_LE(one.number(field), one.most) << one.god;
    }
}

TEST(Gods, ChangeBothSidesAsTheyEnter) {
    using enum EAttrType;
    struct {
        int god, passive;
        bool own;
        EAttrType type;
        double value;
    } cases[] = {
        {1, 102, false, MagicDefend, 360}, {1, 105, true, MagicAttack, 1100},  {2, 206, false, HP, 18000},
        {3, 306, true, HP, 22000},         {4, 405, false, PhysicDefend, 360}, {4, 405, true, PhysicDefend, 400},
    };
    for (auto& one : cases) {
        Field field;
        field.start(withGod(one.god, {one.passive}));
        // Read straight after the start. Passive 405 stands twice to show both sides: the enemy
        // drops to 360, the own side keeps 400.
        EXPECT_EQ((one.own ? field.left(5) : field.right(5))[one.type], one.value) << one.passive;
    }
    Field field;  // Wei hits Qun harder, and is hit less hard by it
    field.start(withGod(1, {108, 109}));
    EXPECT_TRUE(field.left(5).counters[static_cast<std::size_t>(ECountryType::Qun)]);
    EXPECT_TRUE(field.left(5).guardedAgainst[static_cast<std::size_t>(ECountryType::Qun)]);
    EXPECT_TRUE(field.right(5).counters.none());  // the computer has no god
}

TEST(Gods, DrainEveryEnemyButABigBoss) {
    constexpr int kDrain = 107;
    // The same boss loses a tenth in one mode and nothing in the other, so the mode decides and
    // not the boss state alone.
    for (int mode : {COMBAT_TYPE_FORCE, COMBAT_TYPE_FRIENDBOSS}) {
        BattleInfo info = withGod(1, {kDrain});
        info.Enemy = {team({{.cell = 5, .templateId = PLAIN, .state = EBattleHeroState::Boss}})};
        Field field;
        field.start(info, mode);
        // Called by hand, since the drain comes at the start of a hero's round.
        field.right(5).roundBegin();
        EXPECT_EQ(field.right(5).getHpPercent(), mode == COMBAT_TYPE_FRIENDBOSS ? 100 : 90);
    }
}

// Each action that another one follows in its round gives 5.
TEST(Gods, GainEnergyFromActions) {
    Field field;
    Battle& battle = field.start(withGod(1));
    while (battle.round.accumRound < 3) battle.advance(10);
    // Four such gains by the start of the third round.
    EXPECT_EQ(battle.getLegend().getEnergy(), 20);
    // In this mode 50 is there at once, before time has passed.
    EXPECT_EQ(Field().start(withGod(1), COMBAT_TYPE_ARENA).getLegend().getEnergy(), 50);
}

}  // namespace
}  // namespace kx
