#include "gamecore/combat/kit.h"

namespace kx::kit {

// Xiahoudun: takes max HP from the enemy with most HP, and gains it himself the first three times. He takes less damage
// from attackers with a debuff and reflects the difference.

static const Kept<int> casts{ForBattle};
static void stealMaxHp(Act& act) {
    constexpr int kMostGains = 3;
    kxHero &hero = act.hero, &foe = *act.targets.front();
    double before = foe[MaxHp];
    foe.reduceMaxHp(0.2 * hero[MaxHp] / foe.attr(MaxHp).base);
    say(ECombatBubble::MaxHpDown)(act);
    double torn = std::max(before - foe[MaxHp], 1.0);

    // The target flinches and its passives trigger even if the blow deals no damage.
    if (!std::ranges::count(act.run->hits, &foe)) act.run->hits.push_back(&foe);
    with({.ratio = 0.0, .addend = torn}, strike())(act);
    if (act.blow.damage <= 0) act.battle.stage.behit(foe, &act.skill);

    if (casts(act)++ >= kMostGains) return;
    hero.addMaxHp(&hero, torn / hero.attr(MaxHp).base);
    on(me, say(ECombatBubble::MaxHpUp))(act);
}

static bool attackerHasDebuff(Act& act) { return act.battle.buffs.heroHasDebuff(*act.target); }
static void reflect(Act& act) {
    throwBack(act, std::max(std::min(act.taken, 0.2 * act.hero[MaxHp]), 1.0));
    on(me, all({say(ECombatBubble::FanTan), say(ECombatBubble::JianMian)}))(act);
}

static int weiAllies(Act& act) { return act.hero.side.living(Wei); }

static const Kit xiahoudun{"Xiahoudun", 10050, {
    // Normal attack: 拔矢怒斩
    {.aim = foes(Random_1), .walk = {16_f}, .beats = {{42_f, strike(give(Tiaoxin))}}},
    // Big skill: 啖睛之勇
    {.aim = foes(Condition_MaxHp), .beats = {{50_f, targetEffect, sound("vo_male")}, {57_f, Work(Work::Blow, stealMaxHp)}},
     .home = true},
    // Second skill: 裹创再战
    {.beats = {{27_f, heal(MaxHp), give(RoundShield)}}, .home = true, .ratio = 0.2},
    // Passive 1: 刚烈
    {.ratio = 0.2, .guards = {{.order = 240, .when = attackerHasDebuff, .then = reflect, .says = {}}}},
    // Passive 2: 魏武亲军
    {.trigger = InitShow,
     .beats = {{15_f, when(weiAllies, all({takesLess(AnyDamage, forGood), sound("skill_buff1")}))}},
     .ratio = 0.1, .scale = weiAllies},
}};

}  // namespace kx::kit
