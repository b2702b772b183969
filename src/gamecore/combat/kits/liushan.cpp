#include "gamecore/combat/kit.h"

#include <cmath>

namespace kx::kit {

// Liushan: taunts, shields all allies, and shares HP with one. Against a locked enemy his normal attack throws twice
// and his big skill rams three times.

static const Aim anyFoe = foes(Random_1);

// The first target only decides how often he throws. Each throw draws a target of its own.
static const Kept<int> thrown{ForAct};
static double throws(Act& act) { return thrown(act); }
static void toss(Act& act, Timeline& line) {
    int count = thrown(act) = act.targets.front()->is(Suoding) ? 2 : 1;
    for (int i = 0; i < count; ++i)
        line.cue().at(0, riseEffect).at(27_f, on(anyFoe, launch(give(Tiaoxin)))).rest();
    line.home();
}

// The big skill: a run-up, up to three rams, and the end. The first two rams go for the same enemy.
static const Slot ramming{BigSkill, 1}, ending{BigSkill, 2};
static const Slot shieldsWithoutPassives{SecondSkill, 1};
static const Kept<int> rams{ForRun};
static const Kept<bool> locked{ForRun};
static const Kept<Units> firstVictim{ForRun};
static bool thrice(Act& act) { return rams(act) >= 3; }
static bool wasLocked(Act& act) { return locked(act); }
static void noteVictim(Act& act) { firstVictim(act) = act.targets; }
static Units victim(Act& act) { return rams(act) < 2 ? firstVictim(act) : selectTarget(act, anyFoe); }

static Point touching(Act& act) {
    const kxHero& target = *act.targets.front();
    return towardsEnemy(target.forceType, target.standing(), target.avatar.front + act.hero.avatar.front);
}
static void ram(Act& act, Timeline& line) {
    constexpr double kSpeed = 1600;
    const kxHero& target = *act.targets.front();
    Point way = target.getFixPosition() - act.hero.getFixPosition();
    locked(act) = target.is(Suoding);
    line.cue({"skill1_2"}).at(0, ownEffect(EffectCue::Fly));
    if (++rams(act) == 1) line.at(0, sound("vo_male"));
    line.go(std::hypot(way.x, way.y) / kSpeed, touching);
    line.wait(2_f).now(strike(give(wasLocked(act) ? Hunmi : Suoding))).wait(0.1).home();
}

static const Beat shieldAll{28_f, sound("rise_normal"), shield(RendeShield, MaxHp)};

static bool alone(Act& act) { return alliesAlive(act) <= 1; }
static void gainAnle(Act& act) { act.battle.buffs.give(act.hero, act.hero, Anle, act.amount(MaxHp)); }

// Above half HP he shares with the healthiest ally, otherwise with the most wounded.
static Units partner(Act& act) {
    Units others = otherAllies(act);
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
               .beats = {{0, targetEffect}}, .home = true, .then = {{shieldsWithoutPassives, thrice}}}}},
    // Second skill: 仁德庇佑
    {.aim = allies(Random_5), .before = {Passive2}, .beats = {shieldAll}, .home = true, .after = {Passive1},
     .ratio = 0.1, .also = {{.aim = allies(Random_5), .beats = {shieldAll}, .home = true, .ratio = 0.1}}},
    // Passive 1: 扶不起的阿斗
    {.when = no(alone), .beats = {{15_f, on(partner, evenOut)}, {29_f, heal(MaxHp)}}, .ratio = 0.05},
    // Passive 2: 安乐公
    {.when = alone, .limit = {.battle = 1}, .beats = {{11_f, sound("rise_normal"), gainAnle}}, .ratio = 0.1},
}};

}  // namespace kx::kit
