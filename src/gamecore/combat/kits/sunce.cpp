#include "gamecore/combat/kit.h"

namespace kx::kit {

// Sunce: sets enemies on fire, and each burning enemy raises his critical chance. The damage of his big skill becomes
// his shield.

// The burning units of both sides are noted before he strikes, so the fires that he lights count only next time.
static const Kept<int> fires{ForRun};
static Units aimCountingFires(Act& act) {
    act.battle.eachHero([&](kxHero& hero) { fires(act) += hero.is(Dianran) && !hero.isDie(); });
    return selectTarget(act, act.spec.aim);
}

static const Work fieryBlow = strike(give(Dianran), tally);
static void shieldByDamage(Act& act) {
    if (tallied(act)) act.battle.buffs.give(act.hero, act.hero, ValueShield, talliedDamage(act));
}
static void silenceOrBurn(Act& act) { give(act.target->is(Dianran) ? Chenmo : Dianran)(act); }

static const Kit sunce{"Sunce", 30030, {
    // Normal attack: 小霸王
    {.aim = foes(Condition_MaxMp), .choose = aimCountingFires, .before = {Passive1, Passive2}, .walk = {18_f},
     .beats = {{37_f, strike(give(Dianran))}}},
    // Big skill: 神亭酣战
    {.aim = foes(Random_5), .choose = aimCountingFires, .walk = {20_f},
     .beats = {{20_f, sound("rise_normal")}, {40_f, fieryBlow}, {48_f, fieryBlow}, {56_f, fieryBlow},
               {64_f, fieryBlow}, {End, shieldByDamage}},
     .sections = 4},
    // Second skill: 横扫江东
    {.aim = foes(Condition_MaxMp), .choose = aimCountingFires, .before = {Passive1, Passive2}, .walk = {18_f},
     .beats = {{37_f, strike(silenceOrBurn)}}},
    // Passive 1: 霸王之勇
    {.when = both(hpAtMost(50), no(under(Bawang))), .limit = {.battle = 1}, .sound = "rise_normal",
     .beats = {{12_f, heal(PhysicAttack), give(Bawang)}}},
    // Passive 2: 燎原
    {.when = [](Act& act) { return fires(act) > 0; }, .sound = "rise_normal",
     .beats = {{12_f, say(ECombatBubble::PropertyUp)}}, .ratio = 0,
     .addend = [](Act& act) { return 0.1 * fires(act); },
     .boost = Boost{.violent = [](Act& act) { return 100 * burningFoes(act); }}},
}};

}  // namespace kx::kit
