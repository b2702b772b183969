/*
 * Tests the life of buffs on a small field: how long they last, what they change and give back,
 * which replace or refuse others, and how shields, deaths and cards work with them. The fixture
 * builds a battle with begin, and the tests then work on its units directly, without playing
 * rounds. Changes to the tables come before begin, so that the battle starts with them. The units
 * have 20000 hit points, on which the expected numbers rest.
 */
#include "field.h"

#include "gamecore/combat/damage.h"

#include <gtest/gtest.h>

namespace kx {
namespace {

using enum EStatus;

// The pointers belong to the battle that begin started last and are null before that, so each test
// calls begin first.
struct Buffs : testing::Test {
    Field field;
    Battle* battle = nullptr;
    kxHero *hero = nullptr, *friendly = nullptr, *enemy = nullptr;

    void begin(int mode = COMBAT_TYPE_FORCE) {
        // Two units on the left and one on the right, which is marked as a boss for the tests of
        // immunity.
        battle = &field.start({{1, PLAIN}, {2, PLAIN}},
                              {{.cell = 1, .templateId = PLAIN, .state = EBattleHeroState::Boss}}, mode);
        hero = &field.left(1), friendly = &field.left(2), enemy = &field.right(1);
    }
    // Does by hand the two steps of a new turn that matter to buffs, so that a test can count
    // turns without a fight.
    static void turn(kxHero& unit) {
        ++unit.accumRoundCount;
        unit.battle.buffs.newHeroRound(unit);
    }
    // Looks at the carrier and not the giver, and so finds how many copies of one row a unit has.
    int count(const kxHero& unit, int id) const {
        int found = 0;
        for (auto& buff : battle->buffs.list()) found += &buff->hero == &unit && buff->row.id == id;
        return found;
    }
};

// Everything that buffs change of a unit.
std::vector<double> numbers(kxHero& hero) {
    // The order is fixed, because the test below compares two such lists by index and reports the
    // index that differs.
    std::vector<double> all{hero.cureExtra,
                            hero.cureExtraMp,
                            hero.killExtraMp,
                            hero.anleDamage,
                            hero.qinyinValue,
                            double(hero.qinyinLayer),
                            double(hero.taunter != nullptr),
                            double(hero.getMsPercent())};
    for (int type = 1; type < static_cast<int>(EAttrType::MaxNum); ++type)
        all.push_back(hero[static_cast<EAttrType>(type)]);
    for (auto kind : {EAttackType::Physic, EAttackType::Magic}) {
        const kxHero::Damage& damage = hero.damage(kind);
        all.insert(all.end(), {damage.ratio, damage.points, damage.factor, damage.pointsOff});
    }
    for (int status = 0; status < static_cast<int>(Count); ++status)
        all.push_back(hero.is(static_cast<EStatus>(status)));
    return all;
}

TEST_F(Buffs, LastSoManyOfTheirCarriersTurns) {
    for (int turns : {0, 1, 2, 5}) {
        begin();
        battle->buffs.createBuff(*friendly, *hero, 1001, 0, 0, turns);
        // The buff ends at the start of a turn, so that last turn is no longer covered; starting
        // at -1 takes it off. With 2 turns the loop runs three times and ends at 2.
        int covered = -1;
        while (hero->is(Hunmi)) {
            // The giver takes turns as well, and these must not shorten the buff.
            turn(*friendly);
            turn(*hero);
            ++covered;
        }
        EXPECT_EQ(covered, turns);
    }
}

// Buffs leave no trace, in whatever order they end.
TEST_F(Buffs, TakeBackWhatTheyChanged) {
    begin();
    const std::vector<double> before = numbers(*hero);
    Dice dice(5);
    for (int tries = 0; tries < 50; ++tries) {
        std::vector<int> given;
        // Takes about a third of the rows that can be taken back, a different choice in each try.
        for (const BuffRow& row : allBuffs())
            if (!row.forGood && !row.end && dice.below(3) == 0) given.push_back(row.id);
        // The ratio may have either sign: a draw of 10 gives -0.2 and one of 90 gives 0.2.
        for (int id : given) battle->buffs.createBuff(*enemy, *hero, id, (dice.draw() - 50) / 200.0, 30, 3);
        while (!given.empty()) {
            // Ends the buffs in random order, which finds those that restore an old value instead
            // of undoing their own change.
            auto one = given.begin() + dice.below(static_cast<int>(given.size()));
            battle->buffs.remove(*hero, *one);
            given.erase(one);
        }
        hero->set(Yikong, false), hero->set(YikongExit, false);  // only Yuji's skills clear these
        std::vector<double> after = numbers(*hero);
        // Adding and subtracting fractions leaves tiny remainders, hence the tolerance.
        for (std::size_t i = 0; i < after.size(); ++i) ASSERT_NEAR(after[i], before[i], 1e-6) << i;
    }
}

TEST_F(Buffs, ReplaceAndRefuse) {
    field.tables.buffs[1007].replaceadd = 2;
    field.tables.buffs[1008].bossImmune = true;
    field.tables.buffs.erase(1012);
    begin(COMBAT_TYPE_WORLDBOSS);
    kxBuffSystem& buffs = battle->buffs;
    // Each buff comes twice from one giver and once from another. If a new one replaces any, one
    // is left; if it replaces that of the same giver, two are.
    for (int id : {1001, 1007})
        for (kxHero* giver : {hero, hero, enemy}) buffs.createBuff(*giver, *friendly, id, 0, 0, 2);
    EXPECT_EQ(count(*friendly, 1001), 1);
    EXPECT_EQ(count(*friendly, 1007), 2);  // one of each giver

    EXPECT_FALSE(buffs.createBuff(*hero, *enemy, 1008, 0, 0, 2));  // a big boss
    EXPECT_TRUE(buffs.createBuff(*hero, *friendly, 1008, 0, 0, 2));
    EXPECT_FALSE(buffs.createBuff(*hero, *enemy, 1012, 0, 0, 2));  // without a row

    // On an immune unit a debuff removes its predecessor and is then removed itself.
    buffs.createBuff(*enemy, *hero, 2001, -0.2, 0, 2);
    hero->set(ImmuneDebuff, true);
    EXPECT_FALSE(buffs.createBuff(*enemy, *hero, 2001, -0.2, 0, 2));
    // The new debuff was refused, yet the -0.2 of the first is gone too, so the ratio is back at
    // 0.
    EXPECT_EQ(hero->damage(EAttackType::Physic).ratio, 0);
    // With a positive ratio the same row is no debuff, and the immunity lets it pass.
    EXPECT_TRUE(buffs.createBuff(*enemy, *hero, 2001, 0.2, 0, 2));
}

TEST_F(Buffs, Clearing) {
    field.tables.buffs[4003].canClear = false;
    begin();
    kxBuffSystem& buffs = battle->buffs;
    for (EStatus status : {Hunmi, Xuruo, RoundShield, WudiShield}) buffs.give(*hero, *hero, status);
    buffs.give(*hero, *hero, ValueShield, 300);
    // The points add up, 300 + 200 = 500, and the larger does not simply replace the smaller.
    buffs.give(*hero, *hero, ValueShield, 200);  // tops it up
    EXPECT_EQ(hero->pool(EPool::Common).left, 500);

    buffs.removeHeroAllDebuff(*hero);
    EXPECT_FALSE(hero->is(Hunmi) || hero->is(Xuruo));
    EXPECT_TRUE(hero->is(WudiShield));
    // Clearing a shield must also take what came with it: the immunity of WudiShield and the
    // points of ValueShield.
    buffs.clearHeroShield(*hero);
    EXPECT_TRUE(hero->is(RoundShield));
    EXPECT_FALSE(hero->is(WudiShield) || hero->is(ValueShield) || hero->is(ImmunePhysic));
    EXPECT_EQ(hero->pool(EPool::Common).left, 0);
}

TEST_F(Buffs, EndWithTheirCarrierOrTheirPoints) {
    begin();
    kxBuffSystem& buffs = battle->buffs;
    buffs.give(*hero, *hero, Longyan);
    buffs.give(*hero, *hero, Bawang);
    buffs.give(*friendly, *friendly, ValueShield, 300);
    buffs.update();
    // The shield takes 300 of the 500 and returns the 200 that still hit the unit. Its buff goes
    // with the next update.
    EXPECT_EQ(friendly->useDamageShield(500, EAttackType::Magic), 200);
    buffs.update();
    EXPECT_FALSE(friendly->is(ValueShield));
    buffs.update();
    // Far more than the unit has, so it surely dies. The update afterwards ends Bawang, while
    // Longyan outlives its carrier.
    hero->addHp({.amount = -1e9});
    buffs.update();
    EXPECT_TRUE(hero->is(Longyan));
    EXPECT_FALSE(hero->is(Bawang));
}

TEST_F(Buffs, AnImmunityReturnsWhenAnotherBuffsEndClearsIt) {
    begin();
    for (EStatus status : {WudiShield, RebornShield}) battle->buffs.give(*hero, *hero, status);
    battle->buffs.update();
    // Both shields set the same immunity, and the end of one clears it. The next update has to set
    // it again for the shield that remains.
    battle->buffs.remove(*hero, RebornShield);
    battle->buffs.update();
    EXPECT_TRUE(hero->is(ImmunePhysic) && hero->is(ImmuneMagic));
}

TEST_F(Buffs, DyingAndThunderMarkKillHoweverTheyEnd) {
    begin();
    hero->curHp = 0;
    battle->buffs.give(*hero, *hero, Chuisi);
    // Chuisi brings the dead unit back with all its points, but it dies when the buff ends, even
    // if that is by a cure.
    EXPECT_EQ(hero->curHp, 20000);
    battle->buffs.removeHeroAllDebuff(*hero);
    EXPECT_TRUE(hero->isDie());
    battle->buffs.give(*enemy, *friendly, Leijie);
    EXPECT_FALSE(friendly->isDie());
    // The mark does no harm while it lasts; its removal kills, even when everything is removed at
    // once.
    battle->buffs.removeAll(*friendly);
    EXPECT_TRUE(friendly->isDie());
}

TEST_F(Buffs, MaxHp) {
    begin();
    hero->curHp = 5000;
    battle->buffs.createBuff(*friendly, *hero, 2101, 0.5, 0, 2);
    EXPECT_EQ((*hero)[EAttrType::HP], 30000);
    // The current points grow by as much as the maximum: 5000 + 10000 = 15000.
    EXPECT_EQ(hero->curHp, 15000);
    hero->curHp = 25000;
    battle->buffs.remove(*hero, 2101);
    EXPECT_EQ((*hero)[EAttrType::HP], 20000);
    // On the way back they are only capped, so 25000 becomes 20000.
    EXPECT_EQ(hero->curHp, 20000);
    hero->curHp = 0;
    // A change of the maximum must not lift a dead unit above 0.
    hero->reduceMaxHp(0.1);
    EXPECT_TRUE(hero->isDie());
}

// Losses at the start of a turn cannot kill in the first round; they stay reduced afterwards.
TEST_F(Buffs, BurningSparesTheWeakAtFirst) {
    begin();
    while (!battle->round.curRound) battle->advance(1);
    battle->buffs.createBuff(*enemy, *hero, 1006, 0, 0, 3);  // 2000 a turn
    hero->curHp = 500;
    // The loss of 2000 would kill, so it is cut to 499 and leaves 1.
    hero->roundBegin();
    EXPECT_EQ(hero->curHp, 1);
    hero->curHp = 3000;
    // The buff goes on with the reduced loss: 3000 - 499 = 2501.
    hero->roundBegin();
    EXPECT_EQ(hero->curHp, 2501);
    battle->buffs.remove(*hero, 1006);
    hero->roundBegin();
    EXPECT_EQ(hero->curHp, 2501);
}

// Cards work on their kind of unit, some by how many stand on each side.
TEST(Cards, WorkOnTheirKind) {
    // own is expected of the unit in cell 1, other of the one in cell 3. Cards that work on
    // everybody have the same number twice, such as 24000, which is 20000 raised by a fifth.
    struct {
        int card;
        std::function<double(kxHero&)> number;
        double own, other;
    } cases[] = {
        {10002, [](kxHero& hero) { return hero.damage(EAttackType::Magic).ratio; }, 0.2, 0},     // force heroes
        {10052, [](kxHero& hero) { return hero.damage(EAttackType::Physic).ratio; }, 0.2, 0},    // two of Qun
        {10182, [](kxHero& hero) { return hero.damage(EAttackType::Physic).factor; }, 0.86, 1},  // more of Qun
        {10221, [](kxHero& hero) { return hero.curMp; }, 100, 100},
        {10131, [](kxHero& hero) { return hero[EAttrType::HP]; }, 24000, 24000},
    };
    for (auto& one : cases) {
        Field field;
        HeroData& kind = field.tables.heroes[PLAIN];
        kind.type = EHeroType::STR;
        // The copy differs from PLAIN in both type and country, so a card bound to either one must
        // pass it by.
        field.tables.heroes[4902] = kind;
        field.tables.heroes[4902].type = EHeroType::VIT;
        field.tables.heroes[4902].country = ECountryType::Wei;
        BattleTeam own = team({{1, PLAIN}, {2, PLAIN}, {3, 4902}});
        own.BuffList = {{double(one.card)}};
        field.start({.RandomSeed = 1, .Self = {own}, .Enemy = {team({{1, PLAIN}})}});
        EXPECT_NEAR(one.number(field.left(1)), one.own, 1e-9) << one.card;
        EXPECT_NEAR(one.number(field.left(3)), one.other, 1e-9) << one.card;
    }
}

// The first deadly hit leaves a shield in place of a loss.
TEST(Cards, SaveOnce) {
    Field field;
    field.tables.heroes[PLAIN].type = EHeroType::INT;
    BattleTeam own = team({{1, PLAIN}});
    own.BuffList = {{10241}};
    field.start({.RandomSeed = 1, .Self = {own}, .Enemy = {team({{1, PLAIN}})}});
    kxHero& hero = field.left(1);
    hero.addHp({.source = &field.right(1), .amount = -30000});
    // The hit is more than the full 20000 and would kill, but it takes nothing at all.
    EXPECT_EQ(hero.curHp, 20000);
    EXPECT_TRUE(hero.is(RoundShield));
    // The card is used up, and the shield it left does not stop a second hit of the same size.
    hero.addHp({.source = &field.right(1), .amount = -30000});
    EXPECT_TRUE(hero.isDie());
}

}  // namespace
}  // namespace kx
