#include "gamecore/combat/kit.h"

namespace kx::kit {

// The demonised Zhang Jiao, the world boss, in five forms. He grows stronger with every turn. From the ninth round
// on, the last two forms put Leijie on all enemies, which kills them when it ends.

static int round(Act& act) { return act.battle.round.curRound; }
static double targetMaxHp(Act& act) { return (*act.target)[MaxHp]; }

// ---- Normal attack: 妖雷, and in the last form 妖雷连珠 ----

static SkillSpec thunderbolt() {
    return {.aim = foes(Random_1), .before = {Passive1}, .onRedo = true, .beats = {{42_f, launch(give(Xuruo, 500))}},
            .then = {{Passive2}}};
}

// Each strike picks a new target.
static SkillSpec tenStrikes() {
    SkillSpec spec{.aim = foes(Random_1), .before = {Passive1}, .onRedo = true, .clip = {"skill4", true},
                   .then = {{Passive2}}, .ratio = 0.2, .addend = [](Act& act) { return flat(act) / 10; },
                   .scale = timesIf(targetIs(Chuisi), 2), .timeout = 12};
    for (int i = 0; i < 10; ++i) {
        spec.beats.emplace_back(17_f + i * 13_f, aim(foes(Random_1)), targetEffect);
        spec.beats.emplace_back(20_f + i * 13_f, strike());
    }
    spec.beats.emplace_back(147_f);  // the pause after the last strike
    return spec;
}

// ---- Big skill: 天崩地裂 ----

namespace {
struct Quake {
    Num ratio = 1.0, addend = flat, scale = 1.0;
    std::string_view voice = "skill_dongzhuo";
    double timeout = 9;
};
}  // namespace

static SkillSpec quake(Quake form) {
    return {.aim = foes(Random_5), .sound = "rise_normal",
            .beats = {{0, areaEffect}, {51_f, sound(form.voice)}, {53_f, strike()}, {63_f, strike()},
                      {73_f, strike()}, {83_f, strike()}},
            .then = {{Passive2}}, .ratio = form.ratio, .addend = form.addend, .scale = form.scale, .sections = 4,
            .timeout = form.timeout};
}
static Num moreBelowHalfHp(double shareOfMaxHp) {
    return [=](Act& act) { return flat(act) + (targetHpBelow(50)(act) ? shareOfMaxHp * targetMaxHp(act) : 0); };
}

// ---- Second skill: 黄天灭世 ----

static SkillSpec ruin(Work blow, Num addend = flat) {
    return {.aim = foes(Random_5), .before = {Passive1}, .beats = {{42_f, std::move(blow)}}, .then = {{Passive2}},
            .ratio = 2, .addend = std::move(addend), .timeout = 12};
}
static double moreEachRound(Act& act) { return flat(act) + round(act) * 0.1 * targetMaxHp(act); }
static void cutMaxHp(Act& act) {
    if (act.target->isDie()) return;
    act.target->reduceMaxHp(0.15);
    say(ECombatBubble::MaxHpDown)(act);
}

// ---- Passive 1: 魔气翻涌 ----

static SkillSpec surge(Work gain, int gauge = 0) {
    return {.beats = {{39_f, dealsMore(Magic, forGood), sound("rise_normal")}, {55_f, std::move(gain)}}, .ratio = 0.15,
            .gauge = gauge};
}
static void mpByRound(Act& act) { gainMp(round(act) * 10)(act); }

// ---- Passive 2: 雷劫降世 ----

static SkillSpec doom() {
    return {.aim = foes(Random_5), .when = [](Act& act) { return round(act) >= 9; }, .rise = Never,
            .beats = {{14_f, targetEffect}, {17_f, strike(give(Leijie))}}, .ratio = 0.5};
}

static const Kit forms[] = {
    {"Mohuazhangjiao0", 200,
     {thunderbolt(), quake({.addend = moreBelowHalfHp(0.3)}), ruin(strike(), moreEachRound)}},
    {"Mohuazhangjiao1", 210,
     {thunderbolt(), quake({.addend = moreBelowHalfHp(0.5)}), ruin(strike(), moreEachRound), surge(mpByRound)}},
    {"Mohuazhangjiao2", 220,
     {thunderbolt(), quake({.scale = timesIf(targetIs(Xuruo), 2)}), ruin(strike(), moreEachRound), surge(mpByRound)}},
    {"Mohuazhangjiao3", 230,
     {thunderbolt(), quake({.scale = timesIf(targetIs(Xuruo), 2), .voice = "vo_male", .timeout = 12}),
      ruin(strike(cutMaxHp)), surge(gainMp(10)), doom()}},
    {"Mohuazhangjiao4", 240,
     {tenStrikes(), quake({.ratio = 0.1, .scale = timesIf(targetHpBelow(50), 2), .timeout = 12}),
      ruin(strike(cutMaxHp, give(Hunmi))), surge(charge, 10), doom()}},
};

}  // namespace kx::kit
