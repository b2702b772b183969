#include "gamecore/combat/kit.h"

namespace kx::kit {

// Lusu: silences the enemy with most MP, and gives his own MP to the ally he heals. After his turns, and when he dies,
// he helps the ally with most MP.

static bool targetIsTauntedVit(Act& act) {
    Units chosen = selectTarget(act, act.spec.aim);
    return !chosen.empty() && chosen.front()->is(VIT) && chosen.front()->is(Tiaoxin);
}
static bool rollSilence(Act& act) { return act.roll(200) || (awake(act) && act.target->is(Tiaoxin)); }
static void shieldByDamage(Act& act) { act.battle.buffs.give(act.hero, act.hero, ValueShield, act.blow.damage); }

static void giveAllMp(Act& act) {
    double mp = act.hero.curMp;
    act.hero.addMp(-mp);
    addMp(mp)(act);
}
static bool hasFullMp(const kxHero& ally) { return ally.curMp > 99; }

static const Kit lusu{"Lusu", 30130, {
    // Normal attack: 榻上策
    {.aim = foes(Condition_MaxMp), .instead = {{BigSkill, both(awake, targetIsTauntedVit)}},
     .beats = {{0, targetEffect}, {20_f, strike(when(rollSilence, give(Chenmo)))}}, .then = {{Passive1}}},
    // Big skill: 力排众议
    {.aim = foes(Condition_MaxMp), .beats = {{58_f, launch(give(Chenmo), shieldByDamage)}},
     .release = {.listEnd = true}, .light = Light::OnLanding, .ratio = 2},
    // Second skill: 指囷相赠
    {.aim = allies(Condition_MinHpPercent),
     .beats = {{10_f, onOthers(targetEffect)},
               {17_f, heal(MagicAttack), onOthers(giveAllMp), when(awake, only(hasFullMp, give(WudiShield)))}},
     .then = {{Passive1}}, .ratio = 2},
    // Passive 1: 联刘抗曹
    {.aim = allies(Condition_MaxMp), .beats = {{10_f, targetEffect}, {18_f, heal(MagicAttack), addMp(10)}},
     .ratio = 0.2, .scale = timesIf(both(awake, hpBelow(50)), 2)},
    // Passive 2: 荐贤自代
    {.aim = allies(Condition_MaxMp), .trigger = DeathAttack, .clip = noClip, .sound = "rise_normal", .length = 47_f,
     .beats = {{31_f, giveAllMp, on(me, targetEffect), shield(ValueShield, MagicAttack)}}},
}};

}  // namespace kx::kit
