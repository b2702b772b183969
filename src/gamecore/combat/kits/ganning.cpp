#include "gamecore/combat/kit.h"

namespace kx::kit {

// Ganning: attacks the enemy with most intelligence and steals its shields and MP. When he is hit he passes his control
// states to an enemy, even while he is stunned.

// The shields that he can take over. Immunities are only removed.
constexpr EStatus kLoot[] = {SunshangxiangShield, ValueShield, JingangShield, SunquanShield, DaqiaoShield, RendeShield,
                             RoundShield, DingfengShield, ThunderShield, LvmengShield, GanningShield};

// A stolen shield keeps the points or the turns that it had left.
static void stealShields(Act& act) {
    kxBuffSystem& buffs = act.battle.buffs;
    kxHero &thief = act.hero, &victim = *act.targets.front();
    for (const auto& buff : std::vector(buffs.list())) {  // a copy, because the loop adds buffs
        if (&buff->hero != &victim || buff->removed) continue;
        const BuffRow& row = buff->row;
        auto loot = std::ranges::find(kLoot, row.id, [](EStatus status) { return giftOf(status).buffId; });
        if (loot == std::end(kLoot)) continue;
        if (row.pool != EPool::Count) buffs.give(thief, thief, *loot, victim.pool(row.pool).left);
        else buffs.createBuff(thief, thief, row.id, 0, 0, buff->heroEndActionIndex - victim.accumRoundCount);
    }
    buffs.clearHeroShield(victim, true);
}

static const Work silence = strike(give(Chenmo));
static bool targetHasDebuff(Act& act) { return act.battle.buffs.heroHasDebuff(*act.target); }

// He counters a counter-attack only four times a round; otherwise two Gannings would pass a taunt back and forth.
static bool useBreakFree(Act& act) {
    const kxHero* attacker = act.hero.lastAttacker;
    bool countered = attacker && attacker->isExecPassive(Beattacked);
    return act.hero.hasControlBuff() && (!countered || act.skill.countUse({.round = 4}));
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
     .beats = {{36_f, silence}, {43_f, silence}, {53_f, silence}, {57_f, silence}, {68_f, silence}},
     .ratio = 3, .scale = timesIf(targetHasDebuff, 1.5), .sections = 5},
    // Second skill: 铃响魂飞
    {.aim = foes(Condition_MaxIntelligence), .before = {Passive1}, .walk = {16_f},
     .beats = {{39_f, strike(takeMp(30), when(targetIs(Dianran), give(Hunmi)))}}, .ratio = 1.5},
    // Passive 1: 金铃护体
    {.when = hpBelow(50), .beats = {{22_f, heal(PhysicAttack), give(GanningShield)}}, .ratio = 0.2},
    // Passive 2: 祸水东引
     {.aim = foes(Random_1), .choose = himself, .trigger = Beattacked, .when = useBreakFree,
      .beats = {{12_f, Work(Work::Blow, breakFree)}}, .home = true, .ratio = 0.2,
     .born = [](kxHero& hero) { hero.passivesWhileStunned = true; }},
}};

}  // namespace kx::kit
