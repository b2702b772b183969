/*
 * Plays out the skills of Shu heroes in small battles and compares HP, MP, statuses, shields and
 * numbers of blows with values worked out by hand. As a rule a row prepares the field, casts the
 * skill in its slot and reads one number, and a last optional entry changes who fights before the
 * battle starts. Several readings test a condition first and give 0 when it fails, so a wrong
 * status also spoils the number. The closing test leaves the table and writes down what the stage
 * is told during one long skill, because there the order of events is what counts.
 */
#include "kit_scenes.h"

namespace kx {
namespace {

using namespace scenes;
using enum EStatus;
using enum EAttackType;
using enum EPassiveTriggerType;

// In these tables, units with an odd id deal physical damage and the others magic damage.
constexpr int XUSHU = 2003, ZHANGFEI = 2004, PANGTONG = 2005, HUANGYUEYING = 2006, MACHAO = 2007, FAZHENG = 2008,
              ZHUGELIANG = 2009, MENGHUO = 2010, HUANGZHONG = 2011, WEIYAN = 2012, ZHURONG = 2013, ZHAOYUN = 2014,
              JIANGWEI = 2015, LIUSHAN = 2016, ZHANGXINGCAI = 2017, GUANPING = 2018, GUANYINPING = 2019;

// A blow at ratio 1 is 600 before its flat value. Our units start with 70 MP, the enemy's with none.

void stronger(BattleInfo& info) { entry(info).AttrList.push_back({EAttrType::STR, EAttrAdditionType::Fixed, 1}); }
// Names the enemy in cell 6 as the killer, whom Zhugeliang's passive needs in order to stun
// somebody. It does not trigger the death: in rows for Passive2 the row's own cast does that, and
// a row that needs an earlier death adds a trigger after this call.
void slain(Field& f) { hero(f).curHp = 0, hero(f).lastAttacker = &f.right(6); }

// Machao is hit until he parries.
void parry(Field& f) {
    // Sets the round by hand, so that two calls fall into the same one. The row about once a round
    // relies on this: its second parry has to bring neither a charge nor more healing than the
    // first 245.
    f.battle->round.curRound = 1;
    // HP is put back before each blow, so he outlives however many full hits it takes and still
    // has room to be healed. A full hit is 645 and a parried one is below 600, so the loop ends
    // right after a parry, with that blow as the latest one for the passive to answer.
    do hero(f).curHp = 10000;
    while (hit(f, f.right(6)) > 600);
}

// The optional eighth entry sets the cells and the id of the enemies, awakens the hero or makes
// him stronger; without it two plain enemies stand in cells 5 and 6. Shared damage is divided by
// the number of those hit: Zhangfei's 645 over cells 2 and 5 is 322.5 each, and his other attack
// adds 345 in cell 2. Halved hits lose a flat 45 as well, so 645 / 2 - 45 = 277.5 is what Fazheng
// takes. Moving an enemy to another cell can therefore change the amounts as well as the targets.
const KitCase kCases[] = {
    {"Xushu drains all enemies", XUSHU, NormalAttack, PLAIN, [](Field& f) { noCriticals(f), f.right(6).curMp = 50; },
     [](Field& f) { return lost(f.right(5), 255) ? f.right(6).curMp : 0; }, 50 + 1 - 5},
    {"his big skill has his passive's share, and cripples unless Wei prevails", XUSHU, BigSkill, PLAIN,
     [](Field& f) { noCriticals(f), f.right(6).curMp = 50; },
     [](Field& f) { return lost(f.right(6), 1170) && f.right(6).is(Chenmo) && f.right(6).is(Canfei); }, 1},
    {"he strikes the two with most MP and silences the first", XUSHU, SecondSkill, PLAIN,
     [](Field& f) { f.right(3).curMp = 50, f.right(2).curMp = 40; },
     [](Field& f) { return f.right(3).is(Chenmo) && !f.right(2).is(Chenmo) && f.right(1).behitStat == 0; }, 1,
     foesIn({1, 2, 3})},
    {"his first action doubles an ally's damage",
     XUSHU,
     SecondSkill,
     PLAIN,
     {},
     [](Field& f) { return f.left(5).damage(Physic).ratio + f.left(6).damage(Physic).ratio; },
     1},

    {"Zhangfei's second attack is his own", ZHANGFEI, NormalAttack, PLAIN,
     [](Field& f) { noCriticals(f), cast(f, NormalAttack); },
     [](Field& f) { return lost(f.right(2), 322.5 + 345) && lost(f.right(5), 322.5); }, 1, foesIn({2, 5})},
    {"taunted he gains Xuesha and lands sure criticals", ZHANGFEI, SecondSkill, PLAIN,
     [](Field& f) { f.battle->buffs.give(f.right(6), hero(f), Tiaoxin); },
     [](Field& f) { return lost(f.right(6), 2 * 1245); }, 1},
    {"at exactly half he does not", ZHANGFEI, SecondSkill, PLAIN, [](Field& f) { hero(f).curHp = 10000; },
     [](Field& f) { return hero(f).curHp; }, 10000},

    {"Pangtong heals all a little, then the most wounded", PANGTONG, NormalAttack, PLAIN,
     [](Field& f) { f.left(6).curHp = 1000; }, [](Field& f) { return f.left(6).curHp; }, 1000 + 145 + 545},
    {"the dead come before the wounded", PANGTONG, BigSkill, PLAIN,
     [](Field& f) { hero(f).curHp = 1, f.left(6).curHp = 0; }, [](Field& f) { return f.left(6).curHp; }, 1545},
    {"his heal over time goes on", PANGTONG, SecondSkill, PLAIN, [](Field& f) { f.left(6).curHp = 1000; },
     [](Field& f) { return f.left(6).roundBegin(), f.left(6).curHp; }, 1000 + 145 + 845 + 169},
    {"dying he makes an ally immune, not himself", PANGTONG, Passive2, PLAIN, slain,
     [](Field& f) { return f.left(6).is(WudiShield) && hero(f).isDie(); }, 1},

    {"Huangyueying's bolt has her passive's share", HUANGYUEYING, NormalAttack, PLAIN, noCriticals,
     [](Field& f) { return lost(f.right(5), 990); }, 1},
    {"afterwards the ally with most intelligence gains MP",
     HUANGYUEYING,
     SecondSkill,
     PLAIN,
     {},
     [](Field& f) { return hero(f).curMp; },
     100},
    {"she lowers the damage her side takes, without a random draw", HUANGYUEYING, SecondSkill, PLAIN,
     [](Field& f) { f.battle->dice = loaded({42}); },
     [](Field& f) { return f.left(6).damage(Magic).factor == 0.5 ? f.battle->dice.draw() : -1; }, 42},

    {"Machao taunts and locks a whole line",
     MACHAO,
     NormalAttack,
     PLAIN,
     {},
     [](Field& f) { return f.right(8).taunter == &hero(f) && f.right(2).is(Suoding) && !f.right(3).is(Suoding); },
     1,
     foesIn({2, 3, 8})},
    {"his three charges find three enemies", MACHAO, BigSkill, PLAIN, noCriticals,
     [](Field& f) { return lost(f.right(1), 765) && lost(f.right(2), 765) && lost(f.right(3), 765); }, 1,
     foesIn({1, 2, 3})},
    {"a parry brings a charge at the attacker, which heals and shields him", MACHAO, Passive1, PLAIN, parry,
     [](Field& f) { return f.right(6).is(Canfei) && hero(f).is(WudiShield) ? hero(f).cureStat : 0; }, 245},
    {"but only once a round", MACHAO, Passive1, PLAIN,
     [](Field& f) { parry(f), trigger(f, Beattacked), f.battle->buffs.removeAll(hero(f)), parry(f); },
     [](Field& f) { return hero(f).cureStat; }, 245},
    {"the same charge in his turn shields nobody",
     MACHAO,
     SecondSkill,
     PLAIN,
     {},
     [](Field& f) { return hero(f).is(WudiShield); },
     0},

    {"Fazheng in the Yuan state silences, and his damage heals or shields", FAZHENG, BigSkill, PLAIN,
     [](Field& f) { noCriticals(f), hero(f).curHp = 19000; },
     [](Field& f) {
         // He lacks 1000 HP, so the first 1000 of what his damage gives back fills him up and the
         // rest becomes his shield. The pool must then equal his damage less 1000: 2000 of damage,
         // for example, would leave 1000 in it. The row below starts him at 1000 HP instead, where
         // there is room for the whole amount and it goes into HP.
         return f.right(6).is(Chenmo) && lost(f.right(6), 1260) &&
                hero(f).pool(EPool::Common).left == hero(f).damageStat - 1000;
     },
     1},
    {"even while a timed tap holds him on one enemy", FAZHENG, BigSkill, PLAIN,
     [](Field& f) { hero(f).curHp = 1000, hero(f).lastQteLeftRound = 0, hero(f).qteTarget = &f.right(6); },
     [](Field& f) { return hero(f).curHp - f.right(6).behitStat; }, 1000},
    {"three attacks put him in the En state", FAZHENG, SecondSkill, PLAIN,
     [](Field& f) { cast(f, NormalAttack), cast(f, NormalAttack), cast(f, NormalAttack); },
     [](Field& f) { return f.right(5).is(Chenmo) ? 0 : hero(f).curMp; }, 100},
    {"with three Yuan he still halves a physical hit", FAZHENG, Passive1, PLAIN,
     [](Field& f) { hero(f).energy.count = 3, hit(f, f.right(5)); },
     [](Field& f) { return lost(hero(f), 277.5) && about(hit(f, f.right(5)), 645); }, 1},
    {"in the En state he halves a magic hit and gains a Yuan", FAZHENG, Passive2, PLAIN,
     [](Field& f) { hero(f).energy.count = 2, hit(f, f.right(5)); },
     [](Field& f) { return lost(hero(f), 277.5) ? hero(f).energy.count : 0; }, 3, foesIn({5}, GUANPING)},

    {"Zhugeliang's first passive and normal attack reach all nine", ZHUGELIANG, NormalAttack, PLAIN, noCriticals,
     [](Field& f) { return lost(f.right(9), 165 + 345) ? blows(f, NormalAttack) : 0; }, 18,
     foesIn({1, 2, 3, 4, 5, 6, 7, 8, 9})},
    {"his three blows share their damage, and stun", ZHUGELIANG, SecondSkill, PLAIN, noCriticals,
     [](Field& f) { return lost(f.right(5), 165 + 1245) && f.right(5).is(Hunmi); }, 1, foesIn({5})},
    {"he rises again and stuns his killer", ZHUGELIANG, Passive2, PLAIN, slain,
     [](Field& f) { return f.right(6).is(Hunmi) && hero(f).is(WudiShield) ? hero(f).curHp + hero(f).curMp : 0; }, 1045},
    {"but only once", ZHUGELIANG, Passive2, PLAIN, [](Field& f) { slain(f), trigger(f, DeathAttack), slain(f); },
     [](Field& f) { return hero(f).curHp; }, 0},

    {"Menghuo takes half and counters every hit", MENGHUO, Passive1, PLAIN,
     [](Field& f) {
         // Criticals are switched off before the loop because both totals are exact: six halved
         // hits of 277.5 make 1665 on him, and six counters of 601 make 3606 on the enemy.
         noCriticals(f);
         // The comma keeps hit and trigger together as the body of the loop, so each blow is
         // answered before the next one falls. Six in a row show that this passive has no limit
         // per round, as Machao's has. Against another Menghuo the counters do stop: the next row
         // lets 30000 pass and expects five blows of 255.5 on him, 1277.5 in all.
         for (int i = 0; i < 6; ++i) hit(f, f.right(6)), trigger(f, Beattacked);
     },
     [](Field& f) { return lost(hero(f), 6 * 277.5) && lost(f.right(6), 6 * 601); }, 1},
    {"two Menghuos stop countering each other", MENGHUO, NormalAttack, PLAIN, noCriticals,
     [](Field& f) { return f.battle->advance(30000), lost(hero(f), 5 * 255.5); }, 1, foesIn({5}, MENGHUO)},
    {"at half HP he heals first, then by the damage he deals", MENGHUO, SecondSkill, PLAIN,
     [](Field& f) { hero(f).curHp = 10000; }, [](Field& f) { return hero(f).curHp - hero(f).damageStat; }, 10645},
    {"awakened he cripples the enemy with most MP", MENGHUO, NormalAttack, PLAIN,
     [](Field& f) { f.right(6).curMp = 50; }, [](Field& f) { return f.right(6).is(Canfei); }, 1, awakened},
    {"and his big skill stuns him", MENGHUO, BigSkill, PLAIN, [](Field& f) { f.right(6).curMp = 50; },
     [](Field& f) { return f.right(6).is(Hunmi); }, 1, awakened},

    {"Huangzhong raises the max HP of his side",
     HUANGZHONG,
     NormalAttack,
     PLAIN,
     {},
     [](Field& f) { return f.left(6)[EAttrType::HP]; },
     22000},
    {"his arrow meets his own lock and is a critical",
     HUANGZHONG,
     NormalAttack,
     PLAIN,
     {},
     [](Field& f) { return lost(f.right(5), 2 * 645 * 1.7 + 45); },
     1,
     foesIn({5})},
    {"his volleys go through immunity and break shields", HUANGZHONG, BigSkill, PLAIN,
     [](Field& f) { noCriticals(f), afflict(f.right(5), WudiShield), afflict(f.right(6), RoundShield); },
     [](Field& f) { return lost(f.right(5), 645) && !f.right(6).is(RoundShield); }, 1},
    {"the allies whose max HP he raises are drawn at random, one by one", HUANGZHONG, Passive1, PLAIN,
     [](Field& f) { f.battle->dice = loaded({0, 1, 42}); }, [](Field& f) { return f.battle->dice.draw(); }, 42},

    {"Zhurong's stacks stop at five", ZHURONG, NormalAttack, PLAIN,
     [](Field& f) {
         // The six casts here and the row's own make seven, more than enough to fill five stacks.
         // With none the attack takes 345, as the next row shows, so the expected 870 leaves 525
         // for the stacks, or 105 each. A sixth stack would give 975.
         noCriticals(f);
         for (int i = 0; i < 6; ++i) cast(f, NormalAttack);
         // Forgets what the earlier casts did, so that the reading measures the row's own cast
         // alone, made when the stacks are full.
         f.right(5).behitStat = 0;
     },
     [](Field& f) { return lost(f.right(5), 600 + 6 * 45); }, 1, foesIn({4, 5, 6})},
    {"equal numbers give none", ZHURONG, NormalAttack, PLAIN, noCriticals,
     [](Field& f) { return lost(f.right(5), 345); }, 1},
    {"her four knives stun the crippled", ZHURONG, SecondSkill, PLAIN, [](Field& f) { afflict(f.right(5), Canfei); },
     [](Field& f) { return f.right(5).is(Hunmi) ? blows(f, SecondSkill) : 0; }, 4, foesIn({5})},
    {"at half she heals after the last", ZHURONG, SecondSkill, PLAIN, [](Field& f) { hero(f).curHp = 10000; },
     [](Field& f) { return hero(f).curHp + hero(f).curMp; }, 11045 + 90},

    {"Weiyan's full rage goes into his next attack", WEIYAN, NormalAttack, PLAIN,
     [](Field& f) { noCriticals(f), hero(f).addHp({.amount = -6000}), f.right(6).curHp = 15000; },
     [](Field& f) { return lost(f.right(6), 945 + 1500) && hero(f).store.value == 0; }, 1},
    {"awakened and wounded his big skill doubles, and feeds his rage", WEIYAN, BigSkill, PLAIN,
     [](Field& f) { noCriticals(f), hero(f).curHp = 10000; },
     [](Field& f) { return lost(f.right(5), 2490) && about(hero(f).store.value, 747); }, 1, awakened},
    {"he heals himself once", WEIYAN, NormalAttack, PLAIN,
     [](Field& f) { hero(f).curHp = 5000, cast(f, NormalAttack); }, [](Field& f) { return hero(f).curHp; }, 6045},
    {"awakened, rage then comes six times as fast", WEIYAN, NormalAttack, PLAIN, [](Field& f) { hero(f).curHp = 8000; },
     [](Field& f) { return hero(f).addHp({.amount = -100}), hero(f).store.value; }, 180, awakened},

    {"Zhaoyun opens with seven charges, the last of which stuns",
     ZHAOYUN,
     NormalAttack,
     PLAIN,
     {},
     [](Field& f) { return f.right(5).is(Hunmi) ? hero(f).energy.count : 0; },
     7,
     foesIn({5})},
    {"three enemies too many fill his gauge, which is spent at once",
     ZHAOYUN,
     SecondSkill,
     PLAIN,
     {},
     [](Field& f) { return hero(f).is(ZhaoyunShield) && hero(f).energy.count == 0 ? hero(f).cureStat : 0; },
     1045,
     foesIn({1, 2, 3, 4, 5})},
    {"under his shield he heals by all seven hits", ZHAOYUN, SecondSkill, PLAIN,
     [](Field& f) { hero(f).curHp = 1000, afflict(hero(f), ZhaoyunShield); },
     [](Field& f) { return hero(f).curHp - hero(f).damageStat; }, 1000},
    {"later attacks also lock who stands behind", ZHAOYUN, NormalAttack, PLAIN, [](Field& f) { cast(f, NormalAttack); },
     [](Field& f) { return f.right(5).is(Suoding) && !f.right(8).is(Suoding); }, 1, foesIn({2, 5, 8})},
    {"his big skill deals three fifths, and counts each enemy once", ZHAOYUN, BigSkill, PLAIN, noCriticals,
     [](Field& f) { return lost(f.right(6), 387) ? hero(f).energy.count : 0; }, 2},

    {"Jiangwei's big skill pushes, gives him Longyan, and thrusts at an enemy with no more room", JIANGWEI, BigSkill,
     PLAIN, noCriticals, [](Field& f) { return lost(f.right(8), 945 + 2 * (645 * 1.3 + 45)) && f.right(8).is(Hunmi); },
     1, foesIn({5})},
    {"he heals by half of the damage", JIANGWEI, BigSkill, PLAIN,
     [](Field& f) { noCriticals(f), hero(f).curHp = 1000; }, [](Field& f) { return about(hero(f).curHp - 1000, 945); },
     1, foesIn({7, 8})},
    {"a full gauge casts the thrust", JIANGWEI, NormalAttack, PLAIN, [](Field& f) { hero(f).energy.count = 3; },
     [](Field& f) { return hero(f).energy.count == 0 ? blows(f, NormalAttack) : 0; }, 3, foesIn({8})},
    {"his damage grows four times", JIANGWEI, SecondSkill, PLAIN,
     [](Field& f) {
         // Four casts here and the row's own make five, while the expected 4 * 45 = 180 allows
         // four steps of growth. Each thrust pushes the enemy from cell 5 to cell 8, so he is
         // looked up there, healed to survive the next one and then put back. The cell has to be
         // written last: once it is 5 again, right(8) no longer finds him.
         for (int i = 0; i < 4; ++i) cast(f, SecondSkill), f.right(8).curHp = 20000, f.right(8).cell = 5;
     },
     [](Field& f) { return hero(f).damage(Physic).points; }, 4 * 45, foesIn({5})},
    {"under Longyan he revives", JIANGWEI, Passive2, PLAIN, [](Field& f) { cast(f, SecondSkill), slain(f); },
     [](Field& f) { return hero(f).curHp; }, 2045},
    {"without it he stays dead", JIANGWEI, Passive2, PLAIN, slain, [](Field& f) { return hero(f).curHp; }, 0},

    {"Liushan throws twice at the locked", LIUSHAN, NormalAttack, PLAIN, [](Field& f) { afflict(f.right(5), Suoding); },
     [](Field& f) { return f.right(5).is(Tiaoxin) ? blows(f, NormalAttack) : 0; }, 2, foesIn({5})},
    {"one ram locks",
     LIUSHAN,
     BigSkill,
     PLAIN,
     {},
     [](Field& f) { return f.right(5).is(Suoding) && !f.left(6).is(RendeShield) ? blows(f, BigSkill) : 0; },
     1,
     foesIn({5})},
    {"the locked are rammed three times, and then his side is shielded", LIUSHAN, BigSkill, PLAIN,
     [](Field& f) { noCriticals(f), afflict(f.right(5), Suoding); },
     [](Field& f) { return lost(f.right(5), 3 * 1245) ? f.left(6).pool(EPool::Rende).left : 0; }, 2045, foesIn({5})},
    {"he evens out, then heals himself", LIUSHAN, SecondSkill, PLAIN, [](Field& f) { hero(f).curHp = 4001; },
     [](Field& f) { return hero(f).curHp; }, 12001 + 1045},
    {"left alone he strikes with a tenth of his health", LIUSHAN, NormalAttack, PLAIN,
     [](Field& f) { noCriticals(f), f.left(6).curHp = 0; }, [](Field& f) { return lost(f.right(5), 645 + 2045); }, 1,
     foesIn({5})},

    {"Zhangxingcai wounded heals first and strikes a critical", ZHANGXINGCAI, NormalAttack, PLAIN,
     [](Field& f) { hero(f).curHp = 9800; }, [](Field& f) { return lost(f.right(5), 1290) ? hero(f).curHp : 0; },
     9800 + 2045, foesIn({5})},
    {"her sweep grows with her side and stuns the first", ZHANGXINGCAI, BigSkill, PLAIN, noCriticals,
     [](Field& f) { return lost(f.right(9), 690) && f.right(2).is(Hunmi); }, 1, foesIn({2, 9})},
    {"the shields after it grow with Shu",
     ZHANGXINGCAI,
     BigSkill,
     GUANPING,
     {},
     [](Field& f) { return f.left(6).pool(EPool::Common).left; },
     3 * 1045},
    {"under Xuesha each of its hits heals her", ZHANGXINGCAI, BigSkill, PLAIN,
     [](Field& f) { afflict(hero(f), Xuesha); },
     [](Field& f) { return about(hero(f).cureStat - 2045, 2 * (690 + 45)); }, 1},

    {"Guanping charges up first, and then takes less",
     GUANPING,
     NormalAttack,
     PLAIN,
     {},
     [](Field& f) { return blows(f, NormalAttack) == 0 && hero(f).curMp == 80 && about(hit(f, f.right(5)), 406.5); },
     1},
    {"next he casts his second skill", GUANPING, NormalAttack, PLAIN,
     [](Field& f) { noCriticals(f), cast(f, NormalAttack); },
     [](Field& f) { return lost(f.right(5), 945 * 1.3 + 45) && !hero(f).is(Xushi) && !f.right(5).is(Canfei); }, 1},
    {"and cripples who is weaker",
     GUANPING,
     SecondSkill,
     PLAIN,
     {},
     [](Field& f) { return f.right(5).is(Canfei); },
     1,
     stronger},
    {"his big skill stuns in the front column alone",
     GUANPING,
     BigSkill,
     PLAIN,
     {},
     [](Field& f) { return f.right(2).is(Hunmi) && !f.right(8).is(Hunmi) && f.right(8).is(Canfei); },
     1,
     foesIn({2, 8})},

    {"enemies that Guanyinping crippled hurt her less", GUANYINPING, BigSkill, PLAIN, noCriticals,
     [](Field& f) { return lost(f.right(6), 645) && f.right(6).is(Tiaoxin) && about(hit(f, f.right(6)), 406.5); }, 1},
    {"others do not", GUANYINPING, NormalAttack, PLAIN, {}, [](Field& f) { return about(hit(f, f.right(6)), 645); }, 1},
    {"she shields her side",
     GUANYINPING,
     SecondSkill,
     PLAIN,
     {},
     [](Field& f) { return f.left(6).pool(EPool::Common).left + hero(f).cureStat; },
     2045},
    {"outnumbered she heals herself", GUANYINPING, NormalAttack, PLAIN, [](Field& f) { hero(f).curHp = 1000; },
     [](Field& f) { return hero(f).curHp + hero(f).curMp; }, 3045 + 80, foesIn({4, 5, 6})},
};

// Some rows also fix how fractions are rounded. Liushan with 4001 HP and a friend with 20000 have
// 12000.5 each after evening out, and the expected 12001 + 1045 shows that he is rounded up before
// his own heal is added.
TEST(ShuKits, DoWhatTheirSkillsSay) { expectKitCases(kCases); }

// Liushan's big skill is a chain of five lists.
TEST(ShuKits, AStagedBigSkillDarkensTheFieldOnce) {
    // Stands in for the display and keeps a transcript in place of pictures. The order of the
    // words in the string is the order in which the battle made its calls.
    struct : CombatStage {
        std::string seen;
        // Both changes of light come through this one call: a hero means that the field goes dark
        // for his skill, and a null pointer that the light returns.
        void dark(const kxHero* by, const kxBaseSkill*) override { seen += by ? "dark " : "light "; }
        // Adds one word for each unit struck, whoever it is. With a single enemy on the field, the
        // number of words is also the number of rams.
        void behit(const kxHero&, const kxBaseSkill*) override { seen += "hit "; }
    } stage;
    // The stage and the tables are declared before the battle that receives them, so they are
    // destroyed after it and stay valid for as long as it runs.
    CombatTables tables = plainTables();
    // One unit on each side keeps the transcript short: there is no friend to add blows and no
    // second enemy to be struck by the same ram. The battle is built directly, without a Field,
    // because the stage has to be handed over here.
    Battle battle({.RandomSeed = 1, .MaxRound = 20, .Self = {team({{5, LIUSHAN}})}, .Enemy = {team({{5, PLAIN}})}},
                  battleMode(COMBAT_TYPE_FORCE), tables, stage);
    while (!battle.round.curRound) battle.advance(1);
    // The loop above moves in steps of 1 and stops as soon as a round has a number. Nothing may
    // have been written down by now, since the expected text begins with the cast below.
    battle.round.reset();
    // Suoding is what makes the skill long: the table expects one ram at an enemy without it and
    // three at one who has it. It must be on him before the skill starts.
    afflict(*battle.right.at(5), Suoding);
    // Started without waiting, so the clock has to be moved by hand on the next line for the rams
    // to take place.
    execSkill(*battle.left.at(5)->skill(BigSkill));
    // Has to cover the whole chain up to the return of the light, or the last word would be
    // missing from the transcript.
    battle.advance(3600);
    // Comparing the whole text checks number and order at once. If each list of the chain darkened
    // the field anew, "dark" would appear again between the hits, and if the light came back too
    // early, "light" would stand before the last of them. Extra blows after the end would show as
    // well.
    EXPECT_EQ(stage.seen, "dark hit hit hit light ");
}

}  // namespace
}  // namespace kx
