/*
 * Plays the skills of one side's heroes in small prepared battles and compares the numbers that
 * come out with ones worked out by hand. Most checks are rows of one table: a row says who stands
 * where, a function that drives the battle, and the numbers it should return. The table's test
 * builds a new scene for each row, so wounds, gauges and limits on use do not carry over from one
 * row to the next. The scene starts a battle, holds it still and lets the row set HP, MP or states
 * before it casts. The tests after the table build their own battles, because they need other
 * line-ups or a stage that records texts.
 */
#include "kit_cases.h"

namespace kx {
namespace {

using enum EStatus;

// The fixed int type lets these ids go straight into the int fields of a line-up. They count up by
// one from the last number given, so Sunce is 3003 and Zhuran 3020. 3008 and 3017 are left out,
// which is why Daqiao and Lingtong restart the count; a name put in between would shift those
// after it.
enum : int {
    Sunjian = 3002,
    Sunce,
    Ganning,
    Lvmeng,
    Luxun,
    Taishici,
    Daqiao = 3009,
    Dingfeng,
    Zhangzhao,
    Huanggai,
    Lusu,
    Sunshangxiang,
    Xiaoqiao,
    Zhoutai,
    Lingtong = 3018,
    Handang,
    Zhuran
};

// A hero in cell 5 among plain units, in the first round. Everybody has 20000 HP, a plain blow deals 600 and a slot's
// flat value is 45. The enemy is safe from criticals unless a case says otherwise.
struct LineUp {
    // Goes into cell 5 of the left side, so cell 5 must not be listed among the friends.
    int hero;
    // Cells that get a plain unit. A row that sets the last field has to write out the friends
    // too, even as {}, since the fields are filled in order.
    std::vector<int> foes = {5}, friends = {};
    // Wakes the hero alone, not his friends.
    bool awake = false;
};

// One row's battle. The steps that return the scene can be chained, and they run in the order
// written, which matters wherever a state must be in place before the cast.
class Scene : public Field {
public:
    explicit Scene(const LineUp& lineUp) {
        // The hero goes in first, because the awakening below is set on the front of the list.
        std::vector<Fighter> own{{5, lineUp.hero}}, foes;
        for (int cell : lineUp.friends) own.push_back({cell, PLAIN});
        for (int cell : lineUp.foes) foes.push_back({cell, PLAIN});
        BattleInfo info{.RandomSeed = 1, .MaxRound = 20, .Self = {team(own)}, .Enemy = {team(foes)}};
        info.Self.front().HeroList.front().Awake = lineUp.awake;
        start(info, COMBAT_TYPE_FORCE, {.playerLevel = 1});
        // The battle is held still, so time moves only when a helper advances it. The round is set
        // by hand for skills that look at its number.
        still().round.curRound = 1;
        // Lifted again by the rows that want a critical; without it a chance critical would double
        // a blow and miss the expected number.
        for (kxHero* foe : battle->right.heros) foe->set(ImmuneViolent, true);
    }

