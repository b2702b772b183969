/*
 * Checks the skills of the Wei heroes against exact damage, HP, MP and status values. Rows are put
 * together from small functions of two sorts: those that take a BattleInfo change the line-up a
 * battle is built from, and those that take a Field change the units once they stand on it. The
 * row's skill then runs and its measurement reads the result. Three tests at the end drive a
 * battle themselves, for things that a single cast cannot show: an effect withdrawn from the
 * stage, a tap that may need many turns, and a chain of taps that has to close.
 */
#include "kit_scenes.h"

namespace kx {
namespace {

using namespace scenes;
using enum EStatus;
using enum EAttackType;
using enum EPassiveTriggerType;

// In these tables, units with an odd id deal physical damage and the others magic damage.
constexpr int CAOCAO = 1001, DIANWEI = 1002, GUOJIA = 1003, SIMAYI = 1004, XIAHOUDUN = 1005, XIAHOUYUAN = 1006,
              XUCHU = 1007, LEJIN = 1008, XUHUANG = 1009, XUNYU = 1010, ZHANGLIAO = 1011, ZHANGHE = 1012, YUJIN = 1014,
              CAOREN = 1016, XUNYOU = 1017, CHENGYU = 1018, ZHENJI = 1019, CAOPI = 1020, LIDIAN = 1021;
// Second names for two ids, used where only one trait of the unit counts. CLEVER is the
// intelligence hero that Lidian weakens, OF_WEI the ally that Wei heroes count. Xunyou's big skill
// counts both sides, so his row also puts OF_WEI among the enemies.
constexpr int CLEVER = CHENGYU, OF_WEI = XUCHU;

// A blow at ratio 1 is 600 before its flat value, and gives its victim 1 MP for each 400 begun. Our units start with
// 70 MP, the enemy's with none.

using Step = std::function<void(Field&)>;
// Wraps a preparation so that the damage after it can be written as a plain formula. Criticals go
// off before the extra step runs, because that step may cast skills itself: one Lidian row casts
// three times in its preparation and adds up all the damage as 990 + 1290 + 645.
Step calm(Step more = {}) {  // no criticals
    // Captures by value, since the returned step is kept in the table long after the argument is
    // gone.
    return [=](Field& f) {
        noCriticals(f);
        // The default argument is an empty std::function, and calling one throws.
        if (more) more(f);
    };
}
// Puts Xuruo on the enemies in the given cells. It is built on calm, so criticals are off as well
// and a row need not wrap it again.
Step weakened(std::vector<int> cells) {
    return calm([=](Field& f) {
        for (int cell : cells) afflict(f.right(cell), Xuruo);
    });
}
// Sets the current HP only. The maximum stays at 20000, so the rows for Xuchu get their shares
// from it: 14200 is 71 % and 2000 is 10 %.
Step atHp(double hp) {
    return calm([=](Field& f) { hero(f).curHp = hp; });
}
// One HP is left, so a blow that does damage kills. This object must stay above kCases: globals of
// one file are set up in order, and the table would otherwise copy a step that is still empty.
const Step kEasyKill = calm([](Field& f) { f.right(5).curHp = 1, f.battle->round.curRound = 1; });

// Takes a skill from the hero by entering it at level 0, so that a row can show what the other
// skills do alone. Zhangliao's kill, for example, then brings no further cast, and his normal
// attack counts a single blow.
auto without(int slot) {
    return [=](BattleInfo& info) { entry(info).SkillList[static_cast<std::size_t>(slot)].Level = 0; };
}
// A row has room for one change to the line-up, so this joins two: the hero is awakened and the
// enemies are placed in the given cells.
auto awakeAgainst(std::vector<int> cells) {
    return [=](BattleInfo& info) { awakened(info), foesIn(cells)(info); };
}
// Separates "less than" from "not more than". The hero and the second enemy both get 50 more, so
// the enemy in 5 is below him and the one in 6 is his equal. Xiahouyuan's big skill must stun the
// first and spare the second.
auto aboveFoeIn5(EAttrType type) {  // and level with the one in 6
    return [=](BattleInfo& info) {
        // Holds pointers so that the loop changes the entries themselves and not copies.
        // HeroList[1] needs a second enemy, so this does not fit a line-up with only one.
        for (BattleHero* unit : {&entry(info), &info.Enemy[0].HeroList[1]})
            unit->AttrList.push_back({type, EAttrAdditionType::Fixed, 50});
    };
}

// Like heroMp below, this takes just a Field, so a row can name it as its measurement without a
// lambda.
double heroHp(Field& f) { return hero(f).curHp; }
double heroMp(Field& f) { return hero(f).curMp; }
// Reads the attribute as it stands now, with growth and loss included. After Xiahoudun's big skill
// the enemy's 20000 is down to 16000 and his own is up to 24000, a fifth of 20000 having moved.
double maxHp(const kxHero& unit) { return unit[EAttrType::HP]; }
// Plays a first death as part of the preparation, so that a row can look at what comes after it.
// HP must be 0 before the trigger fires. MP is cleared too, so that what he has later does not
// include his starting 70.
void die(Field& f) {
    hero(f).curHp = hero(f).curMp = 0;
    trigger(f, DeathAttack);
}

// Caopi's board, from cell 1 on: x is black, o white.
Step board(std::string stones) {
    // Character i goes to cell i + 1, and a character other than x or o empties its cell. Cells
    // beyond the end of the string are left as they are. "xo..x..xo" puts black in 1, 5 and 8 and
    // white in 2 and 9. With his target on the black stone in 5, Caopi lifts three stones for 3 *
    // 765 damage, and the two white ones left outnumber black, so his maximum HP grows to 24000.
    return calm([=](Field& f) {
        for (std::size_t i = 0; i < stones.size(); ++i)
            f.battle->right.stones[i + 1] = stones[i] == 'x' ? 1 : stones[i] == 'o' ? 2 : 0;
    });
}
// Colour is 1 or 2. Passing 0 would count the empty entries.
auto stones(Field& f, int colour) { return std::ranges::count(f.battle->right.stones, colour); }
auto laid(Field& f) { return stones(f, 1) + stones(f, 2); }
// The count and the colours have to be set together: the count says how many stones he holds, and
// the first entries of kinds say which colour each has. The count must not exceed the size of
// kinds.
void holdWhite(Field& f, int count) {
    hero(f).energy.count = count;
    std::fill_n(hero(f).energy.kinds.begin(), count, 2);
}

// Damage is written as 600 times the ratio plus flat values, so each part can be checked: Caocao's
// full gauge gives 600 * (1.8 + 5) + 90 = 4170. MP from being hit counts too: Zhangliao's 64 is
// the 60 his victim had plus 4 from a blow above 1200. A measurement of the form "condition ?
// value : 0" folds its conditions into the number, so such a row must expect something other than
// 0, or a failed condition would pass. Titles beginning with "and", "but" or "then" continue the
// row before.
const KitCase kCases[] = {
    {"Caocao gathers a point for each of Wei, and strikes by them", CAOCAO, NormalAttack, OF_WEI, calm(),
     [](Field& f) { return hero(f).energy.count == 2 && lost(f.right(5), 600 * 1.2 + 45); }, 1},
    {"a full gauge casts his big skill and is spent", CAOCAO, NormalAttack, PLAIN,
     calm([](Field& f) { hero(f).energy.count = 7; }),
     [](Field& f) { return hero(f).energy.count == 0 && lost(f.right(5), 600 * (1.8 + 5) + 90); }, 1},
    {"under Tianming he strikes and drains twice", CAOCAO, NormalAttack, PLAIN,
     [](Field& f) { afflict(hero(f), Tianming), afflict(f.right(5), Xuruo), f.right(5).curMp = 50; }, heroMp, 90},
    {"a kill raises the damage of Wei, and charges him for each", CAOCAO, NormalAttack, OF_WEI, kEasyKill,
     [](Field& f) { return f.left(6).damage(Magic).ratio == 0.5 ? hero(f).energy.count : 0; }, 4},
    {"and nobody else", CAOCAO, NormalAttack, PLAIN, kEasyKill, [](Field& f) { return f.left(6).damage(Magic).ratio; }, 0},

    {"Caopi enters with a stone and 5 % for the other of Wei", CAOPI, Passive1, OF_WEI, {},
     [](Field& f) { return hero(f).energy.count == 1 ? hero(f).damage(Magic).ratio : 0; }, 0.05},
    {"he drops all he holds and one more", CAOPI, NormalAttack, PLAIN, [](Field& f) { holdWhite(f, 2); },
     [](Field& f) { return hero(f).energy.count == 0 ? laid(f) : 0; }, 3},
    {"a stone strikes the cross around it", CAOPI, NormalAttack, PLAIN, board("xxxx.xxxx"),
     [](Field& f) { return lost(f.right(2), 345) && lost(f.right(5), 345) && lost(f.right(1), 0); }, 1,
     foesIn({1, 2, 5})},
    {"the board fills up: he keeps his hand, and the big skill lifts the white stone that gave 5 MP a hit", CAOPI, NormalAttack,
     PLAIN, [](Field& f) { board("xxxx.xxxx")(f), holdWhite(f, 2); },
     [](Field& f) { return hero(f).energy.count == 3 && laid(f) == 8 && lost(f.right(5), 345 + 765) ? heroMp(f) : 0; },
     80},
    {"he lifts the colour under his target, a blow for each; more white than black makes him grow", CAOPI, BigSkill, PLAIN,
     board("xo..x..xo"),
     [](Field& f) { return stones(f, 1) == 0 && lost(f.right(5), 3 * 765) ? maxHp(hero(f)) : 0; }, 24000},
    {"else he heals", CAOPI, BigSkill, PLAIN, [](Field& f) { board("x...o")(f), hero(f).curHp = 1000; }, heroHp, 1545},
    {"with no stone under it he plays instead", CAOPI, BigSkill, PLAIN, {}, laid, 1},
    {"his second skill fills his hand, which strengthens him", CAOPI, SecondSkill, PLAIN, [](Field& f) { holdWhite(f, 3); },
     [](Field& f) { return hero(f).damage(Magic).ratio == 0.5 ? laid(f) : 0; }, 5},

    {"Caoren heals all by his own HP, and gives Wei MP", CAOREN, BigSkill, OF_WEI, [](Field& f) { f.left(6).curHp = 100; },
     [](Field& f) { return f.left(6).curHp == 2145 && f.left(6).is(RoundShield) ? f.left(6).curMp : 0; }, 100},
    {"he takes less from a physical attacker and weakens him", CAOREN, Passive1, PLAIN, {},
     [](Field& f) { return about(hit(f, f.right(5)), 645 * 0.8 - 45) && f.right(5).is(Xuruo); }, 1},
    {"one weakened already loses a section's share of 20 MP, at the first hit alone", CAOREN, Passive1, PLAIN, weakened({5}),
     [](Field& f) {
         // Enemies start with no MP, so there would be nothing to take.
         f.right(5).curMp = 50;
         TestAct thrice(f.right(5), {.sections = 3}, true);
         // Two hits of the same act, of which only the first may cost MP. A third of 20 is 6.67,
         // and the expected 43 means that 7 were taken from 50; a second payment would leave 36.
         calcDamage(*thrice.act, hero(f)), calcDamage(*thrice.act, hero(f));
         return f.right(5).curMp;
     }, 43},
    {"an attack no higher than his defence is not reduced", CAOREN, Passive1, PLAIN,
     [](Field& f) { hero(f).addAttr(EAttrType::PhysicDefend, 600); },
     [](Field& f) { return about(hit(f, f.right(5)), 1000 / 4.25 + 45) && !f.right(5).is(Xuruo); }, 1},
    {"a magic attack is only reduced", CAOREN, Passive1, PLAIN, {},
     [](Field& f) { return about(hit(f, f.right(5)), 645 * 0.8 - 45) && !f.right(5).is(Xuruo); }, 1,
     foesIn({5}, XUNYU)},

    {"Chengyu's passive doubles when he is awakened", CHENGYU, NormalAttack, PLAIN, calm(),
     [](Field& f) { return lost(f.right(6), 600 * 0.42 + 45 + 90); }, 1, awakened},
    {"his big skill doubles against two", CHENGYU, BigSkill, PLAIN, calm(),
     [](Field& f) { return lost(f.right(6), 600 * 1.4 + 90); }, 1},
    {"and against three from the moment one falls", CHENGYU, BigSkill, PLAIN, calm([](Field& f) { f.right(6).curHp = 1; }),
     [](Field& f) { return lost(f.right(4), 465 / 3.0 + 2 * 930 / 3.0); }, 1, foesIn({4, 5, 6})},
    {"awakened he drains 20 from each of a line", CHENGYU, SecondSkill, PLAIN,
     [](Field& f) { hero(f).curMp = 0, f.right(2).curMp = f.right(8).curMp = f.right(6).curMp = 50; }, heroMp, 40,
     awakeAgainst({2, 6, 8})},

    {"Dianwei deals more and takes less with few against many", DIANWEI, NormalAttack, PLAIN, {},
     [](Field& f) { return hero(f).damage(Physic).ratio == 0.5 && hero(f).damage(Physic).factor == 0.5; }, 1,
     foesIn({1, 2, 3, 4})},
    {"against few he only takes less", DIANWEI, SecondSkill, PLAIN, {},
     [](Field& f) { return hero(f).damage(Physic).ratio == 0 && hero(f).damage(Physic).factor == 0.5; }, 1},
    {"after a kill he casts his second skill without the first passive", DIANWEI, BigSkill, PLAIN, kEasyKill,
     [](Field& f) { return hero(f).is(RoundShield) && hero(f).damage(Physic).factor == 1; }, 1},
    {"and grows once a round", DIANWEI, BigSkill, PLAIN, [](Field& f) { kEasyKill(f), cast(f, BigSkill), f.right(6).curHp = 1; },
     [](Field& f) { return hero(f).damage(Physic).ratio; }, 0.3},

    {"Guojia heals by no more than the enemy with most HP has", GUOJIA, SecondSkill, PLAIN,
     [](Field& f) { f.left(6).curHp = 1000, f.right(5).curHp = 100, f.right(6).curHp = 150; },
     [](Field& f) { return f.left(6).curHp; }, 1150},
    {"his death restores his friend, and himself for a while", GUOJIA, Passive1, PLAIN,
     [](Field& f) { hero(f).curHp = hero(f).curMp = f.left(6).curMp = 0, f.left(6).curHp = 1000; },
     [](Field& f) {
         // The preparation set the MP of both to 0 and the friend's HP to 1000, so the 50 MP each
         // and the 1045 HP gained come from this passive alone. Guojia's own 20000 HP goes with
         // Chuisi, which marks that his return does not last.
         return f.left(6).curHp == 2045 && f.left(6).curMp == 50 && heroHp(f) == 20000 && heroMp(f) == 50 &&
                hero(f).is(Chuisi) && hero(f).damage(Magic).ratio == 0.5;
     }, 1},
    {"then his big skill is critical", GUOJIA, BigSkill, PLAIN, die,
     [](Field& f) { return lost(f.right(5), 1290) && lost(f.right(6), 1290); }, 1},
    {"the second death is his last", GUOJIA, Passive1, PLAIN, [](Field& f) { die(f), hero(f).curHp = 0; }, heroHp, 0},

    {"Lejin awakened drains weakened enemies at each of three blows", LEJIN, BigSkill, PLAIN,
     [](Field& f) { weakened({5})(f), f.right(5).curMp = 70; }, [](Field& f) { return f.right(5).curMp; }, 70 + 6 - 60,
     awakened},
    {"he locks the most wounded", LEJIN, SecondSkill, PLAIN, [](Field& f) { f.right(6).curHp = 9000; },
     [](Field& f) { return f.right(6).is(Suoding); }, 1},
    {"he heals before a blow, and by a fifth after a kill", LEJIN, NormalAttack, PLAIN,
     [](Field& f) { kEasyKill(f), hero(f).curHp = 1000; }, heroHp, 1000 + 145 + 4000},

    {"Lidian braced strikes a harder critical, and again to stun", LIDIAN, NormalAttack, PLAIN, [](Field& f) { cast(f, SecondSkill); },
     [](Field& f) { return lost(f.right(5), 2 * 2 * (900 + 90)) && f.right(5).is(Hunmi); }, 1},
    {"which spends it", LIDIAN, NormalAttack, PLAIN,
     [](Field& f) { cast(f, SecondSkill), cast(f, NormalAttack), noCriticals(f), f.right(5).behitStat = 0; },
     [](Field& f) { return lost(f.right(5), 645); }, 1},
    {"so does a big skill without a follow-up, but a plain normal attack does not", LIDIAN, NormalAttack, PLAIN,
     calm([](Field& f) { cast(f, SecondSkill), cast(f, NormalAttack), cast(f, BigSkill); }),
     [](Field& f) { return lost(f.right(5), 990 + 1290 + 645); }, 1},
    {"his big skill pursues the most wounded of the line", LIDIAN, BigSkill, PLAIN,
     [](Field& f) { hero(f).nextMustViolent = true, f.right(8).curHp = 15000; },
     [](Field& f) { return f.right(8).is(Hunmi) && !f.right(5).is(Hunmi); }, 1, foesIn({5, 8})},
    {"he weakens intelligence heroes and heals himself", LIDIAN, NormalAttack, PLAIN, atHp(1000),
     [](Field& f) { return f.right(5).is(Xuruo) ? heroHp(f) : 0; }, 2045, foesIn({5}, CLEVER)},
    {"he strikes his taunter once more as he shakes him off", LIDIAN, NormalAttack, PLAIN,
     calm([](Field& f) { f.battle->buffs.give(f.right(6), hero(f), Tiaoxin); }),
     [](Field& f) { return !hero(f).is(Tiaoxin) && lost(f.right(6), 645 * 1.5 + 45); }, 1},

    {"Simayi weakens whoever has most MP", SIMAYI, NormalAttack, PLAIN, [](Field& f) { f.right(6).curMp = 9; },
     [](Field& f) { return f.right(6).is(Xuruo) && !f.right(6).is(Chenmo); }, 1},
    {"and silences him the second time", SIMAYI, NormalAttack, PLAIN, weakened({5}),
     [](Field& f) { return f.right(5).is(Chenmo); }, 1},
    {"his big skill is double on weakened enemies", SIMAYI, BigSkill, PLAIN, weakened({5}),
     [](Field& f) { return lost(f.right(5), 1245 * 1.75 + 45) && lost(f.right(6), 645 * 1.5 + 45); }, 1},
    {"only full MP adds to what he entered with", SIMAYI, SecondSkill, PLAIN,
     [](Field& f) { hero(f).curMp = 49, cast(f, SecondSkill), hero(f).curMp = 50; },
     [](Field& f) { return hero(f).nextMustViolent ? hero(f).damage(Magic).ratio : 0; }, 0.5 + 0.5},
    {"each weakened enemy lowers the damage he takes, and his attacker pays what MP he has", SIMAYI, Passive2, PLAIN, weakened({5, 6}),
     [](Field& f) {
         // The blow is judged before the MP values are changed for the second half of the row. 645
         // * 0.7 - 90 is 361.5.
         bool sheltered = about(hit(f, f.right(5)), 645 * 0.7 - 90);
         // The attacker has just 4 MP, to show that he pays no more than he has. Simayi starts
         // from 0, so his MP afterwards is exactly what was paid.
         hero(f).curMp = 0, f.right(5).curMp = 4;
         trigger(f, Beattacked);
         return sheltered ? heroMp(f) : 0;
     }, 4},

    {"Xiahoudun tears a fifth of his own max HP, and strikes by as much", XIAHOUDUN, BigSkill, PLAIN, calm(),
     [](Field& f) { return maxHp(f.right(5)) == 16000 && lost(f.right(5), 4000) ? heroHp(f) : 0; }, 24000},
    {"he gains three times, also from the immune", XIAHOUDUN, BigSkill, PLAIN,
     [](Field& f) {
         // Xiahoudun's id is odd, so his damage is physical and this enemy takes none of it. The
         // growth must come all the same.
         f.right(5).set(ImmunePhysic, true);
         // Three casts here and the row's own make four, yet the expected value has the factor 1.2
         // only three times, 34560 in all. The fourth must add nothing. The measurement rounds
         // because repeated multiplication leaves a small error.
         for (int i = 0; i < 3; ++i) cast(f, BigSkill);
     }, [](Field& f) { return std::round(maxHp(hero(f))); }, 20000 * 1.2 * 1.2 * 1.2, foesIn({5})},
    {"he enters with less damage taken for each Wei ally", XIAHOUDUN, Passive1, OF_WEI, {},
     [](Field& f) { return about(hit(f, f.right(5)), 645 * 0.8 - 90) && lost(f.right(5), 0); }, 1},
    {"and throws back what he takes off the blows of attackers with a debuff", XIAHOUDUN, Passive1, PLAIN, weakened({5}),
     [](Field& f) { return about(hit(f, f.right(5)), 471) && lost(f.right(5), 645 - 471); }, 1, without(Passive2)},

    {"Xiahouyuan's three arrows break immunity", XIAHOUYUAN, NormalAttack, PLAIN,
     calm([](Field& f) { afflict(f.right(5), WudiShield); }),
     [](Field& f) { return lost(f.right(5), 3 * (600 * 0.48 + 90)); }, 1, foesIn({5})},
    {"he does not wait for arrows that had nobody to fly at", XIAHOUYUAN, NormalAttack, PLAIN,
     [](Field& f) {  // who dies while the first arrow flies
         // The death is queued on the battle's own runner, so it comes in battle time, during the
         // row's attack. Were the only enemy dead from the start, there would be no target for the
         // first arrow.
         f.battle->runner().add(f.battle->air, steps().wait((33_f).quanta).call([&f] { f.right(2).curHp = 0; }));
     },
     [](Field& f) { return blows(f, NormalAttack); }, 0, foesIn({2})},
    {"at 30 % his arrow is critical, and strips the shield", XIAHOUYUAN, SecondSkill, PLAIN,
     [](Field& f) { f.right(6).curHp = 6000, afflict(f.right(6), RoundShield); },
     [](Field& f) { return lost(f.right(6), 2 * (600 * 2.4 + 90) * 0.7) && !f.right(6).is(RoundShield); }, 1},
    {"his big skill stuns those of less strength", XIAHOUYUAN, BigSkill, PLAIN, [](Field& f) { f.right(6).curHp = 9000; },
     [](Field& f) { return f.right(5).is(Hunmi) && !f.right(6).is(Hunmi); }, 1, aboveFoeIn5(EAttrType::STR)},
    {"his death takes all MP and a quarter of the damage", XIAHOUYUAN, Passive2, PLAIN,
     [](Field& f) { hero(f).curHp = 0, f.right(6).curMp = 95; },
     [](Field& f) { return f.right(6).curMp == 0 ? f.right(6).damage(Physic).ratio : 0; }, -0.25},

    {"Xuchu strikes once at 71 %", XUCHU, NormalAttack, PLAIN, atHp(14200), [](Field& f) { return lost(f.right(5), 645); }, 1},
    {"four times at 10 %, each harder, in the time he is given", XUCHU, NormalAttack, PLAIN,
     [](Field& f) { atHp(2000)(f), f.tables.skills[XUCHU * 10 + 4] = {}; },
     [](Field& f) { return lost(f.right(5), 4 * (720 + 45)); }, 1},
    {"he weakens those with less HP", XUCHU, SecondSkill, PLAIN, [](Field& f) { atHp(15000)(f), f.right(6).curHp = 15000; },
     [](Field& f) { return f.right(6).is(Xuruo) && !f.right(5).is(Xuruo) && f.right(5).is(Tiaoxin); }, 1},
    {"below half he gains his shield, and heals from the next turn on", XUCHU, SecondSkill, PLAIN,
     [](Field& f) { hero(f).curHp = 9800, cast(f, SecondSkill); }, heroHp, 9800 + 6045},
    {"but once", XUCHU, SecondSkill, PLAIN,
     [](Field& f) { hero(f).curHp = 9800, cast(f, SecondSkill), f.battle->buffs.remove(hero(f), XuchuShield); },
     [](Field& f) { return hero(f).is(XuchuShield); }, 0},

    {"Xuhuang shields himself after hitting weakened enemies, then grows", XUHUANG, NormalAttack, PLAIN, weakened({5, 6}),
     [](Field& f) { return hero(f).pool(EPool::Xuhuang).left == 4000 ? std::round(maxHp(hero(f))) : 0; }, 22045},
    {"six times at most", XUHUANG, SecondSkill, PLAIN,
     [](Field& f) {
         // Starting from 0 leaves only what the skill gives. Six casts here and the row's own make
         // seven, but 60 is six gains of 10, so the last one must give nothing.
         hero(f).curMp = 0;
         for (int i = 0; i < 6; ++i) cast(f, SecondSkill);
     }, heroMp, 60},
    {"he silences the rearmost of the line", XUHUANG, BigSkill, PLAIN, {},
     [](Field& f) { return f.right(8).is(Chenmo) && !f.right(5).is(Chenmo); }, 1, foesIn({5, 8})},
    {"a friend gets what his shield held before", XUHUANG, SecondSkill, PLAIN, [](Field& f) { cast(f, BigSkill); },
     [](Field& f) { return hero(f).pool(EPool::Xuhuang).left == 8000 ? f.left(6).pool(EPool::Xuhuang).left : 0; },
     4000},

    {"Xunyou's twelfth point becomes a strike at all enemies, which starts to fill the gauge again", XUNYOU, SecondSkill, PLAIN,
     calm([](Field& f) { hero(f).energy.count = 11; }),
     [](Field& f) { return lost(f.right(6), 345) ? hero(f).energy.count : 0; }, 2},
    {"he takes MP from each who was weakened before", XUNYOU, NormalAttack, PLAIN,
     [](Field& f) { weakened({6})(f), f.right(5).curMp = f.right(6).curMp = 50; }, heroMp, 75},
    {"his big skill strikes one enemy once, by the heroes of Wei on both sides", XUNYOU, BigSkill, OF_WEI, calm(),
     [](Field& f) { return lost(f.right(5), 600 * 2.1 + 45); }, 1, foesIn({5}, OF_WEI)},
    {"a weakened attacker gives him two points and heals him", XUNYOU, Passive2, PLAIN,
     [](Field& f) { weakened({5})(f), hero(f).lastAttacker = &f.right(5), hero(f).curHp = 1000; },
     [](Field& f) { return hero(f).energy.count == 2 ? heroHp(f) : 0; }, 1545},

    {"Xunyu deals more for each weakened enemy before he strikes", XUNYU, SecondSkill, PLAIN,
     [](Field& f) { weakened({5, 6})(f), hero(f).curMp = 0; },
     [](Field& f) { return lost(f.right(5), 1245 * (1.2 + 0.25) + 90) ? heroMp(f) : 0; }, 50},
    {"they lower the damage he takes and give him MP", XUNYU, Passive2, PLAIN, weakened({5, 6}),
     [](Field& f) { return heroMp(f) == 80 && about(hit(f, f.right(5)), 645 * 0.7 - 90); }, 1},
    {"without them nothing does", XUNYU, Passive2, PLAIN, {},
     [](Field& f) { return heroMp(f) == 70 && about(hit(f, f.right(5)), 645); }, 1},

    {"Yujin cleanses only the first ally with a debuff", YUJIN, SecondSkill, PLAIN,
     [](Field& f) { afflict(hero(f), Xuruo), afflict(f.left(6), Xuruo); },
     [](Field& f) { return !hero(f).is(Xuruo) && f.left(6).is(Xuruo) ? hero(f).damage(Magic).ratio : 0; }, 0.2},
    {"awakened, his second skill gives MP and a sure critical", YUJIN, SecondSkill, PLAIN, {},
     [](Field& f) { return hero(f).nextMustViolent ? heroMp(f) : 0; }, 100, awakened},
    {"his big skill heals him, and raises his damage only against a target above half HP", YUJIN, BigSkill, PLAIN,
     [](Field& f) { hero(f).curHp = 1000, f.right(5).curHp = 10000; },
     [](Field& f) { return hero(f).damage(Physic).ratio == 0 ? heroHp(f) : 0; }, 5000, awakened},
    {"he also revives if he dies by the damage that he gets back", YUJIN, NormalAttack, PLAIN,
     [](Field& f) { afflict(hero(f), Xuruo), hero(f).curHp = 1; },
     [](Field& f) { return settle(f), hero(f).curHp > 1; }, 1, foesIn({5}, XIAHOUDUN)},
    {"he revives with half HP, and gives the living allies MP", YUJIN, Passive1, PLAIN,
     [](Field& f) { hero(f).curHp = hero(f).curMp = 0; },
     [](Field& f) { return f.left(6).curMp == 90 && heroMp(f) == 0 ? heroHp(f) : 0; }, 10045, awakened},

    {"Zhanghe locks with the first of four stabs", ZHANGHE, BigSkill, PLAIN, calm(),
     [](Field& f) { return f.right(5).is(Suoding) && blows(f, BigSkill) == 4 && lost(f.right(5), 1245); }, 1},
    {"awakened, a kill casts his big skill for all his MP", ZHANGHE, NormalAttack, PLAIN,
     calm([](Field& f) { f.right(5).curHp = 500; }),
     [](Field& f) { return heroMp(f) == 0 && lost(f.right(6), 2490 / 4.0 * (1 + 3 * 1.25)); }, 1, awakened},
    {"he keeps it when nobody is left", ZHANGHE, NormalAttack, PLAIN, calm([](Field& f) { f.right(5).curHp = 500; }),
     [](Field& f) { return hero(f).destination ? 0 : heroMp(f); }, 100, awakeAgainst({5})},
    {"cast for its own sake, it leaves him what a Rende shield gives", ZHANGHE, BigSkill, PLAIN,
     [](Field& f) { hero(f).curMp = 0, f.battle->buffs.give(hero(f), hero(f), RendeShield, 100); }, heroMp, 10},
    {"against four his extra stab is a double critical", ZHANGHE, Passive2, PLAIN, {},
     [](Field& f) { return lost(f.right(1), 2 * (240 + 90)); }, 1, awakeAgainst({1, 2, 3, 4})},
    {"he gets up with 10 HP behind a shield", ZHANGHE, Passive1, PLAIN, [](Field& f) { hero(f).curHp = 0; },
     [](Field& f) { return heroHp(f) == 10 && hero(f).playDiedAim ? hero(f).pool(EPool::Common).left : 0; }, 10045},

    {"Zhangliao's kill casts a harder big skill", ZHANGLIAO, NormalAttack, PLAIN, kEasyKill,
     [](Field& f) { return lost(f.right(6), 600 * 3.9 + 90); }, 1},
    {"not without his last passive", ZHANGLIAO, NormalAttack, PLAIN, kEasyKill, [](Field& f) { return blows(f, NormalAttack); }, 1,
     without(Passive2)},
    {"the big skill goes on while it kills", ZHANGLIAO, BigSkill, PLAIN,
     calm([](Field& f) { f.right(4).curHp = f.right(5).curHp = 1; }),
     [](Field& f) { return lost(f.right(4), 1845) && lost(f.right(5), 2430) ? blows(f, BigSkill) : 0; }, 3, foesIn({4, 5, 6})},
    {"he takes all MP, also what his blow gave", ZHANGLIAO, SecondSkill, PLAIN,
     calm([](Field& f) { hero(f).curMp = 0, f.right(6).curMp = 60; }), heroMp, 64},
    {"a physical hit heals him and costs the attacker MP", ZHANGLIAO, Passive1, PLAIN,
     [](Field& f) { hero(f).curHp = 1000, hero(f).lastAttacker = &f.right(6), f.right(6).curMp = 25; },
     [](Field& f) { return f.right(6).curMp == 15 ? heroHp(f) : 0; }, 1145},

    {"Zhenji weakens enemies with less intelligence, with three whole blows", ZHENJI, BigSkill, PLAIN, calm(),
     [](Field& f) { return f.right(5).is(Xuruo) && lost(f.right(6), 3 * 645); }, 1, aboveFoeIn5(EAttrType::INT)},
    {"her second skill stops at the first who is not weakened", ZHENJI, SecondSkill, PLAIN, weakened({1, 3}),
     [](Field& f) { return lost(f.right(2), 1245) ? blows(f, SecondSkill) : 0; }, 2, foesIn({1, 2, 3, 4})},
    {"she returns immune", ZHENJI, Passive2, PLAIN, [](Field& f) { hero(f).curHp = 0; },
     [](Field& f) { return hit(f, f.right(5)) == 0 ? heroHp(f) : 0; }, 2045},
    {"and then raises a fallen friend", ZHENJI, NormalAttack, PLAIN, [](Field& f) { die(f), f.left(6).curHp = 0; },
     [](Field& f) { return f.left(6).curHp; }, 2045},
    {"not before", ZHENJI, NormalAttack, PLAIN, [](Field& f) { f.left(6).curHp = 0; },
     [](Field& f) { return f.left(6).curHp; }, 0},
};

TEST(KitsOfWei, DoWhatTheirDescriptionsSay) { expectKitCases(kCases); }

// Uses a stage that keeps a balance of lasting effects. The balance must reach 1 while Zhenji
// fights normally and return to 0 when her big skill interrupts her.
TEST(KitsOfWei, ZhenjisEffectLeavesTheFieldWhenHerBigSkillCutsIn) {
    struct Watcher : CombatStage {
        int staying = 0;
        void effect(const EffectCue& cue) override {
            // Each comparison counts as 1 or 0, so a cue that stays adds one, a cue that leaves
            // takes one away, and other cues change nothing.
            staying += (cue.span == EffectCue::Stays) - (cue.span == EffectCue::Leaves);
        }
    } stage;
    CombatTables tables = plainTables();
    Battle battle({.MaxRound = 20, .Self = {team({{5, ZHENJI}})}, .Enemy = {team({{5, PLAIN}})}},
                  battleMode(COMBAT_TYPE_FORCE), tables, stage, {.playerLevel = 1});
    while (stage.staying == 0 && battle.now < Time(100)) battle.advance(1);
    // The loop above also ends when time runs out, so this makes sure that an effect is really on
    // the field before the interruption.
    ASSERT_EQ(stage.staying, 1);
    // Gives her the MP for the big skill, which is then started directly without waiting for her
    // turn.
    battle.left.at(5)->curMp = 100;
    ASSERT_TRUE(battle.left.at(5)->checkAndExecBigSkill());
    // No time passes between the cast and this check, so the effect has to be withdrawn within the
    // call itself.
    EXPECT_EQ(stage.staying, 0);
}

// Zhanghe attacks a boss again and again until the timed tap has been offered, with his extra
// stabs coming in between. The boss has 1e7 HP so that he outlasts up to 100 attacks.
TEST(KitsOfWei, AnExtraStabDoesNotCostZhangheTheTimedTap) {
    Field f;
    f.start({{5, ZHANGHE}}, {{.cell = 5, .templateId = PLAIN, .hp = 1e7, .state = EBattleHeroState::Boss}},
            COMBAT_TYPE_FORCE, {.playerLevel = 10});
    // The round is fixed at 1, and that is the number the loop and the final check look for in
    // lastQteLeftRound.
    f.still().round.curRound = 1;
    // One attack need not bring the tap, so the loop tries up to 100 times and stops as soon as it
    // has come.
    for (int turn = 0; turn < 100 && hero(f).lastQteLeftRound != 1; ++turn) cast(f, NormalAttack);
    // Tells a tap that came from a loop that merely ran out of turns.
    EXPECT_EQ(hero(f).lastQteLeftRound, 1);
}

// While a chain of taps is open no big skill may start, and its target does not fall.
TEST(KitsOfWei, AStoneThatMissesEndsAChainOfTaps) {
    // The chain is set up by hand and Caopi is made to play one stone that cannot reach his
    // target. The chain has to close although nobody was hit, since a chain left open would go on
    // blocking big skills.
    Field f;
    Battle& battle = f.start({{5, CAOPI}}, {{1, PLAIN}});
    f.still().round.curRound = 1;
    // Only cell 9 is free, so the next stone must go there. A stone strikes its own cell and the
    // cross around it, which does not reach the enemy in cell 1.
    board("xxxxxxxx.")(f);
    // Opens the chain as if a tap had just been made in round 1, the round set above.
    hero(f).qteTarget = &f.right(1), hero(f).lastQteLeftRound = 1;
    hero(f).roundBeginRedo();
    // Leaves time for the stone to be laid and its blow to end before the board is counted.
    battle.advance(3000);
    // Eight stones were there already, so nine prove that he did play. Without this, the next
    // check could pass with no stone laid at all.
    EXPECT_EQ(laid(f), 9);
    EXPECT_EQ(battle.getQteTarget(), nullptr);
}

}  // namespace
}  // namespace kx
