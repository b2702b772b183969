#include "gamecore/combat/kit.h"

namespace kx::kit {

// Zhuran: passes burns and control states down a line, and takes less damage for each burning enemy. He deals more to
// enemies with more physical attack than he has, and weakens them.

static bool stronger(Act& act) { return (*act.target)[PhysicAttack] > act.hero[PhysicAttack]; }
static const Work weaken = when(both(has(Passive1), stronger), give(Xuruo));

static void passBack(Act& act) {
    kxHero& struck = *act.target;
    kxHero* behind = struck.side.livingAt(struck.cell + 3);
    if (!behind) return;
    passControl(struck, *behind);
    if (struck.is(Dianran)) act.battle.buffs.give(struck, *behind, Dianran);
}
static Work sweep(int column) { return inColumn(column, strike(weaken, passBack)); }

// A leap is three clips: he jumps off, comes down at his target, and lands in his own cell.
static const Work comeDown = all({sound("rise_normal"), ownEffect(EffectCue::Attack)});
static const Work land = all({[](Act& act) { act.hero.destination.reset(); }, ownEffect(EffectCue::Target)});
static bool wasBurning(Act& act) { return !act.run->noted.empty(); }

static void highLeap(Act&, Timeline& line) {
    line.cue({"skill1_1"}).at(0, riseEffect).wait(50_f).jump(before("skill1_2")).pose("skill1_2").at(50_f, comeDown);
    line.at(65_f, strike(weaken, when(wasBurning, give(Canfei)))).until(95_f).pose("skill1_3").now(land).home();
    line.now(lighten).wait(21_f - FIGHT_RETREAT_TIME);
    line.now(all({when(wasBurning, takeMp(20)), sound("rise_normal")})).wait(12_f);
}
static void lowLeap(Act&, Timeline& line) {
    line.cue({"skill2_1"}).at(0, riseEffect).wait(41_f).jump(before("skill2_2")).pose("skill2_2").at(41_f, comeDown);
    line.at(50_f, strike(weaken)).until(65_f).pose("skill2_3").now(land).home();
    line.wait(15_f - FIGHT_RETREAT_TIME).now(when(killed, on(me, give(WudiShield)))).wait(12_f);
}

static const Kit zhuran{"Zhuran", 30200, {
    // Normal attack: 燎营
    {.aim = foes(Default, Row), .clip = thenIdle, .walk = {16_f},
     .beats = {{16_f, sound("rise_normal")}, {29_f, sweep(1)}, {33_f, sweep(2)}, {37_f, sweep(3)}}, .ratio = 0.5},
    // Big skill: 临沮擒虎
    {.aim = foes(Condition_MaxMp), .choose = aimNoting(targetIs(Dianran)), .steps = highLeap, .ratio = 3},
    // Second skill: 胆守江陵
    {.aim = foes(Condition_MinHpPercent), .steps = lowLeap, .ratio = 2},
    // Passive 1: 临危愈锐
    {.ratio = 0.5, .boost = Boost{.when = stronger, .adds = true}},
    // Passive 2: 隔岸观火
    {.trigger = InitShow, .clip = noClip, .length = atOnce, .ratio = 0.15, .scale = burningFoes,
     .guards = {{.order = 280, .when = [](Act& act) { return burningFoes(act) > 0; }}}},
}};

}  // namespace kx::kit
