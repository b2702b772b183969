#include "gamecore/combat/kits/qun.h"

namespace kx::kit {

// Yuanshu: lowers an enemy's max HP and MP before he acts, and raises both for his allies when he dies. Awakened, he
// aims at the strongest and the cleverest enemy.
static Units normalAttackTargets(Act& act) {
    return awake(act) ? strongestAndCleverest(selectTarget(act, foes(Random_5))) : selectTarget(act, foes(Random_1));
}

static void cutMaxHp(Act& act) {
    kxHero& enemy = *act.targets.front();
    enemy.reduceMaxHp(act.amount(MagicAttack) / enemy.attr(MaxHp).base);
}
static double doubleIfAwake(Act& act) { return awake(act) ? 2 : 1; }
static void giveMp(Act& act) { addMp(20 * doubleIfAwake(act))(act); }

static const Kit yuanshu{"Yuanshu", 40190, {
    // Normal attack: 冢中枯骨
    {.aim = foes(Random_1), .choose = normalAttackTargets, .before = {Passive1},
     .beats = {{36_f, launch(when(no(isRedo), give(Tiaoxin)))}}},
    // Big skill: 僭号仲家
    {.aim = foes(Random_5), .sound = "rise_normal",
     .beats = {{41_f, areaEffect}, {53_f, sound("bomb_2"), strikeAndCurb(Chenmo, 300)}},
     .ratio = 0.7},
    // Second skill: 断绝粮草
    {.aim = foes(Random_1), .choose = ifAwake(foes(Condition_MaxForce)), .before = {Passive1},
     .beats = {{20_f, sound("rise_normal"), targetEffect}, {34_f, strike(give(Hunmi))}}, .ratio = 1.5},
    // Passive 1: 横征暴敛
    {.aim = foes(Random_1),
     .beats = {{19_f, targetEffect, cutMaxHp, say(ECombatBubble::MaxHpDown), sound("attack_quantou")},
               {31_f, addMp(-20)}},
     .ratio = 0.2},
    // Passive 2: 一碗蜜水
    {.aim = allies(Random_5), .trigger = DeathAttack, .limit = {.battle = 1}, .clip = noClip, .sound = "rise_normal",
     .length = 25_f, .rise = Never, .beats = {{25_f, targetEffect, raiseMaxHp(MagicAttack), giveMp}},
     .ratio = 0.2, .scale = doubleIfAwake},
}};

}  // namespace kx::kit
