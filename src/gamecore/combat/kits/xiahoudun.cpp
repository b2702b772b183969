#include "gamecore/combat/kit.h"

namespace kx::kit {

// Xiahoudun: tears max HP from the sturdiest enemy and, three times, makes it his own. What he takes off the hits
// of the afflicted goes back to them.
static void tear(Act& act) {
    constexpr int kMostGains = 3;
    kxHero &hero = act.hero, &foe = *act.targets.front();
    double before = foe[MaxHp];
    foe.reduceMaxHp(0.2 * hero[MaxHp] / foe.attr(MaxHp).base);
    say(ECombatBubble::MaxHpDown)(act);
    double torn = std::max(before - foe[MaxHp], 1.0);

    // He feels it and answers even where the blow does nothing.
    if (!std::ranges::count(act.run->hits, &foe)) act.run->hits.push_back(&foe);
    with({.ratio = 0.0, .addend = torn}, strike())(act);
    if (act.blow.damage <= 0) act.battle.stage.behit(foe, &act.skill);

    if (act.skill.note++ >= kMostGains) return;
    hero.addMaxHp(&hero, torn / hero.attr(MaxHp).base);
    on(me, say(ECombatBubble::MaxHpUp))(act);
}

static bool afflicted(Act& act) { return act.battle.buffs.heroHasDebuff(*act.target); }
static void throwBack(Act& act) {
    act.target->addHp({.source = &act.hero, .amount = -std::max(std::min(act.taken, 0.2 * act.hero[MaxHp]), 1.0)});
    on(me, all({say(ECombatBubble::FanTan), say(ECombatBubble::JianMian)}))(act);
}

static int guardsmen(Act& act) { return act.hero.side.living(Wei); }

static const Kit xiahoudun{"Xiahoudun", 10050, {
    // Normal attack: 拔矢怒斩
    {.aim = foes(Random_1), .walk = {16_f}, .beats = {{42_f, strike(give(Tiaoxin))}}},
    // Big skill: 啖睛之勇
    {.aim = foes(Condition_MaxHp), .beats = {{50_f, targetEffect, sound("vo_male")}, {57_f, tear}}, .home = true},
    // Second skill: 裹创再战
    {.beats = {{27_f, heal(MaxHp), give(RoundShield)}}, .home = true, .ratio = 0.2},
    // Passive 1: 刚烈
    {.ratio = 0.2, .guards = {{.step = Adjust::Xiahoudun, .when = afflicted, .then = throwBack, .says = {}}}},
    // Passive 2: 魏武亲军
    {.on = InitShow, .beats = {{15_f, when(guardsmen, all({takesLess(AnyDamage, forGood), sound("skill_buff1")}))}},
     .ratio = 0.1, .scale = guardsmen},
}};

}  // namespace kx::kit