    kxHero& hero() { return left(5); }
    // A state needs a giver, and it is taken from the other side: the first enemy for a unit on
    // the left, the hero for an enemy. So a taunt on the hero points at the first enemy, and a
    // taunt on an enemy points at the hero.
    Scene& give(kxHero& unit, EStatus status, double value = 0) {
        battle->buffs.give(unit.forceType == ForceType::Left ? *battle->right.heros.front() : hero(), unit, status,
                           value);
        return *this;
    }
    // Casts the skill at once and advances by single quanta until it is no longer acting, so that
    // its numbers can be read as soon as this returns.
    Scene& use(int slot) {
        kxBaseSkill& skill = *hero().skill(slot);
        execSkill(skill);
        while (skill.isActioning()) battle->advance(1);
        return *this;
    }
    // Stops as the follow-up begins.
    Scene& useUntil(int slot, int followUp) {
        // The run moves on from the cast skill to those that follow it, so the skill it is at is
        // compared by address. The run is looked at only while the skill is acting. Should the
        // follow-up not come, the loop ends with the skill itself.
        kxBaseSkill& skill = *hero().skill(slot);
        execSkill(skill);
        while (skill.isActioning() && &skill.run->at->skill != hero().skill(followUp)) battle->advance(1);
        return *this;
    }
    Scene& pass(Time time) { return battle->advance(time.quanta), *this; }
    Scene& die() {
        // Far more than the 20000 HP he has, so he falls whatever his state. The death skill is
        // then triggered by hand, and the time passed lets it play out.
        hero().addHp({.amount = -1e6});
        hero().execPassiveSkill(EPassiveTriggerType::DeathAttack);
        return pass(4);
    }
    // A plain blow that cannot be dodged, and what the hero answers.
    double suffer(bool answers = true) {
        // The sure predicate says yes to every act, so a dodge cannot spoil the number.
        TestAct deed(*battle->right.heros.front(), {.sure = [](Act&) { return true; }});
        double damage = calcDamage(*deed.act, hero()).damage;
        // Without answers the damage is worked out, but his reaction is left for the caller to
        // start.
        if (answers) answerHits(*deed.run);
        while (hero().isExecPassive(EPassiveTriggerType::Beattacked)) battle->advance(1);
        return damage;
    }
    // Read from the running total of damage taken and not from HP, so healing in between does not
    // hide a wound.
    double lost(int cell) { return right(cell).behitStat; }
    // Counts the blows of the skill's latest run, which can still be read after the cast has
    // ended.
    int blows(int slot) { return hero().skill(slot)->run->blows; }
    // Returned by reference so that a row can lay a bomb as well as look for one, also in a cell
    // where nobody stands.
    std::uint8_t& bomb(int cell) { return battle->right.bombs[static_cast<std::size_t>(cell)]; }
};

// Blows vary by 2 %, and each is rounded up.
struct Expected {
    double value, slack = 0;
    // Not explicit, so a bare number in a row turns into an expectation that must be met almost
    // exactly, while about() gives a loose one.
    Expected(double value, double slack = 1e-6) : value(value), slack(slack) {}
};
// The fixed 4 makes room for the rounding, the share for the spread. For 645 the slack is 12.9 + 4
// = 16.9.
Expected about(double damage) { return {damage, 0.02 * damage + 4}; }

struct Case {
    const char* what;
    LineUp lineUp;
    // Must return as many numbers as the row expects, in the same order; the test stops if the
    // counts differ.
    std::function<std::vector<double>(Scene&)> play;
    std::vector<Expected> expected;
};
// Turns flags and counts into doubles, so a state that is present reads as 1 and one that is
// absent as 0.
std::vector<double> seen(auto... numbers) { return {static_cast<double>(numbers)...}; }

// "He" or "she" in a title is the hero named last above it. Cells 2, 5 and 8 form one line from
// front to back, and the hero stands in its middle. Expected damage is mostly a ratio times 600
// plus 45: 255 is 0.35 * 600 + 45. A value that must be read before a later step is kept in a
// local, because the arguments of seen() are evaluated in no set order.
const Case kCases[] = {
    {"Sunjian taunts every column, each once",
     {Sunjian, {1, 5, 9}},
     [](Scene& s) { return s.use(NormalAttack), seen(s.lost(1), s.lost(9), s.right(9).taunter == &s.hero()); },
     {about(255), about(255), 1}},
    {"his big skill drains MP once, though it hits three times for a point each",
     {Sunjian},
     [](Scene& s) { return s.right(5).curMp = 80, s.use(BigSkill), seen(s.lost(5), s.right(5).curMp); },
     {about(465), 53}},
    {"he halves the strongest enemy's blows",
     {Sunjian},
     [](Scene& s) { return s.use(SecondSkill), seen(s.right(5).damage(EAttackType::Physic).ratio); },
     {-0.5}},
    {"half of his wounds heals him before he strikes",
     {Sunjian},
     [](Scene& s) {
         // The wound leaves 16000, half of it is 2000, and 18000 remains. The store must then be
         // empty, or the same wound would heal him again.
         return s.hero().addHp({.amount = -4000}), s.use(NormalAttack), seen(s.hero().curHp, s.hero().store.value);
     },
     {18000, 0}},
    {"he leaves nothing to those not of Wu",
     {Sunjian, {5}, {6}},
     [](Scene& s) { return s.die(), seen(s.left(6)[EAttrType::HP]); },
     {20000}},

    {"Daqiao spreads control states around her target, who then takes the blows of those he taunts",
     {Daqiao, {2, 5, 9}},
     [](Scene& s) {
         s.give(s.right(2), Chenmo).give(s.right(2), Tiaoxin).use(NormalAttack);
         // The enemy in cell 5 caught the taunt from cell 2, so his plain blow of 645 falls on his
         // own comrade, on top of her 525.
         execSkill(*s.right(5).skill(NormalAttack));
         return s.pass(3), seen(s.right(5).is(Chenmo), s.right(9).is(Chenmo), s.lost(2));
     },
     {1, 0, about(525 + 645)}},
    {"she heals and shields the strongest and herself",
     {Daqiao, {5}, {2, 8}},
     [](Scene& s) {
         s.left(2).curHp = 1, s.use(SecondSkill);
         // The shield is 1000 plus the flat 45. The ally in cell 8 is neither the strongest nor
         // herself and gets none.
         return seen(s.left(2).curHp, s.hero().pool(EPool::Daqiao).left, s.left(8).is(DaqiaoShield));
     },
     {20000, 1045, 0}},
    {"shielded, she counters four times a round",
     {Daqiao},
     [](Scene& s) {
         s.give(s.hero(), DaqiaoShield, 1e5);
         // Five hits for four counters: the fifth goes unanswered, so the sum stays at 4 * 165.
         // The ratio of 0 shows that the growth of the next row does not come while she is
         // shielded.
         for (int i = 0; i < 5; ++i) s.suffer();
         return seen(s.lost(5), s.hero().damage(EAttackType::Magic).ratio);
     },
     {about(4 * 165), 0}},
    {"unshielded, she grows stronger, but only once",
     {Daqiao},
     [](Scene& s) { return s.suffer(), s.suffer(), seen(s.lost(5), s.hero().damage(EAttackType::Magic).ratio); },
     {0, 0.2}},

    {"Sunce's big skill burns all and shields him by what it dealt",
     {Sunce, {1, 9}},
     [](Scene& s) {
         s.use(BigSkill);
         // Taking both wounds off the shield leaves exactly 0 whatever the blows came to, so this
         // number needs no slack.
         return seen(s.lost(1), s.right(9).is(Dianran), s.hero().pool(EPool::Common).left - s.lost(1) - s.lost(9));
     },
     {about(645), 1, 0}},
    {"he burns first and silences then",
     {Sunce},
     [](Scene& s) {
         bool silencedAtOnce = s.use(SecondSkill).right(5).is(Chenmo);
         return seen(silencedAtOnce, s.use(SecondSkill).right(5).is(Chenmo));
     },
     {0, 1}},
    {"at half his strength he heals himself, once",
     {Sunce},
     [](Scene& s) {
         s.hero().curHp = 10000, s.use(NormalAttack);
         // Keeps the healed value, 10000 + 1000 + 45, and wounds him again in the same step. He is
         // then well below half, so only the limit on the number of heals can hold the second one
         // back.
         double mended = std::exchange(s.hero().curHp, 5000);
         s.battle->buffs.removeAll(s.hero());
         return s.use(NormalAttack), seen(mended, s.hero().curHp);
     },
     {11045, 5000}},
    {"eight burning enemies make his critical certain",
     {Sunce, {1, 2, 3, 4, 5, 6, 7, 8}},
     [](Scene& s) {
         // The immunity given by the scene has to go, or the certain critical could not show.
         for (kxHero* foe : s.battle->right.heros) s.give(*foe, Dianran), foe->set(ImmuneViolent, false);
         // Eight targets, doubled, at 646 rather than 645, since rounding up adds up over so many
         // blows.
         return s.use(BigSkill), seen(s.hero().damageStat);
     },
     {about(8 * 2 * 646)}},

    {"Ganning wears the shields he steals and breaks immunities",
     {Ganning},
     [](Scene& s) {
         kxHero& foe = s.right(5);
         // Four shields of different kinds: the first one's 500 must end up in his own pool, the
         // immunity must not pass to him, and the last must stay with the enemy.
         s.give(foe, SunquanShield, 500).give(foe, DingfengShield).give(foe, WudiShield).give(foe, ZhaoyunShield);
         ++foe.accumRoundCount, s.use(NormalAttack);
         auto& buffs = s.battle->buffs.list();
         return seen(s.hero().pool(EPool::Sunquan).left, s.hero().curMp, buffs.back()->heroEndActionIndex,
                     s.hero().is(WudiShield), foe.is(ZhaoyunShield), s.lost(5));
     },
     {500, 90, 2, 0, 1, about(0.7 * 345)}},
    {"the silence of his first blow strengthens the other four",
     {Ganning},
     [](Scene& s) { return s.use(BigSkill), seen(s.lost(5)); },
     {about(369 * (1 + 4 * 1.5))}},
    {"he takes what MP there is and stuns who burns",
     {Ganning},
     [](Scene& s) {
         // Only 9 MP are there to take, less than he would otherwise rob, so the enemy must end at
         // 0 and not below.
         s.right(5).curMp = 9, s.give(s.right(5), Dianran).use(SecondSkill);
         return seen(s.hero().curMp, s.right(5).curMp, s.right(5).is(Hunmi));
     },
     {82, 0, 1}},
    {"struck while stunned, he hands the stun on",
     {Ganning},
     [](Scene& s) { return s.give(s.hero(), Hunmi).suffer(), seen(s.hero().is(Hunmi), s.right(5).is(Hunmi)); },
     {0, 1}},
    {"exactly half his HP is not yet weak",
     {Ganning},
     [](Scene& s) {
         s.hero().curHp = 10000;
         // Read before the HP is lowered, since the second attack would give him the shield and
         // hide the first answer.
         bool atHalf = s.use(NormalAttack).hero().is(GanningShield);
         s.hero().curHp = 9800;
         // The attack heals him by 245, from 9800 to 10045. He ends above half and still has the
         // shield he got for being below it.
         return s.use(NormalAttack), seen(atHalf, s.hero().is(GanningShield), s.hero().curHp);
     },
     {0, 1, 10045}},

    {"Lvmeng's attack heals him and taunts without a wound",
     {Lvmeng},
     [](Scene& s) {
         return s.hero().curHp = 1000, s.use(NormalAttack), seen(s.hero().curHp, s.right(5).is(Tiaoxin), s.lost(5));
     },
     {1545, 1, 0}},
    {"the third casts his sweep, by the round's number",
     {Lvmeng, {2, 8, 9}},
     [](Scene& s) {
         // The sweep multiplies by the number of the round: in round 6 it deals 6 * 345. It runs
         // down the line, so cell 9 is spared, and the gauge is back at 0.
         s.battle->round.accumRound = 6, s.use(NormalAttack).use(NormalAttack).use(NormalAttack);
         return seen(s.lost(8), s.right(8).is(Jinliao), s.lost(9), s.hero().energy.count);
     },
     {about(6 * 345), 1, 0, 0}},
    {"the gauge is spent as the sweep begins",
     {Lvmeng},
     [](Scene& s) {
         // Stopping at the start of the sweep shows the order: the gauge is already empty while
         // nobody is hurt yet. Reading it after the sweep could not tell the two apart.
         return s.use(NormalAttack).use(NormalAttack).useUntil(NormalAttack, SecondSkill),
                seen(s.hero().energy.count, s.lost(5));
     },
     {0, 0}},
    {"a sweep of the rotation leaves the gauge",
     {Lvmeng},
     [](Scene& s) { return s.use(NormalAttack).use(SecondSkill), seen(s.hero().energy.count); },
     {1}},
    {"only behind his shield do hits weigh less and count",
     {Lvmeng},
     [](Scene& s) {
         double bare = s.suffer();
         // Behind the shield 0.7 * 645 - 45 = 406.5 gets through. The gauge ends at 1 after two
         // hits, so the bare one did not count.
         double shielded = s.use(BigSkill).suffer();
         return seen(bare, shielded, s.hero().energy.count);
     },
     {about(645), about(0.7 * 645 - 45), 1}},

    {"Luxun hits an enemy with more MP harder and robs him, then throws once more",
     {Luxun},
     [](Scene& s) {
         // The enemy needs more MP than he has for the harder blow of 810; against the enemy of
         // the next row, whose MP is left alone, it is 645. The missile adds 165.
         s.right(5).curMp = 80, s.use(NormalAttack);
         return seen(s.lost(5), s.hero().curMp, s.right(5).curMp, s.right(5).is(Dianran));
     },
     {about(810 + 165), 80, 80 + 3 - 10 + 1, 1}},
    {"a promised critical is spent on his attack, not on the missile that follows it",
     {Luxun},
     [](Scene& s) {
         s.right(5).set(ImmuneViolent, false);
         s.right(5).addAttr(EAttrType::Tough, 1000);
         // The promise makes 2 * 645 of the attack. The missile stays at 165, so the promise must
         // be gone before it flies.
         s.hero().nextMustViolent = true;
         return seen(s.use(NormalAttack).lost(5));
     },
     {about(2 * 645 + 165)}},
    {"his big skill doubles on who burns, robs each once, and burns no equal",
     {Luxun, {1, 2}},
     [](Scene& s) {
         // The burning enemy takes 1530, which is 2 * (1.2 * 600 + 45). The other takes a plain
         // 645 and does not catch fire.
         s.right(1).curMp = 80, s.give(s.right(1), Dianran).use(BigSkill);
         return seen(s.lost(1), s.lost(2), s.hero().curMp, s.right(2).is(Dianran));
     },
     {about(600 * 2.4 + 90), about(645), 80, 0}},
    {"he grows with every enemy who burns",
     {Luxun, {1, 2, 3}},
     [](Scene& s) {
         s.give(s.right(1), Dianran).give(s.right(2), Dianran).use(SecondSkill);
         // 1.5 and 135 are three shares of 0.5 and 45, though only two enemies are lit beforehand:
         // the third counts as well.
         return seen(s.hero().damage(EAttackType::Magic).ratio, s.hero().damage(EAttackType::Magic).points);
     },
     {1.5, 135}},

    {"Taishici's arrow bursts around one who burned",
     {Taishici, {2, 1, 3, 5, 9}},
     [](Scene& s) {
         // Four blows: the arrow's target in cell 2 and his neighbours in 1, 3 and 5. Cell 9 does
         // not touch him.
         return s.give(s.right(2), Dianran).use(NormalAttack), seen(s.blows(NormalAttack), s.lost(5), s.lost(9));
     },
     {4, about(480), 0}},
    {"his charge bursts twice between two that burned, and not from its own fire",
     {Taishici, {2, 5, 8, 4}},
     [](Scene& s) {
         // Cell 5 lies between two that burn and takes three times 945, once from the charge and
         // once from each burst. He burns afterwards, but cell 4 beside him is unhurt, so a fire
         // lit by the charge itself sets off no burst.
         s.give(s.right(2), Dianran).give(s.right(8), Dianran).use(BigSkill);
         return seen(s.lost(5), s.lost(4), s.right(5).is(Dianran), s.right(4).paused);
     },
     {about(3 * 945), 0, 1, 0}},
    {"a critical earns one more arrow a round, which heals him and burns",
     {Taishici},
     [](Scene& s) {
         s.right(5).set(ImmuneViolent, false), s.hero().curHp = 1000;
         // The count is kept now because the second round of casts starts a new run. First it is
         // 2, then 1, as the extra arrow is used up.
         int first = s.use(SecondSkill).use(NormalAttack).blows(NormalAttack);
         double hp = s.hero().curHp;
         bool burns = s.right(5).is(Dianran);
         return seen(first, hp, burns, s.use(SecondSkill).use(NormalAttack).blows(NormalAttack));
     },
     {2, 1000 + 2045 + 545, 1, 1}},
    {"so does a kill of his charge, through any immunity",
     {Taishici, {5, 9}},
     [](Scene& s) { return s.right(5).curHp = 1, s.give(s.right(9), WudiShield).use(BigSkill), seen(s.lost(9)); },
     {about(480)}},

    {"Dingfeng shields himself and the man behind him",
     {Dingfeng, {5}, {2, 8}},
     [](Scene& s) {
         s.use(BigSkill);
         // The ally in cell 8 gains MP while the one in front, in cell 2, gets no shield.
         return seen(s.left(8).curMp, s.left(2).is(DingfengShield), s.hero().damage(EAttackType::Physic).ratio);
     },
     {90, 0, 0}},
    {"he shakes off a heal block before he heals his side, and keeps the gain",
     {Dingfeng, {5}, {2}},
     [](Scene& s) {
         // Both start at 1000, so equal HP at the end shows that the heal block was gone before
         // the heal came; otherwise he would lag behind his friend. 1045 is added only once over
         // the two attacks.
         s.hero().curHp = s.left(2).curHp = 1000, s.give(s.hero(), Jinliao).use(NormalAttack).use(NormalAttack);
         return seen(s.hero().curHp, s.left(2).curHp, s.hero().damage(EAttackType::Physic).ratio);
     },
     {2045, 2045, 0.5}},
    {"awakened and shielded, he hits half as hard again",
     {Dingfeng, {5}, {}, true},
     [](Scene& s) { return s.use(SecondSkill).use(NormalAttack), seen(s.lost(5)); },
     {about(1.5 * 645)}},

    {"Zhangzhao takes less while he is not outnumbered",
     {Zhangzhao},
     [](Scene& s) { return seen(s.suffer(), s.right(5).is(Chenmo)); },
     {about(0.6 * 645 - 45), 0}},
    {"outnumbered, awakened and shielded, he silences the striker",
     {Zhangzhao, {5, 6}, {}, true},
     [](Scene& s) {
         // Two enemies against one remove his protection, so the full 645 comes through; one
         // against one it was 0.6 * 645 - 45 = 342.
         double damage = s.give(s.hero(), LvmengShield).suffer();
         return seen(damage, s.right(5).is(Chenmo));
     },
     {about(645), 1}},
    {"he grows from the fourth round on, five times",
     {Zhangzhao},
     [](Scene& s) {
         s.battle->round.curRound = 3;
         double early = s.use(NormalAttack).hero().damage(EAttackType::Magic).ratio;
         s.battle->round.curRound = 4;
         // One cast more than he can grow from: 6 casts give 5 * 0.1.
         for (int i = 0; i < 6; ++i) s.use(SecondSkill);
         return seen(early, s.hero().damage(EAttackType::Magic).ratio);
     },
     {0, 0.5}},
    {"awakened, after his big skill, which stuns the strongest",
     {Zhangzhao, {5, 6}, {}, true},
     [](Scene& s) {
         // Late enough for growth by rounds, yet awakened he gains nothing until the big skill has
         // been cast; the attack after it brings the first 0.1.
         s.battle->round.curRound = 9;
         double early = s.use(NormalAttack).hero().damage(EAttackType::Magic).ratio;
         return s.use(BigSkill).use(NormalAttack),
                seen(early, s.hero().damage(EAttackType::Magic).ratio, s.right(5).is(Hunmi));
     },
     {0, 0.1, 1}},

    {"Huanggai's first throw lays a bomb, the second sets it off",
     {Huanggai},
     [](Scene& s) {
         // The flag is copied, since the second throw clears the cell. Two throws of 1245 and one
         // blast of 3000 make 5490.
         bool laid = s.use(SecondSkill).bomb(5);
         return s.use(SecondSkill), seen(laid, s.bomb(5), s.lost(5), s.right(5).is(Hunmi));
     },
     {1, 0, about(2 * 1245 + 3000), 1}},
    {"a blast sets off the bombs under those it hits",
     {Huanggai, {1, 2, 3, 4, 5, 6, 7, 8}},
     [](Scene& s) {
         // A blast reaches its own cell and those next to it by a side. Cell 2 is reached from 1,
         // 2 and 5 and takes 9000, cell 4 from 1 and 5, cell 8 from 5 alone, cell 7 from none.
         s.bomb(1) = s.bomb(2) = s.bomb(5) = s.bomb(9) = 1;
         // The taunt fixes the target, the first enemy, in cell 1. The bomb in cell 9 stays, since
         // nobody stands on it to be hit.
         s.give(s.hero(), Tiaoxin).use(SecondSkill);
         return seen(s.lost(1), s.lost(2), s.lost(4), s.lost(8), s.lost(7), s.bomb(5), s.bomb(9));
     },
     {about(1245 + 6000), about(9000), about(6000), about(3000), 0, 0, 1}},
    {"his big skill sets off all, and burns who stands on one",
     {Huanggai, {2, 5}},
     [](Scene& s) {
         // Cell 8 is empty, but its bomb goes off too and reaches cell 5, who thus takes two
         // blasts. He stands on no bomb himself, so he does not burn.
         s.bomb(2) = s.bomb(8) = 1, s.use(BigSkill);
         return seen(s.lost(2), s.lost(5), s.right(2).is(Dianran), s.right(5).is(Dianran), s.bomb(8));
     },
     {about(922.5 + 3000), about(922.5 + 6000), 1, 0, 0}},
    {"wounds and blows fill his powder, and then he throws in place of attacking",
     {Huanggai},
     [](Scene& s) {
         // The first attack adds 545 to the 5454 of the wound. The second finds the powder ready,
         // lays a bomb instead and leaves the store empty.
         s.hero().addHp({.amount = -5454}), s.use(NormalAttack);
         double powder = s.hero().store.value;
         return s.use(NormalAttack), seen(powder, s.bomb(5), s.hero().store.value);
     },
     {5999, 1, 0}},

    {"Lusu's big skill shields him by its damage",
     {Lusu},
     [](Scene& s) { return s.use(BigSkill), seen(s.hero().pool(EPool::Common).left, s.right(5).is(Chenmo)); },
     {about(1245), 1}},
    {"awakened, he casts it for free at a taunted vitality hero",
     {Lusu, {5}, {}, true},
     [](Scene& s) { return s.give(s.right(5), Tiaoxin).use(NormalAttack), seen(s.lost(5), s.hero().curMp); },
     {about(1245), 70}},
    {"he gives his MP to the most wounded, whom a full bar makes immune",
     {Lusu, {5}, {6}, true},
     [](Scene& s) {
         // The ally's MP stops at 100, and that full bar gives him the immunity. His HP grows by
         // two heals, 2045 and 245.
         s.left(6).curHp = 1000, s.left(6).curMp = 40, s.use(SecondSkill);
         return seen(s.hero().curMp, s.left(6).curMp, s.left(6).is(WudiShield), s.left(6).curHp);
     },
     {0, 100, 1, 1000 + 2045 + 245}},
    {"dying, he shields an ally",
     {Lusu, {5}, {6}},
     [](Scene& s) { return s.die(), seen(s.left(6).pool(EPool::Common).left); },
     {1045}},

    {"Sunshangxiang's rain doubles on and stuns only who burned before",
     {Sunshangxiang, {2, 5, 9}},
     [](Scene& s) {
         // Cell 5 catches fire from the rain itself, so he takes 945 and is not stunned; cell 2
         // burned before and takes twice that.
         s.give(s.right(2), Dianran).use(BigSkill);
         return seen(s.lost(2), s.right(2).is(Hunmi), s.lost(5), s.right(5).is(Hunmi), s.right(5).is(Dianran),
                     s.lost(9));
     },
     {about(1890), 1, about(945), 0, 1, 0}},
    {"a kill gives her a shield and the big skill, once a round",
     {Sunshangxiang, {1, 3, 9}},
     [](Scene& s) {
         // Two enemies with 1 HP offer two kills in one round. The pool still holds a single
         // shield of 1045, and cell 9 stays unhurt.
         s.right(1).curHp = s.right(3).curHp = 1, s.use(NormalAttack);
         return seen(s.right(3).isDie(), s.lost(9), s.hero().pool(EPool::Sunshangxiang).left, s.right(9).paused);
     },
     {1, 0, 1045, 0}},
    {"a taunter as strong as she triggers nothing",
     {Sunshangxiang},
     [](Scene& s) { return s.give(s.hero(), Tiaoxin).use(NormalAttack), seen(s.hero().is(ImmuneViolent)); },
     {0}},

    {"Xiaoqiao heals the most wounded and herself, and Qinyin lessens the next hit",
     {Xiaoqiao, {5}, {9}},
     [](Scene& s) {
         s.left(9).curHp = 1000, s.use(NormalAttack).use(SecondSkill);
         // The wound of 2000 is softened by 2 * 545: 1000 + 545 + 2045 - 2000 + 1090 = 2680.
         s.left(9).addHp({.amount = -2000});
         return seen(s.left(9).curHp, s.left(9).curMp, s.hero().qinyinLayer);
     },
     {1000 + 545 + 2045 - 2000 + 2 * 545, 90, 1}},
    {"with Qinyin of her own she heals her neighbours",
     {Xiaoqiao, {5}, {2, 9}},
     [](Scene& s) {
         // The ally in cell 9 is the most wounded and draws the main heal, so the 245 gained in
         // cell 2 can only be the one for neighbours.
         s.left(2).curHp = 9000, s.left(9).curHp = 1000;
         return s.use(NormalAttack).use(NormalAttack), seen(s.left(2).curHp, s.left(2).qinyinValue);
     },
     {9245, 545}},
    {"her big skill shares out its ratio, but not its flat value",
     {Xiaoqiao, {1, 2, 3, 4, 5}},
     [](Scene& s) { return s.use(BigSkill), seen(s.lost(4), s.right(4).is(Xuruo)); },
     {about(405), 1}},
    {"dying, she heals the others and empties the enemy's MP, without a draw",
     {Xiaoqiao, {5}, {9}},
     [](Scene& s) {
         // The dice are loaded with a single 42. Drawing it at the very end shows that the death
         // skill took no number, so it does not shift later draws.
         s.left(9).curHp = 1000, s.right(5).curMp = 99, s.battle->dice = loaded({42}), s.die();
         return seen(s.left(9).curHp, s.right(5).curMp, s.hero().isDie(), s.battle->dice.draw());
     },
     {1245, 0, 1, 42}},

    {"Zhoutai pays a tenth for each he hits, and adds it",
     {Zhoutai, {1, 2, 3}},
     [](Scene& s) { return s.hero().curHp = 10000, s.use(NormalAttack), seen(s.hero().curHp, s.hero().damageStat); },
     {7290, about(3 * 645 + 2710)}},
    {"his last blow falls on the weakest, by his own wounds",
     {Zhoutai, {1, 2}},
     [](Scene& s) { return s.hero().curHp = s.right(2).curHp = 10000, s.use(BigSkill), seen(s.lost(1), s.lost(2)); },
     {about(472.5), about(472.5 + 3000)}},
    {"he rises once, and a cleanse does not end him",
     {Zhoutai, {5}, {6}},
     [](Scene& s) {
         // Set before he falls, since the state that comes with his rising must already count as
         // one that cannot be cleared when the cleanse arrives.
         s.tables.buffs[1011].canClear = false;
         s.die().use(SecondSkill);
         // Stored before the second death, which must leave him at 0: he does not rise again.
         auto risen = seen(s.hero().curHp, s.hero().curMp, s.hero().damage(EAttackType::Physic).ratio);
         return risen.push_back(s.die().hero().curHp), risen;
     },
     {20000, 100, 0.5, 0}},
    {"the third hit he shrugs off casts his big skill",
     {Zhoutai},
     [](Scene& s) {
         int shrugged = 0;
         // A hit he shrugs off comes to exactly 1. HP is put back to 5000 each time so that he
         // stays weak and alive. The loop ends when his big skill first hurts the enemy, and after
         // 60 hits at the latest.
         for (int hits = 0; hits < 60 && s.lost(5) == 0; ++hits) s.hero().curHp = 5000, shrugged += s.suffer() == 1;
         return seen(shrugged, s.hero().curHp, s.hero().energy.count);
     },
     {3, 4999 + 1045, 0}},
    {"the gauge is spent before the field darkens",
     {Zhoutai},
     [](Scene& s) {
         // Two on the gauge, so the next hit he shrugs off makes it full. He must not answer that
         // hit by himself: the passive is cast below and stopped where the big skill begins.
         s.hero().energy.count = 2;
         do s.hero().curHp = 5000;
         while (s.suffer(false) != 1);  // until he shrugs one off
         return s.useUntil(Passive2, BigSkill), seen(s.hero().energy.count, s.lost(5));
     },
     {0, 0}},

    {"among five, Lingtong's attack has a flat value of 1",
     {Lingtong, {5}, {1, 2, 3, 4}, true},
     [](Scene& s) {
         // Four friends and he himself make five, so the attack deals 600 + 1 and does not heal
         // him.
         return s.hero().curHp = 1000, s.use(NormalAttack), seen(s.lost(5), s.hero().curHp, s.right(5).curMp);
     },
     {about(601), 1000, 2}},
    {"among four it is stronger, drains and heals him",
     {Lingtong, {5}, {1, 2, 3}, true},
     [](Scene& s) {
         s.hero().curHp = 1000, s.right(5).curMp = 50, s.use(NormalAttack);
         return seen(s.lost(5), s.hero().curHp, s.right(5).curMp, s.hero().is(WudiShield));
     },
     {about(946), 1545, 43, 0}},
    {"alone he becomes immune, once",
     {Lingtong, {5}, {}, true},
     [](Scene& s) {
         bool first = s.use(NormalAttack).hero().is(WudiShield);
         // Takes the first immunity away, so that a second one would be seen. None comes.
         s.battle->buffs.removeAll(s.hero());
         return seen(first, s.use(NormalAttack).hero().is(WudiShield));
     },
     {1, 0}},
    {"his skills heal him by the damage they deal",
     {Lingtong, {2, 8}, {1, 2, 3, 4}},
     [](Scene& s) {
         s.hero().curHp = 1000, s.use(BigSkill).use(SecondSkill);
         // What is left after both wounds are taken off is the 1000 he started with, so he healed
         // by exactly the damage dealt.
         return seen(s.lost(2), s.hero().curHp - s.lost(2) - s.lost(8));
     },
     {about(945 + 622.5), 1000}},

    {"Handang strips, then burns, then blocks healing",
     {Handang},
     [](Scene& s) {
         kxHero& foe = s.right(5);
         bool burnsAtOnce = s.give(foe, LvmengShield).use(NormalAttack).right(5).is(Dianran);
         // One stage for each attack: the shield goes first, then the burn comes, then the heal
         // block. Both flags are read one attack too early and must be 0.
         bool searedAtOnce = s.use(NormalAttack).right(5).is(Jinliao);
         return s.use(NormalAttack), seen(burnsAtOnce, searedAtOnce, foe.is(Jinliao), s.lost(5));
     },
     {0, 0, 1, about(2 * 345 + 690)}},
    {"his big skill flies at the rearmost of the line",
     {Handang, {2, 5, 8, 9}},
     [](Scene& s) {
         // The immunity of the enemy in cell 8 turns the bolt neither away nor onto another: he
         // takes the full 645 in a single blow.
         return s.give(s.right(8), WudiShield).use(BigSkill), seen(s.lost(8), s.blows(BigSkill), s.right(9).paused);
     },
     {about(645), 1, 0}},
    {"his three bolts stay in the line",
     {Handang, {1, 2, 8}},
     [](Scene& s) { return s.use(SecondSkill), seen(s.lost(2) + s.lost(8), s.lost(1)); },
     {about(3 * 345), 0}},
    {"below half MP he rallies himself and the foremost ally",
     {Handang, {5}, {2, 8}},
     [](Scene& s) {
         // 49 is the highest whole number below half of 100. Of two stunned allies the one in cell
         // 2 stands foremost and is freed.
         s.hero().curMp = 49, s.give(s.left(2), Hunmi).give(s.left(8), Hunmi).use(NormalAttack);
         return seen(s.left(2).is(Hunmi), s.left(8).is(Hunmi), s.lost(5));
     },
     {0, 1, about(1.2 * 345 + 45)}},

    {"Zhuran passes burns and control states down the line",
     {Zhuran, {2, 5, 8, 9}},
     [](Scene& s) {
         s.give(s.right(2), Hunmi).give(s.right(2), Dianran).use(NormalAttack);
         // Cell 8 must get both states from cell 2, while cell 9 lies outside the line and does
         // not burn.
         return seen(s.right(8).is(Hunmi), s.right(8).is(Dianran), s.right(9).is(Dianran));
     },
     {1, 1, 0}},
    {"his leap cripples and robs only who burns",
     {Zhuran},
     [](Scene& s) {
         double unburnt = s.use(BigSkill).hero().curMp;
         s.right(5).curMp = 7, s.give(s.right(5), Dianran).use(BigSkill);
         // The robbed 7 MP show against the 70 he has when nothing burns. He must also be back on
         // his own place after the leap.
         return seen(unburnt, s.hero().curMp, s.right(5).is(Canfei), s.hero().position() == s.hero().getFixPosition());
     },
     {70, 82, 1, 1}},
    {"a kill makes him immune; the stronger he hits harder and weakens",
     {Zhuran, {5, 6}},
     [](Scene& s) {
         // One point more attack is enough to count as stronger than he. The 90 in the expected
         // damage is two flat values of 45.
         s.right(6).curHp = 1, s.right(5).addAttr(EAttrType::PhysicAttack, 1);
         bool immune = s.use(SecondSkill).hero().is(WudiShield);
         return s.use(SecondSkill), seen(immune, s.lost(5), s.right(5).is(Xuruo));
     },
     {1, about(2.5 * 600 + 90), 1}},
    {"he takes less for each enemy who burns",
     {Zhuran, {1, 2, 3}},
     [](Scene& s) {
         for (kxHero* foe : s.battle->right.heros) s.give(*foe, Dianran);
         // Three burning enemies take off 3 * 0.15 of the blow and 3 * 45 points: 0.55 * 645 - 135
         // = 219.75.
         return seen(s.suffer());
     },
     {about(0.55 * 645 - 135)}},
};

TEST(WuKits, DoWhatTheirSkillsSay) {
    for (const Case& one : kCases) {
        // Adds the row's title to a failure, which would otherwise name just this loop.
        SCOPED_TRACE(one.what);
        Scene scene(one.lineUp);
        std::vector<double> numbers = one.play(scene);
        // Has to stop the test, since the loop below reads both lists with one index.
        ASSERT_EQ(numbers.size(), one.expected.size());
        for (std::size_t i = 0; i < numbers.size(); ++i)
            EXPECT_NEAR(numbers[i], one.expected[i].value, one.expected[i].slack) << "number " << i;
        // A skill that hung until the battle gave up on it could still leave the right numbers, so
        // this is checked as well.
        EXPECT_EQ(scene.battle->timeouts, 0);
    }
}

TEST(WuKits, SunjianLeavesHisStrengthToAnHeirOfWu) {
    Field field;
    Battle& battle = (field.start({{5, Sunjian}, {6, Handang}, {7, PLAIN}}, {{5, PLAIN}}), field.still());
    // He is emptied directly and his death skill triggered by hand. The heir's maximum grows by
    // half of 20000, and his HP by that 10000 and a heal of 6045.
    field.left(5).curHp = 0, field.left(6).curHp = 1000;
    field.left(5).execPassiveSkill(EPassiveTriggerType::DeathAttack);
    battle.advance(Time(2).quanta);
    EXPECT_EQ(field.left(6)[EAttrType::HP], 30000);
    EXPECT_EQ(field.left(6).curHp, 1000 + 10000 + 6045);
    EXPECT_EQ(field.left(6).damage(EAttackType::Magic).ratio, 0.5);
}

TEST(WuKits, DingfengsGainShowsOneText) {
    // Keeps each text in the order it is shown, whoever it belongs to.
    struct : CombatStage {
        std::vector<ECombatBubble> told;
        void text(const kxHero&, ECombatBubble text, Time) override { told.push_back(text); }
    } stage;
    // The tables and the stage are declared before the battle and so outlive it.
    CombatTables tables = plainTables();
    Battle battle({.RandomSeed = 1, .MaxRound = 20, .Self = {team({{5, Dingfeng}})}, .Enemy = {team({{5, PLAIN}})}},
                  battleMode(COMBAT_TYPE_FORCE), tables, stage);
    while (!battle.round.curRound) battle.advance(1);
    battle.round.reset();
    battle.buffs.give(*battle.right.at(5), *battle.left.at(5), Jinliao);
    // Drops what was told while the battle started and the state was given, so that the list holds
    // the skill's own texts.
    stage.told.clear();
    execSkill(*battle.left.at(5)->skill(SecondSkill));
    battle.advance(Time(0.7).quanta);
    EXPECT_EQ(stage.told, std::vector{ECombatBubble::PhysicMagicDamageUp});
}

// Only the player's side strikes criticals.
TEST(WuKits, LvmengReturnsPartOfACriticalBeforeHeCutsTheRest) {
    struct {
        double ratio, returned, taken;
    } cases[] = {{1, 432, 0.7 * (1290 - 432) - 45}, {20, 6000, 0.7 * (24090 - 6000) - 45}};
    for (auto& one : cases) {
        Field field;
        Battle& battle = (field.start({{5, PLAIN}}, {{5, Lvmeng}}), field.still());
        battle.buffs.give(field.right(5), field.right(5), LvmengShield);
        TestAct deed(field.left(5), {.ratio = one.ratio, .sure = [](Act&) { return true; }});
        EXPECT_NEAR(calcDamage(*deed.act, field.right(5)).damage, one.taken, 0.03 * one.taken);
        // Read with no time passed, so the return happens while the damage is being worked out.
        EXPECT_NEAR(field.left(5).behitStat, one.returned, 10);
    }
}

TEST(WuKits, TwoGanningsStopPassingATauntBackAndForth) {
    Field field;
    Battle& battle = (field.start({{5, Ganning}}, {{5, Ganning}}), field.still());
    battle.buffs.give(field.right(5), field.left(5), Tiaoxin);
    // Each may hand the taunt back to the other, so the exchange needs an end. After this time the
    // battle must not be waiting for anything.
    field.left(5).addAttr(EAttrType::Dodge, -150);
    field.left(5).execPassiveSkill(EPassiveTriggerType::Beattacked);
    battle.advance(Time(15).quanta);
    EXPECT_GT(field.left(5).behitStat, 0);
    EXPECT_FALSE(battle.round.isNeedWait());
}

}  // namespace
}  // namespace kx
