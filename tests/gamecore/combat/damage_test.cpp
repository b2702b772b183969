#include "field.h"

#include "gamecore/combat/kit.h"

#include <gtest/gtest.h>

namespace kx {
namespace {

const Kit plain{"Plain", PLAIN * 10, {{.aim = kit::foes(ETargetType::Default), .beats = {{10_f, kit::strike()}}}}};

using enum EAttrType;
constexpr EAttackType kKind = EAttackType::Physic;

// 1000 against 400 is a blow of 600 before anything else; draws: no critical, a spread of exactly 1.
struct Case {
    const char* what;
    std::function<void(kxHero& attacker, kxHero& target)> prepare;
    SkillSpec row;
    double damage;
};
SkillSpec row(double ratio = 1, double addend = 0, int sections = 1) {
    return {.ratio = ratio, .addend = addend, .sections = sections};
}
bool always(Act&) { return true; }

TEST(Damage, FollowsItsSteps) {
    const Case cases[] = {
        {"plain", [](auto&, auto&) {}, row(), 600},
        {"defence just below 0.6 of the attack", [](auto&, auto& t) { t.addAttr(PhysicDefend, 199); }, row(), 401},
        {"defence of 0.6 of the attack", [](auto&, auto& t) { t.addAttr(PhysicDefend, 200); }, row(), 393},
        {"neither attack nor defence",
         [](auto& a, auto& t) { a.addAttr(PhysicAttack, -1000), t.addAttr(PhysicDefend, -400); }, row(), 1},
        {"pierce", [](auto& a, auto&) { a.addAttr(PierceDamage, 30); }, row(), 660},
        {"pierce at its bound", [](auto& a, auto&) { a.addAttr(PierceDamage, 900); }, row(), 750},
        {"block at its bound", [](auto&, auto& t) { t.addAttr(Block, 900); }, row(), 480},
        {"ratio and addend", [](auto&, auto&) {}, row(2, 100), 1300},
        {"two sections", [](auto&, auto&) {}, row(2, 100, 2), 650},
        {"critical",
         [](auto& a, auto&) { a.violentExtra = 0.5, a.violentPoints = 30; },
         {.addend = 0.0, .sections = 2, .sure = always},
         780},
        {"damage dealt and taken", [](auto& a, auto& t) { a.damage(kKind).ratio = 0.2, t.damage(kKind).cut(0.25); },
         row(), 570},
        {"points dealt and taken",
         [](auto& a, auto& t) { a.damage(kKind).points = 100, t.damage(kKind).pointsOff = 40; }, row(1, 0, 2), 330},
        {"more taken off than there is", [](auto&, auto& t) { t.damage(kKind).pointsOff = 4000; }, row(), 1},
        {"Anle, counter of the kingdom, guard against it",
         [](auto& a, auto& t) {
             a.set(EStatus::Anle, true), a.anleDamage = 400;
             a.counters.set(static_cast<std::size_t>(t.getCountry())),
                 t.guardedAgainst.set(static_cast<std::size_t>(a.getCountry()));
         },
         row(), 960},
        {"round shield", [](auto&, auto& t) { t.set(EStatus::RoundShield, true); }, row(), 420},
        {"Sunquan's shield against the taunted",
         [](auto& a, auto& t) { a.set(EStatus::Tiaoxin, true), t.set(EStatus::SunquanShield, true); }, row(), 300},
        {"Ganning's shield against a normal attack", [](auto&, auto& t) { t.set(EStatus::GanningShield, true); }, row(),
         300},
        {"points that take a part",
         [](auto&, auto& t) { t.pool(EPool::Magic) = {900, 900}, t.pool(EPool::Common) = {500, 500}; }, row(), 100},
        {"points that take all", [](auto&, auto& t) { t.pool(EPool::Physic) = {900, 900}; }, row(), 1},
        {"a perfect tap", [](auto& a, auto&) { a.qteEval = EQTEEval::Perfect; }, row(), 900},
        {"immune to the other kind", [](auto&, auto& t) { t.set(EStatus::ImmuneMagic, true); }, row(), 600},
        {"immune", [](auto&, auto& t) { t.set(EStatus::ImmunePhysic, true); }, row(), 0},
        {"out of reach", [](auto&, auto& t) { t.set(EStatus::Yikong, true); }, row(), 0},
    };
    for (const Case& one : cases) {
        Field field;
        field.start({{5, PLAIN}}, {{5, PLAIN}, {6, PLAIN}}, COMBAT_TYPE_FORCE, {.playerLevel = 1});
        kxHero &attacker = field.left(5), &target = field.right(5);
        one.prepare(attacker, target);
        field.battle->dice = one.row.sure ? loaded({50}) : loaded({99, 50});
        TestAct deed(attacker, one.row);
        EXPECT_EQ(calcDamage(*deed.act, target).damage, one.damage) << one.what;
        EXPECT_EQ(20000 - target.curHp, std::ceil(one.damage)) << one.what;
    }
}

TEST(Damage, ABigBossTakesFiveTimesABlowAtMost) {
    Field field;
    field.start({{5, PLAIN}}, {{.cell = 5, .templateId = PLAIN, .state = EBattleHeroState::Boss}},
                COMBAT_TYPE_FRIENDBOSS);
    field.left(5).damage(kKind).ratio = 9;
    field.battle->dice = loaded({99, 50});
    TestAct deed(field.left(5), row());
    EXPECT_EQ(calcDamage(*deed.act, field.right(5)).damage, 3000);
    TestAct nothing(field.left(5), row(0));
    EXPECT_EQ(calcDamage(*nothing.act, field.right(5)).damage, 0);
    EXPECT_EQ(nothing.run->hits.size(), 0u);
}

TEST(Damage, ChancesDrawOnceIfAtAll) {
    struct {
        double permille;
        int draw;
        bool succeeds;
        int draws;
    } cases[] = {
        {0, 0, false, 0},  {1000, 99, true, 0}, {50, 5, true, 1},
        {50, 6, false, 1}, {33.3, 3, true, 1},  {33.3, 4, false, 1},
    };
    for (auto& one : cases) {
        Dice dice = loaded({one.draw, 77});
        EXPECT_EQ(dice.permille(one.permille), one.succeeds) << one.permille;
        EXPECT_EQ(dice.draw(), one.draws ? 77 : one.draw) << one.permille;
    }
    EXPECT_DOUBLE_EQ(loaded({0}).between(0.98, 1.02), 0.98);
    EXPECT_DOUBLE_EQ(loaded({99}).between(0.98, 1.02), 1.0196);
}

// Draws: critical, dodge, spread. In battles against the computer only the player's units have either.
TEST(Damage, CriticalsAndDodges) {
    struct {
        const char* what;
        bool fromLeft;
        int mode;
        std::initializer_list<int> draws;
        double damage;
        EDamageResult result;
        bool dodged;
    } cases[] = {
        {"the player's critical", true, COMBAT_TYPE_FORCE, {0, 50}, 1200, EDamageResult::Violent, false},
        {"the computer has none", false, COMBAT_TYPE_FORCE, {99, 50}, 600, EDamageResult::Hit, false},
        {"the player's dodge", false, COMBAT_TYPE_FORCE, {0}, 0, EDamageResult::Unhit, true},
        {"both make a plain hit", true, COMBAT_TYPE_ARENA, {0, 0, 50}, 600, EDamageResult::Hit, true},
        {"a critical between players", true, COMBAT_TYPE_ARENA, {0, 99, 50}, 1200, EDamageResult::Violent, false},
    };
    for (auto& one : cases) {
        Field field;
        Battle& battle = field.start({{5, PLAIN}}, {{5, PLAIN}, {6, PLAIN}}, one.mode, {.playerLevel = 1});
        kxHero &own = field.left(5), &enemy = field.right(5);
        kxHero &attacker = one.fromLeft ? own : enemy, &target = one.fromLeft ? enemy : own;
        TestAct deed(attacker, row());
        battle.dice = loaded(one.draws);
        Blow blow = calcDamage(*deed.act, target);
        EXPECT_EQ(blow.damage, one.damage) << one.what;
        EXPECT_EQ(blow.result, one.result) << one.what;
        EXPECT_EQ(battle.lastUnhit, one.dodged) << one.what;
    }

    // After a dodge the next roll fails, whoever makes it.
    Field field;
    Battle& battle = field.start({{5, PLAIN}, {6, PLAIN}}, {{5, PLAIN}});
    TestAct deed(field.right(5), row());
    for (bool hits : {false, true, false}) {
        battle.dice = loaded({0});
        EXPECT_EQ(calcDamage(*deed.act, field.left(hits ? 6 : 5)).damage > 0, hits);
    }
}

TEST(Damage, HitsAndKillsGiveMp) {
    Field field;
    field.start({{5, PLAIN}}, {{5, PLAIN}, {6, PLAIN}}, COMBAT_TYPE_FORCE, {.playerLevel = 1});
    kxHero &attacker = field.left(5), &target = field.right(5);
    attacker.curMp = 10;
    field.battle->dice = loaded({99, 50});
    TestAct blow(attacker, row(10));
    calcDamage(*blow.act, target);
    EXPECT_EQ(target.curMp, 15);  // 6000 of 20000 HP
    EXPECT_EQ(attacker.curMp, 10);
    TestAct last(attacker, row(100));
    EXPECT_TRUE(calcDamage(*last.act, target).killed);
    EXPECT_EQ(attacker.curMp, 40);
    EXPECT_FALSE(calcDamage(*last.act, target).killed);
    EXPECT_EQ(attacker.curMp, 40);
    EXPECT_TRUE(last.run->killed);
}

// What a unit pays for a skill, or loses when a buff ends, is no damage that anybody has dealt.
TEST(Damage, CountsForLossesOfTheOtherSide) {
    Field field;
    field.start({{5, PLAIN}, {6, PLAIN}}, {{5, PLAIN}});
    kxHero &hero = field.left(5), &enemy = field.right(5);
    for (kxHero* target : {&hero, &field.left(6), &enemy}) target->addHp({.source = &hero, .amount = -100});
    EXPECT_EQ(hero.damageStat, 100);
    EXPECT_EQ(hero.behitStat, 100);
}

// The attack's sound goes with its damage: Lvmeng's taunt makes its target flinch in silence, and of Zhugeliang's four
// hits only the first, which a passive throws in, makes it flinch.
TEST(Damage, IsToldToTheStage) {
    struct : CombatStage {
        int flinches = 0, hits = 0;
        void behit(const kxHero&, const kxBaseSkill*) override { ++flinches; }
        void damaged(const kxHero&, const kxBaseSkill&) override { ++hits; }
    } stage;
    constexpr int kLvmeng = 3005, kZhugeliang = 2009;
    for (auto [hero, slot, flinches, hits] :
         {std::tuple{kLvmeng, NormalAttack, 1, 0}, {kZhugeliang, SecondSkill, 1, 4}, {PLAIN, NormalAttack, 1, 1}}) {
        Field field;
        field.battle =
            std::make_unique<Battle>(BattleInfo{.RandomSeed = 1,
                                                .Self = {team({{5, hero}})},
                                                .Enemy = {team({{.cell = 5, .templateId = PLAIN, .hp = 1e6}})}},
                                     battleMode(COMBAT_TYPE_FORCE), field.tables, stage, BattleSetup{.playerLevel = 1});
        Battle& battle = field.still();
        stage.flinches = stage.hits = 0;
        execSkill(*field.left(5).skill(slot));
        battle.advance(Time(4).quanta);
        EXPECT_EQ(stage.flinches, flinches) << hero;
        EXPECT_EQ(stage.hits, hits) << hero;
    }
}

TEST(Heals, ReturnTheSurplus) {
    struct {
        const char* what;
        std::function<void(kxHero&)> prepare;
        double amount, hp, rest;
    } cases[] = {
        {"wounded", [](kxHero& hero) { hero.curHp = 5000; }, 1000.2, 6001, 0},
        {"full HP", [](kxHero&) {}, 1000, 20000, 1000},
        {"a part", [](kxHero& hero) { hero.curHp = 19700; }, 1000, 20000, 700},
        {"with a heal bonus", [](kxHero& hero) { hero.curHp = 5000, hero.cureExtra = 0.5; }, 1000, 6500, 0},
        {"heal block", [](kxHero& hero) { hero.curHp = 5000, hero.set(EStatus::Jinliao, true); }, 1000, 5000, 1000},
        {"dead", [](kxHero& hero) { hero.curHp = 0; }, 1000, 1000, 0},
    };
    for (auto& one : cases) {
        Field field;
        field.start({{5, PLAIN}, {6, PLAIN}}, {{5, PLAIN}});
        one.prepare(field.left(5));
        EXPECT_EQ(calcCure(&field.left(6), field.left(5), one.amount), one.rest) << one.what;
        EXPECT_EQ(field.left(5).curHp, one.hp) << one.what;
    }
    Field field;
    field.start({{5, PLAIN}}, {{5, PLAIN}});
    field.left(5).curHp = 0;
    calcCure(&field.left(5), field.left(5), 1000);  // nobody raises himself by an ordinary heal
    EXPECT_TRUE(field.left(5).isDie());
}

TEST(Damage, OfGods) {
    struct {
        const char* what;
        std::function<void(kxHero&)> prepare;
        double damage, mp;
    } cases[] = {
        {"plain", [](kxHero&) {}, 2000, 10},
        {"criticals and guards play no part",
         [](kxHero& hero) { hero.damage(EAttackType::Magic).cut(0.5), hero.set(EStatus::RoundShield, true); }, 2000,
         10},
        {"all absorbed", [](kxHero& hero) { hero.pool(EPool::Common) = {5000, 5000}; }, 0, 0},
        {"immune", [](kxHero& hero) { hero.set(EStatus::ImmuneMagic, true); }, 0, 0},
    };
    for (auto& one : cases) {
        Field field;
        Battle& battle = field.start({{5, PLAIN}}, {{5, PLAIN}});
        one.prepare(field.right(5));
        battle.dice = loaded({50});
        EXPECT_EQ(calcLegendDamage(battle, field.right(5), EAttackType::Magic, 2000), one.damage) << one.what;
        EXPECT_EQ(field.right(5).curMp, one.mp) << one.what;
    }
}

}  // namespace
}  // namespace kx
