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
static Work comeDown(std::string_view clip) {
    return all({sound("rise_normal"), pose(clip), ownEffect(EffectCue::Area)});
}
static Work land(std::string_view clip) {
    return all({[](Act& act) { act.hero.destination.reset(); }, pose(clip), ownEffect(EffectCue::Target)});
}
static bool wasBurning(Act& act) { return !act.run->noted.empty(); }

static void highLeap(Act&, Timeline& line) {
    auto beforeVictim = [](Act& act) { return act.targets.front()->getBeattackPosition(act.hero, BigSkill); };
    line.cue({"skill1_1"}).at(0, riseEffect).wait(50_f).jump(beforeVictim).at(50_f, comeDown("skill1_2"));
    line.at(65_f, strike(weaken, when(wasBurning, give(Canfei)))).at(95_f, land("skill1_3")).home().now(lighten);
    line.wait(21_f - FIGHT_RETREAT_TIME).now(all({when(wasBurning, takeMp(20)), sound("rise_normal")})).wait(12_f);
}
static void lowLeap(Act&, Timeline& line) {
    auto ontoVictim = [](Act& act) { return act.targets.front()->position(); };
    line.cue({"skill2_1"}).at(0, riseEffect).wait(41_f).jump(ontoVictim).at(41_f, comeDown("skill2_2"));
    line.at(50_f, strike(weaken)).at(65_f, land("skill2_3")).home();
    line.wait(15_f - FIGHT_RETREAT_TIME).now(when(killed, on(me, give(WudiShield)))).wait(12_f);
}

static const Kit zhuran{"Zhuran", 30200, {
    // Normal attack: 燎营
    {.aim = foes(Default, Row), .clip = thenIdle, .walk = {16_f, foeFront(400)},
     .beats = {{16_f, sound("rise_normal")}, {29_f, sweep(1)}, {33_f, sweep(2)}, {37_f, sweep(3)}}, .ratio = 0.5},
    // Big skill: 临沮擒虎
    {.aim = foes(Condition_MaxMp), .choose = aimNoting(targetIs(Dianran)), .steps = highLeap, .ratio = 3},
    // Second skill: 胆守江陵
    {.aim = foes(Condition_MinHpPercent), .steps = lowLeap, .ratio = 2},
    // Passive 1: 临危愈锐
    {.ratio = 0.5, .boost = Boost{.when = stronger, .adds = true}},
    // Passive 2: 隔岸观火
    {.on = InitShow, .clip = noClip, .length = atOnce, .ratio = 0.15, .scale = burningFoes,
     .guards = {{.order = 280, .when = [](Act& act) { return burningFoes(act) > 0; }}}},
}};

}  // namespace kx::kit
