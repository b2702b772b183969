#include "gamecore/combat/kit.h"

namespace kx::kit {

// Ganning: hunts the cleverest enemy and robs him of shields and morale. Whatever binds him he hands on when he is
// struck, even while he is stunned.

// Immunities he only breaks.
constexpr EStatus kLoot[] = {SunshangxiangShield, ValueShield, JingangShield, SunquanShield, DaqiaoShield, RendeShield,
                             RoundShield, DingfengShield, ThunderShield, LvmengShield, GanningShield};

// He gets the points or the turns that were left.
static void stealShields(Act& act) {
    kxBuffSystem& buffs = act.battle.buffs;
    kxHero &thief = act.hero, &victim = *act.targets.front();
    for (const auto& buff : std::vector(buffs.list())) {  // a copy: he adds to the list
        if (&buff->hero != &victim || buff->removed) continue;
        const BuffRow& row = buff->row;
        auto loot = std::ranges::find(kLoot, row.id, [](EStatus status) { return giftOf(status).buffId; });
        if (loot == std::end(kLoot)) continue;
        if (row.pool != EPool::Count) buffs.give(thief, thief, *loot, victim.pool(row.pool).left);
        else buffs.createBuff(thief, thief, row.id, 0, 0, buff->heroEndActionIndex - victim.accumRoundCount);
    }
    buffs.clearHeroShield(victim, true);
}

static Work silencingBlow() { return strike(give(Chenmo)); }
static bool targetAfflicted(Act& act) { return act.battle.buffs.heroHasDebuff(*act.target); }

// Only answers to an answer are limited: two of his kind would hand a taunt to and fro until one of them fell.
static bool bound(Act& act) {
    const kxHero* attacker = act.hero.lastAttacker;
    bool toAnAnswer = attacker && attacker->isExecPassive(Beattacked);
    return act.hero.hasControlBuff() && (!toAnAnswer || act.skill.allows({.round = 4}));
}
static void breakFree(Act& act) {
    for (kxHero* enemy : selectTarget(act, act.spec.aim)) {
        passControl(act.hero, *enemy);
        strikeOne(act, *enemy, {});
    }
    for (EStatus status : CONTROL_STATUSES) act.battle.buffs.remove(act.hero, status);
}

static const Kit ganning{"Ganning", 30040, {
    // Normal attack: 锦帆夜袭
    {.aim = foes(Condition_MaxIntelligence), .before = {Passive1}, .walk = {16_f},
     .beats = {{35_f, stealShields, strike()}}, .ratio = 0.5},
    // Big skill: 百骑劫营
    {.aim = foes(Condition_MaxIntelligence), .walk = {16_f},
     .beats = {{36_f, silencingBlow()}, {43_f, silencingBlow()}, {53_f, silencingBlow()}, {57_f, silencingBlow()},
               {68_f, silencingBlow()}},
     .ratio = 3, .scale = timesIf(targetAfflicted, 1.5), .sections = 5},
    // Second skill: 铃响魂飞
    {.aim = foes(Condition_MaxIntelligence), .before = {Passive1}, .walk = {16_f},
     .beats = {{39_f, strike(takeMp(30), when(targetIs(Dianran), give(Hunmi)))}}, .ratio = 1.5},
    // Passive 1: 金铃护体
    {.when = weak(49), .beats = {{22_f, heal(PhysicAttack), give(GanningShield)}}, .ratio = 0.2},
    // Passive 2: 祸水东引
    {.aim = foes(Random_1), .choose = himself, .on = Beattacked, .when = bound,
     .beats = {{12_f, breakFree}}, .home = true, .ratio = 0.2,
     .born = [](kxHero& hero) { hero.passivesWhileStunned = true; }},
}};

}  // namespace kx::kit
