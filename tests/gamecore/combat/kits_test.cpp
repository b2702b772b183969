/*
 * Puts hero skills through small staged battles and compares one measured number per case. Each
 * row of the table gives a title, a hero, a skill slot, the unit beside him, a step that prepares
 * the field, a measurement and the expected value, and expectKitCases takes the whole table. The
 * last test builds its own battle, because it has to record what the stage is told while a skill
 * runs.
 */
#include "kit_cases.h"

#include <set>

namespace kx {
namespace {

using enum EStatus;

// A row has one number to compare, so a yes-or-no check expects 1, and some rows add two results
// together. Dongzhuo's 20045 is HP plus shield: what he pays in HP comes back as shield, so the
// sum holds whatever the price. A title that starts with "and" continues the row above, so such
// rows must stay together.
const KitCase kCases[] = {
    {"the sword soldier taunts",
     111,
     NormalAttack,
     PLAIN,
     {},
     [](Field& f) { return f.right(5).taunter == &f.left(5); },
     1},
    {"and heals himself when weak", 111, NormalAttack, PLAIN, [](Field& f) { f.left(5).curHp = 5000; },
     [](Field& f) { return f.left(5).curHp; }, 6045},
    {"the Turban soldier drains MP, also what his blow gave", 171, SecondSkill, PLAIN,
     [](Field& f) { f.right(5).curMp = 15; }, [](Field& f) { return f.left(5).curMp; }, 86},
    {"the strategist shields the most wounded", 151, BigSkill, PLAIN, [](Field& f) { f.left(6).curHp = 9000; },
     [](Field& f) { return f.left(6).pool(EPool::Common).left; }, 3045},
    {"the maid heals the most wounded", 161, BigSkill, PLAIN, [](Field& f) { f.left(6).curHp = 9000; },
     [](Field& f) { return f.left(6).curHp; }, 11045},
    {"the cavalryman's second skill makes a sure critical",
     141,
     SecondSkill,
     PLAIN,
     {},
     [](Field& f) { return f.left(5).nextMustViolent; },
     1},
    {"Liubei evens out, then heals himself", 2001, SecondSkill, PLAIN, [](Field& f) { f.left(6).curHp = 4000; },
     [](Field& f) { return f.left(6).curHp; }, 12000},
    {"Liubei with a full gauge heals first", 2001, NormalAttack, PLAIN,
     [](Field& f) { f.left(5).curHp = 1000, f.left(5).energy.count = 5; }, [](Field& f) { return f.left(5).curHp; },
     3045},
    {"Guanyu's Wusheng cripples", 2002, NormalAttack, PLAIN, [](Field& f) { f.left(5).energy.count = 3; },
     [](Field& f) { return f.right(5).is(Canfei); }, 1},
    {"and he is immune", 2002, NormalAttack, PLAIN, [](Field& f) { f.left(5).energy.count = 3; },
     [](Field& f) { return calcDamage(*TestAct(f.right(5), {}).act, f.left(5)).damage; }, 0},
    {"Sunquan shields Wu allies",
     3001,
     SecondSkill,
     3008,
     {},
     [](Field& f) { return f.left(6).pool(EPool::Sunquan).left; },
     2 * 2045},
    {"and nobody else", 3001, SecondSkill, PLAIN, {}, [](Field& f) { return f.left(6).pool(EPool::Sunquan).left; }, 0},
    {"the end of his own shield rewards him", 3001, SecondSkill, PLAIN,
     [](Field& f) {
         // Far more than the shields in this table hold, so the pool is used up in one go.
         f.left(5).useDamageShield(1e6, EAttackType::Magic);
         f.battle->advance(300);
     },
     [](Field& f) { return f.left(5).curMp; }, 100},
    {"Zhouyu throws a bolt for each who burns", 3008, Passive2, PLAIN,
     [](Field& f) {
         // Both enemies get the buff with Zhouyu as its giver, and the row expects one blow for
         // each of them.
         for (int cell : {5, 6}) f.battle->buffs.give(f.left(5), f.right(cell), Dianran);
     },
     [](Field& f) { return f.left(5).skill(Passive2)->run->blows; }, 2},
    {"and strikes a lone enemy twice", 3008, SecondSkill, PLAIN, [](Field& f) { f.right(6).curHp = 0; },
     [](Field& f) { return f.right(5).is(Hunmi); }, 1},
    {"Zhangfei opens with his big skill at half strength, which cripples all",
     2004,
     NormalAttack,
     PLAIN,
     {},
     [](Field& f) { return f.right(6).is(Canfei) && f.right(6).curHp > 19600; },
     1},
    {"wounded, he heals by the damage he deals", 2004, SecondSkill, PLAIN, [](Field& f) { f.left(5).curHp = 5000; },
     [](Field& f) { return f.left(5).curHp - f.left(5).damageStat; }, 5145},
    {"and strikes back", 2004, Passive2, PLAIN,
     [](Field& f) {
         f.battle->buffs.give(f.left(5), f.left(5), Xuesha);
         // The attacker stands in cell 6, so the row can tell an answer to him from a strike at
         // the other enemy: cell 5 must keep its full 20000 HP.
         f.left(5).lastAttacker = &f.right(6);
     },
     [](Field& f) { return f.right(6).curHp < 20000 && f.right(5).curHp == 20000; }, 1},
    {"Huangyueying drains MP", 2006, NormalAttack, PLAIN, [](Field& f) { f.right(5).curMp = 50; },
     [](Field& f) { return f.right(5).curMp < 50; }, 1},
    {"and lowers the damage her side takes",
     2006,
     SecondSkill,
     PLAIN,
     {},
     [](Field& f) { return f.left(6).damage(EAttackType::Magic).factor; },
     0.5},
    {"Chengong stuns a line",
     4005,
     2,
     PLAIN,
     {},
     [](Field& f) { return f.right(5).is(Hunmi) && !f.right(6).is(Hunmi); },
     1},
    {"wounds harden him once, then stir him", 4005, 4, PLAIN,
     [](Field& f) {
         f.left(5).lastAttacker = &f.right(5);
         // Fires the passive once by hand, and the row's own run of slot 4 is the second wound.
         // The expected 90.7 is 90 MP plus a damage factor of 0.7.
         f.left(5).execPassiveSkill(EPassiveTriggerType::Beattacked);
         f.battle->advance(900);
     },
     [](Field& f) { return f.left(5).curMp + f.left(5).damage(EAttackType::Physic).factor; }, 90.7},
    {"Dongzhuo pays for a shield with his blood",
     4011,
     0,
     PLAIN,
     {},
     [](Field& f) { return f.left(5).curHp + f.left(5).pool(EPool::Common).left; },
     20045},
    {"at half his strength he feeds on Qun", 4011, 0, PLAIN, [](Field& f) { f.left(5).curHp = 10000; },
     [](Field& f) { return f.left(5).curHp; }, 10000 + 5 * 445},
    {"Zhangjiao's lightning falls again when it kills", 4017, 1, PLAIN,
     [](Field& f) { f.right(5).curHp = f.right(6).curHp = 1; },
     [](Field& f) { return f.right(5).isDie() && f.right(6).isDie(); }, 1},
    {"he shields Qun before his first attack",
     4017,
     0,
     PLAIN,
     {},
     [](Field& f) { return f.left(6).is(ThunderShield); },
     1},
    {"and takes revenge when he dies", 4017, 4, PLAIN,
     [](Field& f) { f.left(5).curHp = 0, f.left(5).lastAttacker = &f.right(6); },
     [](Field& f) { return f.right(6).is(Hunmi); }, 1},
};

TEST(Kits, DoWhatTheirSkillsSay) { expectKitCases(kCases); }

// Collects the units lifted and the units struck while one big skill runs. Each struck unit must
// be among the lifted, but a unit may be lifted without being hit.
TEST(Kits, TheSorcererRaisesEveryEnemyHeStrikesAboveTheDarkness) {
    constexpr int kSorcerer = 172;
    struct : CombatStage {
        // Ordered sets, because std::ranges::includes needs both ranges sorted the same way. They
        // also absorb repeated hits on one unit.
        std::set<const kxHero*> lifted, struck;
        void lift(const Units& units) override { lifted.insert(units.begin(), units.end()); }
        void behit(const kxHero& unit, const kxBaseSkill*) override { struck.insert(&unit); }
    } stage;
    CombatTables tables = plainTables();
    // The fixed seed keeps random choices the same on each run, and five enemies give the skill
    // room to hit several.
    Battle battle({.RandomSeed = 1,
                   .MaxRound = 20,
                   .Self = {team({{5, kSorcerer}})},
                   .Enemy = {team({{1, PLAIN}, {3, PLAIN}, {5, PLAIN}, {7, PLAIN}, {9, PLAIN}})}},
                  battleMode(COMBAT_TYPE_FORCE), tables, stage);
    while (!battle.round.curRound) battle.advance(1);
    battle.round.reset();
    execSkill(*battle.left.at(5)->skill(BigSkill));
    // The sets are read right after this, so the time must cover the whole skill.
    battle.advance(Time(6).quanta);
    // An empty set is included in any other, so without this check a skill that hit nobody would
    // pass.
    ASSERT_GT(stage.struck.size(), 1u);
    EXPECT_TRUE(std::ranges::includes(stage.lifted, stage.struck));
}

}  // namespace
}  // namespace kx
