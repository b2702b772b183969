#include "kit_scenes.h"

namespace kx {
namespace {

using namespace scenes;
using enum EStatus;
using enum EAttackType;
using enum EPassiveTriggerType;

// Here units with an odd number strike with weapons, the others with spells.
constexpr int CAOCAO = 1001, DIANWEI = 1002, GUOJIA = 1003, SIMAYI = 1004, XIAHOUDUN = 1005, XIAHOUYUAN = 1006,
              XUCHU = 1007, LEJIN = 1008, XUHUANG = 1009, XUNYU = 1010, ZHANGLIAO = 1011, ZHANGHE = 1012, YUJIN = 1014,
              CAOREN = 1016, XUNYOU = 1017, CHENGYU = 1018, ZHENJI = 1019, CAOPI = 1020, LIDIAN = 1021;
constexpr int CLEVER = CHENGYU, OF_WEI = XUCHU;

// A blow at ratio 1 is 600 before its flat value, and gives its victim 1 MP for each 400 begun. Our units start with
// 70 MP, the enemy's with none.

using Step = std::function<void(Field&)>;
Step calm(Step more = {}) {  // no criticals
    return [=](Field& f) {
        noCriticals(f);
        if (more) more(f);
    };
}
Step weakened(std::vector<int> cells) {
    return calm([=](Field& f) {
        for (int cell : cells) afflict(f.right(cell), Xuruo);
    });
}
Step atHp(double hp) {
    return calm([=](Field& f) { hero(f).curHp = hp; });
}
const Step kEasyKill = calm([](Field& f) { f.right(5).curHp = 1, f.battle->round.curRound = 1; });

auto without(int slot) {
    return [=](BattleInfo& info) { entry(info).SkillList[static_cast<std::size_t>(slot)].Level = 0; };
}
auto awakeAgainst(std::vector<int> cells) {
    return [=](BattleInfo& info) { awakened(info), foesIn(cells)(info); };
}
auto aboveFoeIn5(EAttrType type) {  // and level with the one in 6
    return [=](BattleInfo& info) {
        for (BattleHero* unit : {&entry(info), &info.Enemy[0].HeroList[1]})
            unit->AttrList.push_back({type, EAttrAdditionType::Fixed, 50});
    };
}

double heroHp(Field& f) { return hero(f).curHp; }
double heroMp(Field& f) { return hero(f).curMp; }
double maxHp(const kxHero& unit) { return unit[EAttrType::HP]; }
void die(Field& f) {
    hero(f).curHp = hero(f).curMp = 0;
    trigger(f, DeathAttack);
}

// Caopi's board, from cell 1 on: x is black, o white.
Step board(std::string stones) {
    return calm([=](Field& f) {
        for (std::size_t i = 0; i < stones.size(); ++i)
            f.battle->right.stones[i + 1] = stones[i] == 'x' ? 1 : stones[i] == 'o' ? 2 : 0;
    });
}
auto stones(Field& f, int colour) { return std::ranges::count(f.battle->right.stones, colour); }
auto laid(Field& f) { return stones(f, 1) + stones(f, 2); }
void holdWhite(Field& f, int count) {
    hero(f).energy.count = count;
    std::fill_n(hero(f).energy.kinds.begin(), count, 2);
}

const KitCase kCases[] = {
    {"Caocao gathers a point for each of Wei, and strikes by them", CAOCAO, 0, OF_WEI, calm(),
     [](Field& f) { return hero(f).energy.count == 2 && lost(f.right(5), 600 * 1.2 + 45); }, 1},
    {"a full counter looses his big skill and is spent", CAOCAO, 0, PLAIN,
     calm([](Field& f) { hero(f).energy.count = 7; }),
     [](Field& f) { return hero(f).energy.count == 0 && lost(f.right(5), 600 * (1.8 + 5) + 90); }, 1},
    {"under the mandate he strikes and drains twice", CAOCAO, 0, PLAIN,
     [](Field& f) { afflict(hero(f), Tianming), afflict(f.right(5), Xuruo), f.right(5).curMp = 50; }, heroMp, 90},
    {"a kill rallies Wei, and charges him for each", CAOCAO, 0, OF_WEI, kEasyKill,
     [](Field& f) { return f.left(6).damage(Magic).ratio == 0.5 ? hero(f).energy.count : 0; }, 4},
    {"and nobody else", CAOCAO, 0, PLAIN, kEasyKill, [](Field& f) { return f.left(6).damage(Magic).ratio; }, 0},

    {"Caopi enters with a stone and 5 % for the other of Wei", CAOPI, 3, OF_WEI, {},
     [](Field& f) { return hero(f).energy.count == 1 ? hero(f).damage(Magic).ratio : 0; }, 0.05},
    {"he drops all he holds and one more", CAOPI, 0, PLAIN, [](Field& f) { holdWhite(f, 2); },
     [](Field& f) { return hero(f).energy.count == 0 ? laid(f) : 0; }, 3},
    {"a stone strikes the cross around it", CAOPI, 0, PLAIN, board("xxxx.xxxx"),
     [](Field& f) { return lost(f.right(2), 345) && lost(f.right(5), 345) && lost(f.right(1), 0); }, 1,
     foesIn({1, 2, 5})},
    {"the board fills up: he keeps his hand, and the big skill lifts the white stone that gave 5 MP a hit", CAOPI, 0,
     PLAIN, [](Field& f) { board("xxxx.xxxx")(f), holdWhite(f, 2); },
     [](Field& f) { return hero(f).energy.count == 3 && laid(f) == 8 && lost(f.right(5), 345 + 765) ? heroMp(f) : 0; },
     80},
    {"he lifts the colour under his target, a blow for each; more white than black makes him grow", CAOPI, 1, PLAIN,
     board("xo..x..xo"),
     [](Field& f) { return stones(f, 1) == 0 && lost(f.right(5), 3 * 765) ? maxHp(hero(f)) : 0; }, 24000},
    {"else he heals", CAOPI, 1, PLAIN, [](Field& f) { board("x...o")(f), hero(f).curHp = 1000; }, heroHp, 1545},
    {"with no stone under it he plays instead", CAOPI, 1, PLAIN, {}, laid, 1},
    {"pondering fills his hand, which strengthens him", CAOPI, 2, PLAIN, [](Field& f) { holdWhite(f, 3); },
     [](Field& f) { return hero(f).damage(Magic).ratio == 0.5 ? laid(f) : 0; }, 5},

    {"Caoren heals all by his own HP, and gives Wei morale", CAOREN, 1, OF_WEI, [](Field& f) { f.left(6).curHp = 100; },
     [](Field& f) { return f.left(6).curHp == 2145 && f.left(6).is(RoundShield) ? f.left(6).curMp : 0; }, 100},
    {"he blunts a weapon and weakens its bearer", CAOREN, 3, PLAIN, {},
     [](Field& f) { return about(hit(f, f.right(5)), 645 * 0.8 - 45) && f.right(5).is(Xuruo); }, 1},
    {"one weakened already loses a section's share of 20 MP, at the first hit alone", CAOREN, 3, PLAIN, weakened({5}),
     [](Field& f) {
         f.right(5).curMp = 50;
         TestAct thrice(f.right(5), {.sections = 3}, true);
         calcDamage(*thrice.act, hero(f)), calcDamage(*thrice.act, hero(f));
         return f.right(5).curMp;
     }, 43},
    {"an attack no higher than his defence is not blunted", CAOREN, 3, PLAIN,
     [](Field& f) { hero(f).addAttr(EAttrType::PhysicDefend, 600); },
     [](Field& f) { return about(hit(f, f.right(5)), 1000 / 4.25 + 45) && !f.right(5).is(Xuruo); }, 1},
    {"a spell is blunted without more", CAOREN, 3, PLAIN, {},
     [](Field& f) { return about(hit(f, f.right(5)), 645 * 0.8 - 45) && !f.right(5).is(Xuruo); }, 1,
     foesIn({5}, XUNYU)},

    {"Chengyu's passive doubles when he is awakened", CHENGYU, 0, PLAIN, calm(),
     [](Field& f) { return lost(f.right(6), 600 * 0.42 + 45 + 90); }, 1, awakened},
    {"his big skill doubles against two", CHENGYU, 1, PLAIN, calm(),
     [](Field& f) { return lost(f.right(6), 600 * 1.4 + 90); }, 1},
    {"and against three from the moment one falls", CHENGYU, 1, PLAIN, calm([](Field& f) { f.right(6).curHp = 1; }),
     [](Field& f) { return lost(f.right(4), 465 / 3.0 + 2 * 930 / 3.0); }, 1, foesIn({4, 5, 6})},
    {"awakened he drains 20 from each of a line", CHENGYU, 2, PLAIN,
     [](Field& f) { hero(f).curMp = 0, f.right(2).curMp = f.right(8).curMp = f.right(6).curMp = 50; }, heroMp, 40,
     awakeAgainst({2, 6, 8})},

    {"Dianwei is fierce and tough with few against many", DIANWEI, 0, PLAIN, {},
     [](Field& f) { return hero(f).damage(Physic).ratio == 0.5 && hero(f).damage(Physic).factor == 0.5; }, 1,
     foesIn({1, 2, 3, 4})},
    {"only tough against few", DIANWEI, 2, PLAIN, {},
     [](Field& f) { return hero(f).damage(Physic).ratio == 0 && hero(f).damage(Physic).factor == 0.5; }, 1},
    {"after a kill he recovers without reading the field", DIANWEI, 1, PLAIN, kEasyKill,
     [](Field& f) { return hero(f).is(RoundShield) && hero(f).damage(Physic).factor == 1; }, 1},
    {"and grows once a round", DIANWEI, 1, PLAIN, [](Field& f) { kEasyKill(f), cast(f, 1), f.right(6).curHp = 1; },
     [](Field& f) { return hero(f).damage(Physic).ratio; }, 0.3},

    {"Guojia heals by no more than the sturdiest enemy has", GUOJIA, 2, PLAIN,
     [](Field& f) { f.left(6).curHp = 1000, f.right(5).curHp = 100, f.right(6).curHp = 150; },
     [](Field& f) { return f.left(6).curHp; }, 1150},
    {"his death restores his friend, and himself for a while", GUOJIA, 3, PLAIN,
     [](Field& f) { hero(f).curHp = hero(f).curMp = f.left(6).curMp = 0, f.left(6).curHp = 1000; },
     [](Field& f) {
         return f.left(6).curHp == 2045 && f.left(6).curMp == 50 && heroHp(f) == 20000 && heroMp(f) == 50 &&
                hero(f).is(Chuisi) && hero(f).damage(Magic).ratio == 0.5;
     }, 1},
    {"then his big skill is critical", GUOJIA, 1, PLAIN, die,
     [](Field& f) { return lost(f.right(5), 1290) && lost(f.right(6), 1290); }, 1},
    {"the second death is his last", GUOJIA, 3, PLAIN, [](Field& f) { die(f), hero(f).curHp = 0; }, heroHp, 0},

    {"Lejin awakened drains the weakened at each of three blows", LEJIN, 1, PLAIN,
     [](Field& f) { weakened({5})(f), f.right(5).curMp = 70; }, [](Field& f) { return f.right(5).curMp; }, 70 + 6 - 60,
     awakened},
    {"he locks the most wounded", LEJIN, 2, PLAIN, [](Field& f) { f.right(6).curHp = 9000; },
     [](Field& f) { return f.right(6).is(Suoding); }, 1},
    {"he mends before a blow, and by a fifth after a kill", LEJIN, 0, PLAIN,
     [](Field& f) { kEasyKill(f), hero(f).curHp = 1000; }, heroHp, 1000 + 145 + 4000},

    {"Lidian braced strikes a harder critical, and again to stun", LIDIAN, 0, PLAIN, [](Field& f) { cast(f, 2); },
     [](Field& f) { return lost(f.right(5), 2 * 2 * (900 + 90)) && f.right(5).is(Hunmi); }, 1},
    {"which spends it", LIDIAN, 0, PLAIN,
     [](Field& f) { cast(f, 2), cast(f, 0), noCriticals(f), f.right(5).behitStat = 0; },
     [](Field& f) { return lost(f.right(5), 645); }, 1},
    {"so does a big skill without a sequel, but no such attack", LIDIAN, 0, PLAIN,
     calm([](Field& f) { cast(f, 2), cast(f, 0), cast(f, 1); }),
     [](Field& f) { return lost(f.right(5), 990 + 1290 + 645); }, 1},
    {"his big skill pursues the most wounded of the line", LIDIAN, 1, PLAIN,
     [](Field& f) { hero(f).nextMustViolent = true, f.right(8).curHp = 15000; },
     [](Field& f) { return f.right(8).is(Hunmi) && !f.right(5).is(Hunmi); }, 1, foesIn({5, 8})},
    {"he weakens the clever and mends himself", LIDIAN, 0, PLAIN, atHp(1000),
     [](Field& f) { return f.right(5).is(Xuruo) ? heroHp(f) : 0; }, 2045, foesIn({5}, CLEVER)},
    {"he strikes his taunter once more as he shakes him off", LIDIAN, 0, PLAIN,
     calm([](Field& f) { f.battle->buffs.give(f.right(6), hero(f), Tiaoxin); }),
     [](Field& f) { return !hero(f).is(Tiaoxin) && lost(f.right(6), 645 * 1.5 + 45); }, 1},

    {"Simayi weakens whoever has most morale", SIMAYI, 0, PLAIN, [](Field& f) { f.right(6).curMp = 9; },
     [](Field& f) { return f.right(6).is(Xuruo) && !f.right(6).is(Chenmo); }, 1},
    {"and silences him the second time", SIMAYI, 0, PLAIN, weakened({5}),
     [](Field& f) { return f.right(5).is(Chenmo); }, 1},
    {"his big skill is double on the weakened", SIMAYI, 1, PLAIN, weakened({5}),
     [](Field& f) { return lost(f.right(5), 1245 * 1.75 + 45) && lost(f.right(6), 645 * 1.5 + 45); }, 1},
    {"only full morale adds to what he entered with", SIMAYI, 2, PLAIN,
     [](Field& f) { hero(f).curMp = 49, cast(f, 2), hero(f).curMp = 50; },
     [](Field& f) { return hero(f).nextMustViolent ? hero(f).damage(Magic).ratio : 0; }, 0.5 + 0.5},
    {"each weakened enemy shelters him, and his attacker pays what morale he has", SIMAYI, 4, PLAIN, weakened({5, 6}),
     [](Field& f) {
         bool sheltered = about(hit(f, f.right(5)), 645 * 0.7 - 90);
         hero(f).curMp = 0, f.right(5).curMp = 4;
         trigger(f, Beattacked);
         return sheltered ? heroMp(f) : 0;
     }, 4},

    {"Xiahoudun tears a fifth of his own max HP, and strikes by as much", XIAHOUDUN, 1, PLAIN, calm(),
     [](Field& f) { return maxHp(f.right(5)) == 16000 && lost(f.right(5), 4000) ? heroHp(f) : 0; }, 24000},
    {"he gains three times, also from the immune", XIAHOUDUN, 1, PLAIN,
     [](Field& f) {
         f.right(5).set(ImmunePhysic, true);
         for (int i = 0; i < 3; ++i) cast(f, 1);
     }, [](Field& f) { return std::round(maxHp(hero(f))); }, 20000 * 1.2 * 1.2 * 1.2, foesIn({5})},
    {"he enters hardened by each of Wei", XIAHOUDUN, 3, OF_WEI, {},
     [](Field& f) { return about(hit(f, f.right(5)), 645 * 0.8 - 90) && lost(f.right(5), 0); }, 1},
    {"and throws back what he takes off the blows of the afflicted", XIAHOUDUN, 3, PLAIN, weakened({5}),
     [](Field& f) { return about(hit(f, f.right(5)), 471) && lost(f.right(5), 645 - 471); }, 1, without(4)},

    {"Xiahouyuan's three arrows break immunity", XIAHOUYUAN, 0, PLAIN,
     calm([](Field& f) { afflict(f.right(5), WudiShield); }),
     [](Field& f) { return lost(f.right(5), 3 * (600 * 0.48 + 90)); }, 1, foesIn({5})},
    {"he does not wait for arrows that had nobody to fly at", XIAHOUYUAN, 0, PLAIN,
     [](Field& f) { f.right(2).curHp = 1, f.right(2).setPosition(hero(f).position()); },
     [](Field& f) { return blows(f, 0); }, 1, foesIn({2})},
    {"at 30 % his arrow is critical, and strips the shield", XIAHOUYUAN, 2, PLAIN,
     [](Field& f) { f.right(6).curHp = 6000, afflict(f.right(6), RoundShield); },
     [](Field& f) { return lost(f.right(6), 2 * (600 * 2.4 + 90) * 0.7) && !f.right(6).is(RoundShield); }, 1},
    {"his big skill stuns those of less strength", XIAHOUYUAN, 1, PLAIN, [](Field& f) { f.right(6).curHp = 9000; },
     [](Field& f) { return f.right(5).is(Hunmi) && !f.right(6).is(Hunmi); }, 1, aboveFoeIn5(EAttrType::STR)},
    {"his death takes all morale and a quarter of the damage", XIAHOUYUAN, 4, PLAIN,
     [](Field& f) { hero(f).curHp = 0, f.right(6).curMp = 95; },
     [](Field& f) { return f.right(6).curMp == 0 ? f.right(6).damage(Physic).ratio : 0; }, -0.25},

    {"Xuchu strikes once at 71 %", XUCHU, 0, PLAIN, atHp(14200), [](Field& f) { return lost(f.right(5), 645); }, 1},
    {"four times at 10 %, each harder, in the time he is given", XUCHU, 0, PLAIN,
     [](Field& f) { atHp(2000)(f), f.tables.skills[XUCHU * 10 + 4] = {}; },
     [](Field& f) { return lost(f.right(5), 4 * (720 + 45)); }, 1},
    {"he weakens those with less HP", XUCHU, 2, PLAIN, [](Field& f) { atHp(15000)(f), f.right(6).curHp = 15000; },
     [](Field& f) { return f.right(6).is(Xuruo) && !f.right(5).is(Xuruo) && f.right(5).is(Tiaoxin); }, 1},
    {"below half he hardens, and mends from the next turn on", XUCHU, 2, PLAIN,
     [](Field& f) { hero(f).curHp = 9800, cast(f, 2); }, heroHp, 9800 + 6045},
    {"but once", XUCHU, 2, PLAIN,
     [](Field& f) { hero(f).curHp = 9800, cast(f, 2), f.battle->buffs.remove(hero(f), XuchuShield); },
     [](Field& f) { return hero(f).is(XuchuShield); }, 0},

    {"Xuhuang covers himself after hitting the weakened, then grows", XUHUANG, 0, PLAIN, weakened({5, 6}),
     [](Field& f) { return hero(f).pool(EPool::Xuhuang).left == 4000 ? std::round(maxHp(hero(f))) : 0; }, 22045},
    {"six times at most", XUHUANG, 2, PLAIN,
     [](Field& f) {
         hero(f).curMp = 0;
         for (int i = 0; i < 6; ++i) cast(f, 2);
     }, heroMp, 60},
    {"he silences the rearmost of the line", XUHUANG, 1, PLAIN, {},
     [](Field& f) { return f.right(8).is(Chenmo) && !f.right(5).is(Chenmo); }, 1, foesIn({5, 8})},
    {"a friend gets what his shield held before", XUHUANG, 2, PLAIN, [](Field& f) { cast(f, 1); },
     [](Field& f) { return hero(f).pool(EPool::Xuhuang).left == 8000 ? f.left(6).pool(EPool::Xuhuang).left : 0; },
     4000},

    {"Xunyou's twelfth plan becomes a strike at all, which begins the next", XUNYOU, 2, PLAIN,
     calm([](Field& f) { hero(f).energy.count = 11; }),
     [](Field& f) { return lost(f.right(6), 345) ? hero(f).energy.count : 0; }, 2},
    {"he takes morale from each who was weakened before", XUNYOU, 0, PLAIN,
     [](Field& f) { weakened({6})(f), f.right(5).curMp = f.right(6).curMp = 50; }, heroMp, 75},
    {"his big skill strikes one enemy once, by the heroes of Wei on both sides", XUNYOU, 1, OF_WEI, calm(),
     [](Field& f) { return lost(f.right(5), 600 * 2.1 + 45); }, 1, foesIn({5}, OF_WEI)},
    {"a weakened attacker gives him two plans and heals him", XUNYOU, 4, PLAIN,
     [](Field& f) { weakened({5})(f), hero(f).lastAttacker = &f.right(5), hero(f).curHp = 1000; },
     [](Field& f) { return hero(f).energy.count == 2 ? heroHp(f) : 0; }, 1545},

    {"Xunyu is sharpened by each weakened enemy before he strikes", XUNYU, 2, PLAIN,
     [](Field& f) { weakened({5, 6})(f), hero(f).curMp = 0; },
     [](Field& f) { return lost(f.right(5), 1245 * (1.2 + 0.25) + 90) ? heroMp(f) : 0; }, 50},
    {"they shelter him and give him morale", XUNYU, 4, PLAIN, weakened({5, 6}),
     [](Field& f) { return heroMp(f) == 80 && about(hit(f, f.right(5)), 645 * 0.7 - 90); }, 1},
    {"without them nothing does", XUNYU, 4, PLAIN, {},
     [](Field& f) { return heroMp(f) == 70 && about(hit(f, f.right(5)), 645); }, 1},

    {"Yujin frees only the first who is afflicted", YUJIN, 2, PLAIN,
     [](Field& f) { afflict(hero(f), Xuruo), afflict(f.left(6), Xuruo); },
     [](Field& f) { return !hero(f).is(Xuruo) && f.left(6).is(Xuruo) ? hero(f).damage(Magic).ratio : 0; }, 0.2},
    {"awakened, digging in gives morale and a sure critical", YUJIN, 2, PLAIN, {},
     [](Field& f) { return hero(f).nextMustViolent ? heroMp(f) : 0; }, 100, awakened},
    {"his big skill heals him, and rouses him against the healthy alone", YUJIN, 1, PLAIN,
     [](Field& f) { hero(f).curHp = 1000, f.right(5).curHp = 10000; },
     [](Field& f) { return hero(f).damage(Physic).ratio == 0 ? heroHp(f) : 0; }, 5000, awakened},
    {"he returns with half, and heartens those who lived", YUJIN, 3, PLAIN,
     [](Field& f) { hero(f).curHp = hero(f).curMp = 0; },
     [](Field& f) { return f.left(6).curMp == 90 && heroMp(f) == 0 ? heroHp(f) : 0; }, 10045, awakened},

    {"Zhanghe locks with the first of four stabs", ZHANGHE, 1, PLAIN, calm(),
     [](Field& f) { return f.right(5).is(Suoding) && blows(f, 1) == 4 && lost(f.right(5), 1245); }, 1},
    {"awakened, a kill looses his big skill for all his morale", ZHANGHE, 0, PLAIN,
     calm([](Field& f) { f.right(5).curHp = 500; }),
     [](Field& f) { return heroMp(f) == 0 && lost(f.right(6), 2490 / 4.0 * (1 + 3 * 1.25)); }, 1, awakened},
    {"he keeps it when nobody is left", ZHANGHE, 0, PLAIN, calm([](Field& f) { f.right(5).curHp = 500; }),
     [](Field& f) { return hero(f).destination ? 0 : heroMp(f); }, 100, awakeAgainst({5})},
    {"cast for its own sake, it leaves him what a shield of mercy gives", ZHANGHE, 1, PLAIN,
     [](Field& f) { hero(f).curMp = 0, f.battle->buffs.give(hero(f), hero(f), RendeShield, 100); }, heroMp, 10},
    {"against four his extra stab is a double critical", ZHANGHE, 4, PLAIN, {},
     [](Field& f) { return lost(f.right(1), 2 * (240 + 90)); }, 1, awakeAgainst({1, 2, 3, 4})},
    {"he gets up with 10 HP behind a shield", ZHANGHE, 3, PLAIN, [](Field& f) { hero(f).curHp = 0; },
     [](Field& f) { return heroHp(f) == 10 && hero(f).playDiedAim ? hero(f).pool(EPool::Common).left : 0; }, 10045},

    {"Zhangliao's kill looses a harder big skill", ZHANGLIAO, 0, PLAIN, kEasyKill,
     [](Field& f) { return lost(f.right(6), 600 * 3.9 + 90); }, 1},
    {"not without his last passive", ZHANGLIAO, 0, PLAIN, kEasyKill, [](Field& f) { return blows(f, 0); }, 1,
     without(4)},
    {"the big skill goes on while it kills", ZHANGLIAO, 1, PLAIN,
     calm([](Field& f) { f.right(4).curHp = f.right(5).curHp = 1; }),
     [](Field& f) { return lost(f.right(4), 1845) && lost(f.right(5), 2430) ? blows(f, 1) : 0; }, 3, foesIn({4, 5, 6})},
    {"he takes all morale, also what his blow gave", ZHANGLIAO, 2, PLAIN,
     calm([](Field& f) { hero(f).curMp = 0, f.right(6).curMp = 60; }), heroMp, 64},
    {"a weapon's hit heals him and costs its bearer", ZHANGLIAO, 3, PLAIN,
     [](Field& f) { hero(f).curHp = 1000, hero(f).lastAttacker = &f.right(6), f.right(6).curMp = 25; },
     [](Field& f) { return f.right(6).curMp == 15 ? heroHp(f) : 0; }, 1145},

    {"Zhenji weakens the less clever, with three whole blows", ZHENJI, 1, PLAIN, calm(),
     [](Field& f) { return f.right(5).is(Xuruo) && lost(f.right(6), 3 * 645); }, 1, aboveFoeIn5(EAttrType::INT)},
    {"her river stops at the first who is not weakened", ZHENJI, 2, PLAIN, weakened({1, 3}),
     [](Field& f) { return lost(f.right(2), 1245) ? blows(f, 2) : 0; }, 2, foesIn({1, 2, 3, 4})},
    {"she returns immune", ZHENJI, 4, PLAIN, [](Field& f) { hero(f).curHp = 0; },
     [](Field& f) { return hit(f, f.right(5)) == 0 ? heroHp(f) : 0; }, 2045},
    {"and then raises a fallen friend", ZHENJI, 0, PLAIN, [](Field& f) { die(f), f.left(6).curHp = 0; },
     [](Field& f) { return f.left(6).curHp; }, 2045},
    {"not before", ZHENJI, 0, PLAIN, [](Field& f) { f.left(6).curHp = 0; },
     [](Field& f) { return f.left(6).curHp; }, 0},
};

TEST(KitsOfWei, DoWhatTheirDescriptionsSay) { expectKitCases(kCases); }

TEST(KitsOfWei, TheRiverLeavesTheFieldWhenHerBigSkillCutsIn) {
    struct Watcher : CombatStage {
        int staying = 0;
        void effect(const EffectCue& cue) override {
            staying += (cue.span == EffectCue::Stays) - (cue.span == EffectCue::Leaves);
        }
    } stage;
    CombatTables tables = plainTables();
    Battle battle({.MaxRound = 20, .Self = {team({{5, ZHENJI}})}, .Enemy = {team({{5, PLAIN}})}},
                  battleMode(COMBAT_TYPE_FORCE), tables, stage, {.playerLevel = 1});
    while (stage.staying == 0 && battle.now < Time(100)) battle.advance(1);
    ASSERT_EQ(stage.staying, 1);
    battle.left.at(5)->curMp = 100;
    ASSERT_TRUE(battle.left.at(5)->checkAndExecBigSkill());
    EXPECT_EQ(stage.staying, 0);
}

TEST(KitsOfWei, AnExtraStabDoesNotCostHimTheTimedTap) {
    Field f;
    f.start({{5, ZHANGHE}}, {{.cell = 5, .templateId = PLAIN, .hp = 1e7, .state = EBattleHeroState::Boss}},
            COMBAT_TYPE_FORCE, {.playerLevel = 10});
    f.still().round.curRound = 1;
    for (int turn = 0; turn < 100 && hero(f).lastQteLeftRound != 1; ++turn) cast(f, 0);
    EXPECT_EQ(hero(f).lastQteLeftRound, 1);
}

// While a chain of taps is open no big skill may start, and its target does not fall.
TEST(KitsOfWei, AStoneThatMissesEndsAChainOfTaps) {
    Field f;
    Battle& battle = f.start({{5, CAOPI}}, {{1, PLAIN}});
    f.still().round.curRound = 1;
    board("xxxxxxxx.")(f);
    hero(f).qteTarget = &f.right(1), hero(f).lastQteLeftRound = 1;
    hero(f).roundBeginRedo();
    battle.advance(3000);
    EXPECT_EQ(laid(f), 9);
    EXPECT_EQ(battle.getQteTarget(), nullptr);
}

}  // namespace
}  // namespace kx
