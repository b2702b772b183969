#include "gamecore/combat/kit.h"

namespace kx::kit {

// Zhanghe: always attacks the most wounded enemy, and revives once behind a shield. Awakened, a kill by his normal
// attack casts his big skill and costs all his MP.

static void fourStabs(Act& act, Timeline& line) {
    if (followsUp(act)) act.hero.addMp(-act.hero.curMp);
    Work stab = strike(give(awake(act) ? Xuruo : Suoding));
    line.cue({"skill1_1"}).at(0, riseEffect).wait(56_f).go(1_f, before("skill1_2"));
    line.cue({"skill1_2"}).at(0, ownEffect(EffectCue::Target)).at(22_f, stab).at(31_f, stab).at(57_f, stab).wait(18_f);
    line.cue({"skill1_3"}).at(21_f, stab).wait(14_f).home();
}

// Until he has revived once, the clip of his first passive replaces his death and revive clips.
static void hideFall(kxHero& hero) {
    hero.playDiedAim = hero.playReviveAnim = false;
    hero.playReviveAnimTime = hero.avatar.skills[Passive1];
}
static void showFall(Act& act) { act.hero.playDiedAim = act.hero.playReviveAnim = true; }

static bool awakeAgainstMany(Act& act) { return awake(act) && foesAlive(act) > 3; }

static const Kit zhanghe{"Zhanghe", 10120, {
    // Normal attack: 巧变
    {.aim = foes(Condition_MinHpPercent), .before = {Passive2}, .walk = {16_f}, .beats = {{28_f, strike()}},
     .then = {{BigSkill, both(awake, killedNow)}}},
    // Big skill: 用兵如流水
    {.aim = foes(Condition_MinHpPercent), .steps = fourStabs, .ratio = 2, .scale = timesIf(awake, 2), .sections = 4},
    // Second skill: 料地列阵
    {.aim = foes(Condition_MinHpPercent), .before = {Passive2},
     .beats = {{26_f, launch(give(Canfei), when(awake, addMp(-20)))}}, .release = {.listEnd = true}, .ratio = 1.5,
     .path = Bezier},
    // Passive 1: 街亭余勇
    {.trigger = DeathAttack, .limit = {.battle = 1},
     .beats = {{15_f, with({.ratio = 0.0, .addend = 10}, heal(MaxHp)), shield(ValueShield, MaxHp)}},
     .cleanUp = showFall, .ratio = 0.5, .born = hideFall},
    // Passive 2: 伺机而动
    {.aim = foes(Condition_MinHpPercent), .beats = {{12_f, strike()}}, .home = true, .ratio = 0.2,
     .scale = timesIf(awakeAgainstMany, 2), .sure = awakeAgainstMany},
}};

}  // namespace kx::kit
