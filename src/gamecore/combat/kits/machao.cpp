#include "gamecore/combat/kit.h"

namespace kx::kit {

// Machao: taunts and locks enemies. He may parry a hit, and then answers it with his second skill.

static const Work tauntAndLock = all({give(Tiaoxin), give(Suoding)});
static const Work lance = strike(tauntAndLock, addMp(-10));

// A random enemy; a locked one only when all are locked.
static Units unlockedFirst(Act& act) {
    Units chosen = selectTarget(act, act.spec.aim);
    randomTargetList(act.battle, chosen);
    std::ranges::stable_partition(chosen, [](kxHero* enemy) { return !enemy->is(Suoding); });
    if (chosen.size() > 1) chosen.resize(1);
    return chosen;
}
static void pickAnew(Act& act) {
    if (Units chosen = unlockedFirst(act); !chosen.empty()) act.targets = std::move(chosen);
}

static void threeCharges(Act&, Timeline& line) {
    static const struct {
        std::string_view clip;
        Work effect;
        Time hit, length;
    } kCharges[] = {{"skill1_2", ownEffect(EffectCue::Attack), 2_f, 22_f},
                    {"skill1_3", ownEffect(EffectCue::Fly), 11_f, 29_f},
                    {"skill1_4", targetEffect, 14_f, 33_f}};
    constexpr int kTurnAroundEffect = 20070015;

    line.cue({"skill1_1"}).at(0, riseEffect).wait(30_f);
    for (const auto& one : kCharges) {
        line.now(pickAnew).jump(before(one.clip)).cue({one.clip}).at(0, one.effect);
        line.at(one.hit, strike(tauntAndLock)).wait(one.length - one.hit);
    }
    line.cue({"skill1_5"}).at(0, on(me, effect(kTurnAroundEffect))).home().wait(46_f - FIGHT_RETREAT_TIME);
}

// A parry is remembered until the attack is over. It is used up even if he has already countered in this round.
static const Kept<bool> parried{ForBattle};
static void noteParry(Act& act) { parried(act) = true; }
static bool useParry(Act& act) { return act.hero.lastAttacker && parried.take(act); }
static const Test countering = calledAs(Passive1);
static Units attackerOrAim(Act& act) {
    if (!countering(act)) return selectTarget(act, act.spec.aim);
    return act.hero.lastAttacker ? Units{act.hero.lastAttacker} : Units{};
}

static const Kit machao{"Machao", 20070, {
    // Normal attack: 西凉铁骑
    {.aim = foes(Default, Row), .walk = {18_f},
     .beats = {{18_f, sound("rise_normal")}, {38_f, inColumn(1, lance)}, {45_f, inColumn(2, lance)},
               {51_f, inColumn(3, lance)}},
     .ratio = 0.5},
    // Big skill: 潼关追曹
    {.aim = foes(Random_5), .choose = unlockedFirst, .steps = threeCharges, .ratio = 1.2, .timeout = 10},
    // Second skill: 渭水突骑
    {.aim = foes(Condition_MaxMp), .choose = attackerOrAim, .walk = {18_f},
     .beats = {{18_f, sound("rise_normal")}, {39_f, strike(give(Canfei))}}, .after = {Passive2}, .ratio = 2},
    // Passive 1: 锦马超
    {.trigger = Beattacked, .when = useParry, .limit = {.waveRound = true},
     .beats = {{14_f, sound("rise_normal"), say(ECombatBubble::PhysicMagicAttackUp)}}, .then = {{SecondSkill}},
     .ratio = 0.5, .guards = {{.order = 250, .chance = 300, .then = noteParry}}},
    // Passive 2: 神威天将
    {.when = countering, .beats = {{13_f, sound("rise_normal"), give(WudiShield), heal(PhysicAttack)}}, .ratio = 0.2},
}};

}  // namespace kx::kit
