/*
 * Puts heroes of Qun into small battles with known numbers and compares what their skills do with
 * amounts worked out by hand. In the table a hero stands in cell 5 with a friend beside him and
 * two enemies opposite; a setup prepares HP, MP, statuses or dice, the skill in the row's slot is
 * cast, and a reading turns the outcome into one number. Readings may hit or trigger again, so the
 * order of their steps matters. Skills that choose among several targets, or grow with the number
 * of Qun units, get the larger field of Ranks and tests of their own.
 */
#include "kit_scenes.h"

namespace kx {
namespace {

using namespace scenes;
using enum EStatus;
using enum EAttackType;
using enum EPassiveTriggerType;

// Rows name their hero by these ids, and Ranks also takes them for friends and enemies. Who
// belongs to Qun matters to the expected values: a friend who is not PLAIN but OF_SHU lowers the
// count in the field from four to three.
constexpr int LVBU = 4001, JIAXU = 4002, ZUOCI = 4003, PANGDE = 4004, CHENGONG = 4005, YUJI = 4007, LVQILING = 4008,
              DIAOCHAN = 4009, HUATUO = 4010, CAIWENJI = 4012, GONGSUNZAN = 4013, YUANSHAO = 4016, HUAXIONG = 4018,
              YUANSHU = 4019, HANXIANDI = 4020;
constexpr int OF_SHU = 2001;  // a physical hero, like the plain unit, which is of Qun
constexpr int XUNYOU = 1017;  // of Wei; counts the blows he takes

// A blow at ratio 1 is 600 before its flat value. With a plain friend, four of Qun are in the field.

double maxHp(const kxHero& unit) { return unit[EAttrType::HP]; }
// Sets HP to zero directly, so no blow is struck and no attacker is recorded. The passives that
// answer a death run because DeathAttack is triggered by hand, and calling this twice tests
// whether a return happens once or again.
void die(Field& f) {
    hero(f).curHp = 0;
    trigger(f, DeathAttack);
}
// Starts the hero's turn by hand instead of waiting for the battle to reach it, then settles, so
// that what the turn sets going is finished before the caller reads HP or damage.
void beginTurn(Field& f) {
    hero(f).roundBegin();
    settle(f);
}

// Rows give a title, the hero, the slot to cast, the friend's id, a setup, a reading and the
// expected number; empty braces leave the field as built. A condition counts as 1 or 0, and some
// readings add or multiply several facts so that one number covers them. Units start with 20000
// HP, and ours with 70 MP. Pangde's max HP thus becomes 20000 * 1.1 + 45 = 22045, and his 5 MP for
// each of four bring the friend to 90. Titles often carry on from the row above.
const KitCase kCases[] = {
    {"Huaxiong taunts the whole column",
     HUAXIONG,
     0,
     PLAIN,
     {},
     [](Field& f) { return f.right(5).taunter == &hero(f) && f.right(6).taunter == &hero(f); },
     1},
    {"at exactly half he is both fiercer and guarded", HUAXIONG, 2, PLAIN, [](Field& f) { hero(f).curHp = 10000; },
     [](Field& f) { return hero(f).damage(Physic).ratio + hero(f).damage(Physic).factor; }, 0.2 + 0.7},
    {"below it only guarded", HUAXIONG, 2, PLAIN, [](Field& f) { hero(f).curHp = 9800; },
     [](Field& f) { return hero(f).damage(Physic).ratio + hero(f).damage(Physic).factor; }, 0.7},

    {"Pangde raises everybody by a tenth of his HP",
     PANGDE,
     2,
     PLAIN,
     {},
     [](Field& f) { return maxHp(hero(f)); },
     22045},
    {"shields by a fifth of it",
     PANGDE,
     1,
     PLAIN,
     {},
     [](Field& f) { return f.left(6).pool(EPool::Common).left; },
     22045 * 0.2 + 45},
    {"and gives 5 MP for each of Qun", PANGDE, 1, PLAIN, {}, [](Field& f) { return f.left(6).curMp; }, 90},
    {"near death he heals twice and strikes harder", PANGDE, 2, PLAIN, [](Field& f) { hero(f).curHp = 6600; },
     [](Field& f) { return hero(f).curHp + hero(f).damage(Physic).ratio; }, 6600 + 145 + 1045 + 0.5},

    {"Lvbu strikes harder for each of Qun", LVBU, 0, PLAIN, noCriticals,
     [](Field& f) { return about(f.right(5).behitStat, 600 * 1.8 + 5 * 45); }, 1},
    {"and heals by half of what they lost to his five leaps", LVBU, 1, PLAIN, [](Field& f) { hero(f).curHp = 1000; },
     [](Field& f) { return hero(f).skill(1)->run->blows + hero(f).cureStat - std::ceil(hero(f).damageStat / 2); }, 5},
    {"a kill cleanses him and looses his shot", LVBU, 0, PLAIN,
     [](Field& f) { f.battle->round.curRound = 1, f.right(5).curHp = 1, afflict(hero(f), Xuruo); },
     [](Field& f) { return !hero(f).is(Xuruo) && hero(f).damage(Physic).ratio == 0.5 && f.right(6).curHp < 20000; }, 1},
    {"but only once a round", LVBU, 0, PLAIN,
     [](Field& f) {
         // The extra cast below makes the first kill of round 1 and uses up the shot that comes
         // with it. The row's own cast then kills again while the round number is still the same.
         f.battle->round.curRound = 1;
         f.right(5).curHp = 1;
         cast(f, 0);
         // Writing HP back to 1 puts the slain enemy on his feet for the second kill. Cell 6
         // returns to full, so the expected 20000 means that no second shot reached him.
         f.right(5).curHp = 1, f.right(6).curHp = 20000;
     },
     [](Field& f) { return f.right(6).curHp; }, 20000},
    {"his shot passes immunity and takes shields away", LVBU, 2, PLAIN,
     [](Field& f) { afflict(f.right(5), WudiShield), afflict(f.right(5), RoundShield); },
     [](Field& f) { return f.right(5).curHp < 20000 && !f.right(5).is(RoundShield); }, 1},

    {"Diaochan hits the brawny half as hard again", DIAOCHAN, 0, PLAIN, noCriticals,
     [](Field& f) { return about(f.right(5).behitStat, 945); }, 1},
    {"then gives 3 MP for each of Qun on her side", DIAOCHAN, 0, PLAIN, {}, [](Field& f) { return hero(f).curMp; }, 76},
    {"she arms the strongest, here herself, who is then healed once", DIAOCHAN, 2, PLAIN,
     [](Field& f) { hero(f).curHp = 1000; }, [](Field& f) { return hero(f).damage(Physic).points + hero(f).curHp; },
     2045 + 1245},
    {"only Qun's blows are halved",
     DIAOCHAN,
     4,
     OF_SHU,
     {},
     [](Field& f) { return about(hit(f, f.right(5)), 323) && about(hit(f, f.left(6)), 645); },
     1},
    {"the blows of others use up her four answers",
     DIAOCHAN,
     4,
     OF_SHU,
     {},
     [](Field& f) {
         // Five blows meet four answers. The friend's three use up three of them without harming
         // him, the enemy in cell 5 gets the fourth, and the enemy in cell 6 strikes when none is
         // left. The trigger stands inside the loop so that every blow has its own chance to be
         // answered.
         for (kxHero* by : {&f.left(6), &f.left(6), &f.left(6), &f.right(5), &f.right(6)}) {
             hit(f, *by);
             trigger(f, Beattacked);
         }
         return f.left(6).curHp == 20000 && f.right(5).curHp < 20000 && f.right(6).curHp == 20000;
     },
     1},

    {"Jiaxu throws a dart for each of Qun, too few to stun",
     JIAXU,
     0,
     PLAIN,
     {},
     [](Field& f) { return f.right(5).is(Hunmi) || f.right(6).is(Hunmi) ? -1 : hero(f).skill(0)->run->blows; },
     4},
    {"he confuses the sturdiest and the wounded", JIAXU, 2, PLAIN, [](Field& f) { f.right(6).curHp = 9800; },
     [](Field& f) { return f.right(5).is(Hunluan) + f.right(6).is(Hunluan); }, 2},
    {"and nobody else", JIAXU, 2, PLAIN, {}, [](Field& f) { return f.right(6).is(Hunluan); }, 0},
    {"wounds add to his big skill, up to twice his attack", JIAXU, 1, PLAIN,
     [](Field& f) { noCriticals(f), f.right(5).curHp = 9000; },
     [](Field& f) { return about(f.right(5).behitStat, 600 * 1.2 + 2000 + 2 * 45); }, 1},
    {"of Qun only the confused go easy on him", JIAXU, 3, PLAIN, [](Field& f) { afflict(f.right(6), Hunluan); },
     [](Field& f) { return about(hit(f, f.right(5)), 645) && about(hit(f, f.right(6)), 323 - 45); }, 1},

    {"Hanxiandi's gift adds up", HANXIANDI, 1, PLAIN, [](Field& f) { cast(f, 1); },
     [](Field& f) { return hero(f).is(WudiShield) * hero(f).damage(Magic).points; }, 2 * 2045},
    {"a critical weapon from outside Qun is cut twice",
     HANXIANDI,
     0,
     OF_SHU,
     {},
     [](Field& f) { return about(hit(f, f.left(6), true), (645 - 45) * 0.1); },
     1},
    {"and answered, while he is cleansed",
     HANXIANDI,
     0,
     OF_SHU,
     {},
     [](Field& f) {
         // Xuruo has to be on him before the blow, or its absence at the end would prove nothing.
         // The last argument of hit makes the blow critical, which is what this passive reacts to.
         afflict(hero(f), Xuruo);
         hit(f, f.left(6), true);
         // Dodge is lowered after the blow and before the trigger, so that a lucky dodge does not
         // keep the answer, and Hunluan with it, off the friend.
         f.left(6).addAttr(EAttrType::Dodge, -150);
         trigger(f, Beattacked);
         return !hero(f).is(Xuruo) && f.left(6).is(Hunluan);
     },
     1},
    {"his answer gets none",
     HANXIANDI,
     0,
     XUNYOU,
     {},
     [](Field& f) {
         hit(f, f.left(6), true);
         f.left(6).addAttr(EAttrType::Dodge, -150);
         trigger(f, Beattacked);
         // Hunluan shows that the answer arrived, and the count of 0 that Xunyou did not take it
         // as a blow to be counted. The count alone would also be 0 if there had been no answer.
         return f.left(6).is(Hunluan) && f.left(6).energy.count == 0;
     },
     1},
    {"a critical from Qun is cut once and let pass",
     HANXIANDI,
     0,
     PLAIN,
     {},
     [](Field& f) {
         // One cut turns 645 into 600. An attacker from outside Qun is cut a second time, to a
         // tenth of that, which is the 60 expected two rows above. The result is kept in a
         // variable because the trigger must follow the blow, and the friend's full HP then shows
         // that nobody answered him.
         bool cutOnce = about(hit(f, f.left(6), true), 645 - 45);
         trigger(f, Beattacked);
         return cutOnce && f.left(6).curHp == 20000;
     },
     1},

    {"Caiwenji's second tune adds a layer", CAIWENJI, 0, PLAIN, [](Field& f) { cast(f, 0); },
     [](Field& f) { return f.left(6).qinyinLayer * f.left(6).qinyinValue; }, 2 * 545},
    {"her third one raises the fallen, and echoes in her", CAIWENJI, 0, PLAIN,
     [](Field& f) { hero(f).energy.count = 2, hero(f).curHp = 5000, f.left(6).curHp = 0; },
     [](Field& f) { return f.left(6).curHp + hero(f).curHp + hero(f).energy.count; }, 545 + 6000},
    {"she heals better who hears it", CAIWENJI, 1, PLAIN,
     [](Field& f) { afflict(f.left(6), Qinyin), f.left(6).curHp = hero(f).curHp = 1000; },
     [](Field& f) { return f.left(6).curHp - hero(f).curHp; }, 1004 - 795},
    {"her killer is sealed and weakened", CAIWENJI, 4, PLAIN,
     [](Field& f) { hero(f).curHp = 0, hero(f).lastAttacker = &f.right(6); },
     [](Field& f) { return f.right(6).is(Fengyin) * f.right(6).damage(Physic).ratio; }, -0.2},

    {"Gongsunzan throws a spear for each of Qun, and they sharpen twice",
     GONGSUNZAN,
     2,
     PLAIN,
     {},
     [](Field& f) { return hero(f).energy.count; },
     8},
    {"a sharpened spear", GONGSUNZAN, 0, PLAIN,
     [](Field& f) {
         // With cell 6 dead, the spear has one target and the hero's damage is that of a single
         // blow. The expected value is (600 * 1.2 + 45) * 1.4 + 45 = 1116: the four points sharpen
         // the first part, and the last 45 is added unsharpened.
         noCriticals(f), hero(f).energy.count = 4, f.right(6).curHp = 0;
         // The next row loads 0 instead of 99 as the second draw and does get an arrow. Its
         // reading packs two facts into one number: 2 blows * 10 + 2 points = 22.
         f.battle->dice = loaded({0, 99});  // the choice of all, then no arrow
     },
     [](Field& f) { return about(hero(f).damageStat, 600 * 1.68 + 45 * 1.4 + 45); }, 1},
    {"arrows fly ahead of it and sharpen nothing", GONGSUNZAN, 0, PLAIN,
     [](Field& f) { f.right(6).curHp = 0, f.battle->dice = loaded({0, 0}); },
     [](Field& f) { return hero(f).skill(0)->run->blows * 10 + hero(f).energy.count; }, 22},
    {"his charge spends it all", GONGSUNZAN, 1, PLAIN, [](Field& f) { noCriticals(f), hero(f).energy.count = 5; },
     [](Field& f) { return about(f.right(6).behitStat, 2 * 645) && hero(f).energy.count == 0; }, 1},

    {"Huatuo raises the fallen after a blow at the stunned, and grows once", HUATUO, 0, PLAIN,
     [](Field& f) { afflict(f.right(5), Hunmi), f.left(6).curHp = f.left(6).curMp = 0; },
     [](Field& f) { return f.left(6).curHp + f.left(6).curMp + maxHp(hero(f)); }, 845 + 30 + 22045},
    {"he grows five times", HUATUO, 2, PLAIN,
     [](Field& f) {
         // These five casts and the row's own make six, but the expected value has room for five:
         // 20000 + 5 * 2045 = 30225. A sixth growth would show as 2045 more.
         for (int i = 0; i < 5; ++i) cast(f, 2);
     },
     [](Field& f) { return maxHp(hero(f)); }, 30000 + 5 * 45},
    {"he heals twice as much below half", HUATUO, 1, PLAIN,
     [](Field& f) { hero(f).curHp = 10000, f.left(6).curHp = 9800; },
     [](Field& f) { return hero(f).curHp + f.left(6).curHp; }, 19800 + 3 * 795},
    {"he returns from death, once",
     HUATUO,
     1,
     PLAIN,
     {},
     [](Field& f) {
         // Multiplying by the status makes a return without RoundShield count as 0. After the
         // second death HP has to stay at 0, so the sum is the 6045 of the first return alone;
         // another return would raise it.
         die(f);
         double risen = hero(f).curHp * hero(f).is(RoundShield);
         die(f);
         return risen + hero(f).curHp;
     },
     6045},

    {"Lvqiling's sweep is critical on the weakest", LVQILING, 0, PLAIN, [](Field& f) { f.right(6).curHp = 15000; },
     [](Field& f) { return about(f.right(6).behitStat, 2 * 225); }, 1},
    {"and heals her", LVQILING, 0, PLAIN, [](Field& f) { hero(f).curHp = 1000; },
     [](Field& f) { return hero(f).cureStat - std::ceil(hero(f).damageStat / 2); }, 45},
    {"her whirl stuns the weakest alone", LVQILING, 1, PLAIN, [](Field& f) { f.right(6).curHp = 15000; },
     [](Field& f) { return f.right(6).is(Hunmi) && !f.right(5).is(Hunmi); }, 1},
    {"a strike that does not kill gives her MP", LVQILING, 2, PLAIN, [](Field& f) { hero(f).curMp = 0; },
     [](Field& f) { return hero(f).curMp; }, 30},
    {"one that does is followed by another", LVQILING, 2, PLAIN, [](Field& f) { f.right(5).curHp = 1; },
     [](Field& f) { return f.right(6).is(Hunluan) * hero(f).damage(Physic).ratio; }, 0.5},

    {"Yuanshao's coin decides for all", YUANSHAO, 1, PLAIN, [](Field& f) { f.battle->dice = loaded({0, 99}); },
     [](Field& f) { return f.left(6).damage(Magic).ratio - f.left(6).damage(Physic).ratio; }, 1},
    {"his boulders make one blow, raised by his own boost", YUANSHAO, 2, PLAIN, noCriticals,
     [](Field& f) { return about(f.right(6).behitStat, (420 + 45) * 1.2 + 45); }, 1},

    {"Yuanshu takes max HP before he strikes",
     YUANSHU,
     0,
     PLAIN,
     {},
     [](Field& f) { return maxHp(f.right(5)) + maxHp(f.right(6)); },
     40000 - 245},
    {"a repeat of his shot neither takes nor taunts", YUANSHU, 4, PLAIN, [](Field& f) { cast(f, 0, true); },
     [](Field& f) { return maxHp(f.right(5)) + maxHp(f.right(6)) + f.right(5).is(Tiaoxin) + f.right(6).is(Tiaoxin); },
     40000},
    {"he leaves his gift once", YUANSHU, 4, PLAIN, die, [](Field& f) { return f.left(6).curHp + f.left(6).curMp; },
     20245 + 90},

    {"Yuji is guarded until he first rises",
     YUJI,
     0,
     PLAIN,
     {},
     [](Field& f) { return about(hit(f, f.right(5)), 323 - 45); },
     1},
    {"up there he taunts no equal, loses his buffs, and answers", YUJI, 1, PLAIN,
     [](Field& f) { afflict(hero(f), RoundShield); },
     [](Field& f) {
         // The hit comes first because the trigger answers it. His HP still being 20000 shows that
         // the blow did no harm up there, and the loss in cell 6 that it was answered. RoundShield
         // was put on before the cast, so its absence shows that rising took it away.
         hit(f, f.right(6));
         trigger(f, Beattacked);
         return !f.right(5).is(Tiaoxin) && !hero(f).is(RoundShield) && hero(f).curHp == 20000 &&
                f.right(6).curHp < 20000;
     },
     1},
    {"he rests and mends for a turn", YUJI, 1, PLAIN, [](Field& f) { hero(f).curHp = 1000; },
     [](Field& f) { return beginTurn(f), hero(f).curHp + hero(f).damageStat; }, 4045},
    {"then comes down to strike, unguarded", YUJI, 1, PLAIN, [](Field& f) { hero(f).curMp = 0; },
     [](Field& f) {
         // The first turn is the rest that the row above measures, and the second brings him down.
         // The full 645 then shows that his guard is gone, since the guarded hit of his first row
         // is expected at 323 - 45 = 278.
         beginTurn(f), beginTurn(f);
         return hero(f).damageStat > 0 && about(hit(f, f.right(5)), 645);
     },
     1},

    {"Zuoci's swords are one more than his points", ZUOCI, 1, PLAIN, [](Field& f) { hero(f).energy.count = 3; },
     [](Field& f) { return hero(f).skill(1)->run->blows + hero(f).energy.count + hero(f).pool(EPool::Common).left; },
     4},
    {"a full counter looses eleven, and a shield", ZUOCI, 0, PLAIN, [](Field& f) { hero(f).energy.count = 6; },
     [](Field& f) { return hero(f).skill(0)->run->blows + hero(f).pool(EPool::Common).left; }, 12 + 1045},
    {"swords that follow a timed tap can be criticals",
     ZUOCI,
     4,
     PLAIN,
     {},
     [](Field& f) {
         // A count of 6 is what makes the attack loose eleven swords, as in the row before last.
         // The attack is cast here in the reading, as the row's own slot is a different skill.
         hero(f).energy.count = 6;
         hero(f).addAttr(EAttrType::Violent, 1000);
         cast(f, 0, true);
         // Without criticals, one blow of 645 and eleven swords of 345 make 4440. The bound of 645
         // + 11.5 * 345 = 4612.5 lies half a sword above that, so plain blows alone fall short of
         // it.
         return blows(f, 0) == 12 && hero(f).damageStat > 645 + 11.5 * 345;
     },
     1},
    {"he turns an enemy's MP into points", ZUOCI, 2, PLAIN, [](Field& f) { f.right(5).curMp = 51; },
     [](Field& f) { return hero(f).energy.count + f.right(5).curMp; }, 5},
    {"as a straw man he waits and takes no harm", ZUOCI, 0, PLAIN, [](Field& f) { die(f), hit(f, f.right(5)); },
     [](Field& f) { return hero(f).curHp + hero(f).damageStat; }, 10},
    {"sated, he returns with a sword and then his turn", ZUOCI, 0, PLAIN,
     [](Field& f) {
         // As a straw man he is still waiting after one hit, as the row above shows. Ten hits
         // bring him back before the row's own attack is cast, and the reading then adds his HP,
         // the blows of that attack and what is left in his store.
         die(f);
         for (int i = 0; i < 10; ++i) hit(f, f.right(5));
     },
     [](Field& f) { return hero(f).curHp + hero(f).skill(0)->run->blows + hero(f).store.value; }, 1055 + 2},

    {"Chengong's bolt stuns nobody once his big skill has cut in",
     CHENGONG,
     4,
     PLAIN,
     {},
     [](Field& f) {
         // Twelve tries, since one bolt that stuns nobody could be luck. A stun in a single try
         // would have to last until the end to be seen by the reading.
         for (int i = 0; i < 12; ++i) {
             double before = hero(f).damageStat;
             // The attack is started without waiting for its end, and time then moves by the
             // smallest step until the damage total changes. That stops the clock just after the
             // bolt has landed, while the rest of the attack is still to come.
             execSkill(*hero(f).skill(0));
             while (hero(f).damageStat == before) f.battle->advance(1);
             // Ends the attack at that moment, as a big skill cutting in would, and settles before
             // the next try so that no attack runs into another.
             immediatelyEnd(*hero(f).skill(0));
             settle(f);
         }
         return f.right(5).is(Hunmi) || f.right(6).is(Hunmi);
     },
     0},
};

TEST(QunKits, DoWhatTheirSkillsSay) { expectKitCases(kCases); }

// The hero stands in cell 5. On both sides the unit in cell 1 is the strongest and that in cell 2 the cleverest.
struct Ranks : Field {
    // By default this makes nine of Qun: the hero, three friends and five enemies. Cells 1 to 3
    // are the front, and 4 and 7 stand behind 1. The ids given for friends and enemies each fill a
    // whole side, and awake concerns the hero alone.
    Ranks(int id, bool awake, int friendly = PLAIN, int enemy = PLAIN) {
        BattleInfo info{.RandomSeed = 1,
                        .MaxRound = 20,
                        .Self = {team({{1, friendly}, {2, friendly}, {3, friendly}, {5, id}})},
                        .Enemy = {team({{1, enemy}, {2, enemy}, {3, enemy}, {4, enemy}, {7, enemy}})}};
        for (BattleTeam* side : {&info.Self.front(), &info.Enemy.front()}) {
            // Index 0 is the unit in cell 1 and index 1 the one in cell 2 because the lists above
            // name them in that order. Reordering a list would move the strength or the
            // intelligence to another cell.
            side->HeroList[0].AttrList.push_back({EAttrType::STR, EAttrAdditionType::Fixed, 90});
            side->HeroList[1].AttrList.push_back({EAttrType::INT, EAttrAdditionType::Fixed, 90});
        }
        // The hero is listed last, which is why back() finds him here and on the next line.
        info.Self.front().HeroList.back().Awake = awake;
        // Lifts the hero above a plain unit but keeps him below the 90 given to cell 2. Yuji's
        // taunt depends on it: it takes cells 1, 3, 4 and 7 and leaves out the cleverer enemy.
        info.Self.front().HeroList.back().AttrList.push_back({EAttrType::INT, EAttrAdditionType::Fixed, 50});
        // The battle is built from info here, so the attributes and the awakening have to be in
        // place before this call.
        start(info, COMBAT_TYPE_FORCE, {.playerLevel = 1});
        still();
    }
    // The cells of the enemies under a status, as the digits of a number.
    int under(EStatus status) {
        // Cells are appended in the order of heros, so 1, 3, 4 and 7 grow as 1, 13, 134, 1347.
        // Nobody under the status gives 0, and a value from 1 to 9 means exactly one enemy.
        int cells = 0;
        for (kxHero* enemy : battle->right.heros)
            if (enemy->is(status)) cells = cells * 10 + enemy->cell;
        return cells;
    }
};

TEST(QunKits, ChooseAmongMany) {
    // The field others is the id of friends and enemies alike. With OF_SHU in it, Lvqiling is the
    // one unit of Qun on the field.
    struct Case {
        const char* what;
        int hero, slot;
        bool awake;
        int others;
        EStatus status;
        int cells;
    };
    for (const Case& one : {
             Case{"awakened Yuanshu shoots at the two best", YUANSHU, 0, true, PLAIN, Tiaoxin, 12},
             {"and stuns the strongest", YUANSHU, 2, true, PLAIN, Hunmi, 1},
             {"Yuji taunts all but the cleverer", YUJI, 1, false, PLAIN, Tiaoxin, 1347},
             {"Lvqiling alone locks one: the weakest of the front", LVQILING, 0, false, OF_SHU, Suoding, 3},
         }) {
        // A new field for each case, so that no status or wound carries over into the next.
        Ranks field(one.hero, one.awake, one.others, one.others);
        // Cell 7 is the weakest of all but stands in the back, while cell 3 is the weakest of the
        // front. Lvqiling's expected 3 therefore tells the two choices apart.
        field.right(3).curHp = 15000, field.right(7).curHp = 10000;
        cast(field, one.slot);
        settle(field);
        EXPECT_EQ(field.under(one.status), one.cells) << one.what;
    }
}

TEST(QunKits, AwakenedBigSkillsAlwaysAffectTheEnemyWithMostMp) {
    for (auto [id, status] : {std::pair{DIAOCHAN, Hunluan}, {YUANSHU, Chenmo}}) {
        Ranks field(id, true);
        // Levels the MP of the enemies first, so that the 60 given to cell 4 below stands out
        // clearly. It is in neither of the cells with raised attributes, so the choice cannot come
        // from those.
        for (kxHero* enemy : field.battle->right.heros) enemy->curMp = 10;
        field.right(4).curMp = 60;
        for (int i = 0; i < 5; ++i) {
            // Clears the status left by the previous cast, so that each of the five casts has to
            // put it on again. One lucky choice among five enemies would not be enough.
            field.battle->buffs.removeAll(field.right(4));
            cast(field, 1);
            EXPECT_TRUE(field.right(4).is(status)) << id;
        }
    }
}

TEST(QunKits, AwakenedYuanshaoBuffsEachAllyByAttackType) {
    Ranks field(YUANSHAO, true, ZUOCI);  // has the most intelligence here, and is a physical hero
    // Read before the cast, so this share comes without the big skill. The tolerance is there
    // because decimal fractions do not add up exactly in binary.
    EXPECT_NEAR(hero(field).damage(Magic).ratio, 0.6, 1e-9);
    cast(field, 1);
    // The comparison turns into the expected ratio: 1 for the friends in cells 1 and 2, and 0 for
    // the one in cell 3. All three have the same id, so their place and attributes make the
    // difference.
    for (int cell : {1, 2, 3}) EXPECT_EQ(field.left(cell).damage(Physic).ratio, cell < 3) << cell;
}

TEST(QunKits, ManyOfQunMakeLongVolleys) {
    Ranks jiaxu(JIAXU, false);
    cast(jiaxu, 0);
    EXPECT_EQ(hero(jiaxu).skill(0)->run->blows, 9);
    // A single digit means one stunned enemy, since two would give at least 12. The first check
    // rules out that nobody was stunned.
    EXPECT_TRUE(jiaxu.under(Hunmi) > 0 && jiaxu.under(Hunmi) < 10) << "the last dart alone stuns";

    Ranks gongsunzan(GONGSUNZAN, false);
    cast(gongsunzan, 2);
    // A lower bound, unlike the exact count for Jiaxu, as arrows may add blows to the nine spears.
    EXPECT_GE(hero(gongsunzan).skill(2)->run->blows, 9);
    // A volley this long still has to finish by itself. If the battle had given up waiting for it,
    // the count of blows could look right all the same.
    EXPECT_EQ(gongsunzan.battle->timeouts, 0);
}

TEST(QunKits, TwoFloatingYujisDoNotCounterEachOtherForEver) {
    Ranks field(YUJI, false, PLAIN, YUJI);
    // Yikong is put on both by hand, so that each of them is ready to answer a blow and an answer
    // is itself a blow at the other.
    afflict(hero(field), Yikong), afflict(field.right(1), Yikong);
    hit(field, field.right(1));
    trigger(field, Beattacked);
    // Neither passive may still be running once the trigger has returned; if one were, the
    // exchange of answers would not have come to an end.
    EXPECT_FALSE(hero(field).isExecPassive(Beattacked) || field.right(1).isExecPassive(Beattacked));
}

}  // namespace
}  // namespace kx
