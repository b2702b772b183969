#include "gamecore/combat/kit.h"

namespace kx::kit {

// The demonised Zhang Jiao, boss of the world in five forms. He grows with the rounds; the last two forms mark
// everyone for death from the ninth round on.
static int round(Act& act) { return act.battle.round.curRound; }
static double base(Act& act) { return act.skill.getDamageAbsBase(); }
static double maxHpOf(Act& act) { return (*act.target)[MaxHp]; }
static bool below50(Act& act) { return act.target->getHpPercent() < 50; }
static bool weakened(Act& act) { return act.target->is(Xuruo); }
static void cutMaxHp(Act& act) {
    if (act.target->isDie()) return;
    act.target->reduceMaxHp(0.15);
    say(ECombatBubble::MaxHpDown)(act);
}

struct Form {
    Num ratio, addend;      // of the big skill
    ESideType area = ESideType::Enemy;
    std::string_view voice = "skill_dongzhuo";
    Work growth = {};       // second gift of the first passive
};

static SkillSpec bolt(bool last) {
    SkillSpec spec{.aim = foes(Random_1), .before = {Passive1}, .onRedo = true,
                   .beats = {{42_f, launch(give(Xuruo, 500))}}};
    if (last) spec.then = {{Passive2}};
    return spec;
}

// Ten strikes, each at someone new. The clip lasts for two of them, and so starts again and again.
static SkillSpec tenStrikes() {
    SkillSpec spec{.aim = foes(Random_1), .before = {Passive1}, .onRedo = true, .clip = {"skill4", true},
                   .then = {{Passive2}}, .ratio = [](Act& act) { return act.target->is(Chuisi) ? 0.4 : 0.2; },
                   .addend = [](Act& act) { return base(act) / (act.target->is(Chuisi) ? 5 : 10); }, .timeout = 12};
    for (int i = 0; i < 10; ++i) {
        spec.beats.emplace_back(17_f + i * 13_f, aim(foes(Random_1)), targetEffect);
        if (i % 2 == 1) spec.beats.emplace_back(17_f + i * 13_f, pose("skill4"));
        spec.beats.emplace_back(20_f + i * 13_f, strike());
    }
    spec.beats.emplace_back(147_f);
    return spec;
}

static std::vector<SkillSpec> form(int number, Form form) {
    bool last = number >= 3;
    std::vector<Offer> then;
    if (last) then = {{Passive2}};
    std::vector<SkillSpec> slots{
        number == 4 ? tenStrikes() : bolt(last),
        {.aim = foes(Random_5), .sound = "rise_normal",
         .beats = {{0, areaEffect(form.area)}, {51_f, sound(form.voice)}, {53_f, strike()}, {63_f, strike()},
                   {73_f, strike()}, {83_f, strike()}},
         .then = then, .ratio = form.ratio, .addend = form.addend, .sections = 4, .timeout = last ? 12.0 : 9.0},
        {.aim = foes(Random_5), .before = {Passive1},
         .beats = {{42_f, last ? number == 4 ? strike(cutMaxHp, give(Hunmi)) : strike(cutMaxHp) : strike()}},
         .then = then, .ratio = 2, .timeout = 12},
    };
    if (!last) slots[SecondSkill].addend = [](Act& act) { return base(act) + round(act) * 0.1 * maxHpOf(act); };
    if (number > 0) slots.push_back({.beats = {{39_f, dealsMore(Magic, forGood), sound("rise_normal")},
                                               {55_f, form.growth}},
                                     .ratio = 0.15});
    if (last) slots.push_back({.aim = foes(Random_5), .when = [](Act& act) { return round(act) >= 9; },
                               .rise = Never,
                               .beats = {{14_f, targetEffect}, {17_f, strike(give(Leijie))}}, .ratio = 0.5});
    if (number == 4) slots[Passive1].gauge = 10;
    return slots;
}

static void morale(Act& act) { gainMp(round(act) * 10)(act); }
static Num against(Test test, double then, double otherwise) {
    return [=](Act& act) { return test(act) ? then : otherwise; };
}
static Num doubledAgainst(Test test) {
    return [=](Act& act) { return base(act) * (test(act) ? 2 : 1); };
}
static Num withShareOfHp(double share) {
    return [=](Act& act) { return base(act) + (below50(act) ? share * maxHpOf(act) : 0); };
}

static const Kit forms[] = {
    {"Mohuazhangjiao0", 200, form(0, {.ratio = 1, .addend = withShareOfHp(0.3), .area = ESideType::Self})},
    {"Mohuazhangjiao1", 210, form(1, {.ratio = 1, .addend = withShareOfHp(0.5), .growth = morale})},
    {"Mohuazhangjiao2", 220,
     form(2, {.ratio = against(weakened, 2, 1), .addend = doubledAgainst(weakened), .growth = morale})},
    {"Mohuazhangjiao3", 230,
     form(3, {.ratio = against(weakened, 2, 1), .addend = doubledAgainst(weakened), .voice = "vo_male",
              .growth = gainMp(10)})},
    {"Mohuazhangjiao4", 240,
     form(4, {.ratio = against(below50, 0.2, 0.1), .addend = doubledAgainst(below50), .growth = charge})},
};

}  // namespace kx::kit
