#include "gamecore/combat/kit.h"

#include <cmath>

namespace kx::kit {

// Liushan: taunts, shields his side and shares his strength with it. The locked he hits twice, and runs down again
// and again.
static const Aim anyFoe = foes(Random_1);

// How often he throws is settled by a first look; whom he hits is drawn for each throw.
static double throws(Act& act) { return act.run->sum; }
static void toss(Act& act, Timeline& line) {
    act.run->sum = act.targets.front()->is(Suoding) ? 2 : 1;
    for (int i = 0; i < throws(act); ++i)
        line.cue().at(0, riseEffect).at(27_f, on(anyFoe, launch(give(Tiaoxin)))).rest();
    line.home();
}

// The big skill: a run-up, up to three rams, and the end. The first two rams go for the same enemy.
static const Slot ramming{BigSkill, 1}, ending{BigSkill, 2}, bareShields{SecondSkill, 1};
static double rams(Act& act) { return act.run->sum; }
static bool thrice(Act& act) { return rams(act) >= 3; }
static bool wasLocked(Act& act) { return act.skill.note != 0; }
static void noteVictim(Act& act) { act.run->noted = act.targets; }
static Units victim(Act& act) { return rams(act) < 2 ? act.run->noted : selectTarget(act, anyFoe); }

static void ram(Act& act, Timeline& line) {
    constexpr double kSpeed = 1600;
    const kxHero& target = *act.targets.front();
    Point to = target.position(), way = to - act.hero.position();
    act.skill.note = target.is(Suoding);
    line.cue({"skill1_2"}).at(0, ownEffect(EffectCue::Fly));
    if (++act.run->sum == 1) line.at(0, sound("vo_male"));
    line.go(std::hypot(way.x, way.y) / kSpeed, [to](Act&) { return to; });
    line.wait(2_f).at(0, strike(give(wasLocked(act) ? Hunmi : Suoding))).wait(0.1).home();
}

static const Beat shieldAll{28_f, sound("rise_normal"), shield(RendeShield, MaxHp)};

// While he is well he picks the healthiest ally, else the weakest.
static bool alone(Act& act) { return act.hero.side.getLivedHeroCount() <= 1; }
static Units partner(Act& act) {
    Units others = act.hero.side.living();
    std::erase(others, &act.hero);
    if (others.empty()) return {};
    auto [weakest, healthiest] = std::ranges::minmax(others, {}, &kxHero::getHpPercent);
    return {act.hero.getHpPercent() > 50 ? healthiest : weakest};
}

static const Kit liushan{"Liushan", 20160, {
    // Normal attack: 此间乐
    {.aim = anyFoe, .before = {Passive2}, .onRedo = true, .steps = toss, .after = {Passive1},
     .release = {.landings = throws}},
    // Big skill: 乐不思蜀
    {.aim = anyFoe, .before = {Passive2}, .clip = {"skill1_1"}, .length = 48_f, .beats = {{0, noteVictim}},
     .light = Light::Later, .then = {{ramming}},
     .also = {{.aim = anyFoe, .choose = victim, .steps = ram, .light = Light::Later,
               .then = {{ramming, both(wasLocked, no(thrice))}, {ending}}, .ratio = 2},
              {.delay = FIGHT_NORMAL_WAIT_TIME.seconds(), .clip = {"skill1_3"}, .length = 60_f, .rise = Never,
               .beats = {{0, targetEffect}}, .home = true, .then = {{bareShields, thrice}}}}},
    // Second skill: 仁德庇佑
    {.aim = allies(Random_5), .before = {Passive2}, .beats = {shieldAll}, .home = true, .after = {Passive1},
     .ratio = 0.1, .also = {{.aim = allies(Random_5), .beats = {shieldAll}, .home = true, .ratio = 0.1}}},
    // Passive 1: 扶不起的阿斗
    {.when = no(alone), .beats = {{15_f, on(partner, evenOut)}, {29_f, heal(MaxHp)}}, .ratio = 0.05},
    // Passive 2: 安乐公
    {.when = alone, .limit = {.battle = 1}, .beats = {{11_f, sound("rise_normal"), shield(Anle, MaxHp)}}, .ratio = 0.1},
}};

}  // namespace kx::kit
