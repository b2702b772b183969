#include "gamecore/combat/kits/qun.h"

namespace kx::kit {

// Zuoci: a full counter fires his big skill, with one sword for each point and one more. His first death turns him into
// a soul, shown as a straw man, which stores the damage it takes. When the store is full he revives, fires the big
// skill and then takes his turn.
static const Slot kRevival{Passive1, 1};
static bool soul(Act& act) { return act.hero.is(ZuociSoul); }
static bool storeFull(Act& act) { return soul(act) && act.hero.store.full(); }
static bool mayAct(Act& act) { return !soul(act) || storeFull(act); }
static bool mayBecomeSoul(Act& act) {
    return !(act.hero.hasBossState() && act.battle.mode.id == COMBAT_TYPE_LEGIONBOSS);
}

// The heal comes before the clip, because reviving would cut the clip short.
static void becomeSoul(Act&, Timeline& line) {
    line.at(0, [](Act& act) { act.hero.addHp({.source = &act.hero, .amount = 10, .raises = true}); });
    line.cue({"skill3_1"}).at(0, riseEffect).at(35_f, sound("rise_normal")).at(40_f, give(ZuociSoul)).rest();
}
// The revival postpones his turn until the big skill is over.
static const Kept<bool> turnOwed{ForRun};
static void endSoul(Act& act) {
    act.battle.buffs.remove(act.hero, ZuociSoul);
    turnOwed(act) = true;
}
static bool takeOwedTurn(Act& act) { return turnOwed.take(act); }

static void swords(Act& act, Timeline& line) {
    int count = act.hero.energy.count + 1;
    line.cue(thenIdle).at(0, all({riseEffect, sound("bomb_2")}));
    Work sword = all({clearGauge, aimOrKeep(act.spec.aim), targetEffect, strike(give(Hunmi, 200))});
    for (int i = 0; i < count; ++i) line.at(41_f + i * 8_f, sword);
    line.until(41_f + count * 8_f).passive(Passive2).rest();
}

static void chargePerQun(Act& act) { act.hero.energy.add(qunInField(act)); }
static void drainMp(Act& act) {
    act.hero.energy.add(static_cast<int>(act.target->curMp / 10));
    addMp(-kxHero::maxMp)(act);
}

static const Kit zuoci{"Zuoci", 40030, {
    // Normal attack: 掷杯化鸠
    {.aim = foes(Default), .when = mayAct, .instead = {{kRevival}}, .beats = {{24_f, launch(chargePerQun)}},
     .then = {{BigSkill, gaugeFull}}, .timeout = 12, .gauge = 10},
    // Big skill: 飞剑戏曹
    {.aim = foes(Random_1), .length = 2.5 /* the clip has room for eleven swords */, .steps = swords,
     .then = {{NormalAttack, both(calledAs(NormalAttack), takeOwedTurn)},
              {SecondSkill, both(calledAs(SecondSkill), takeOwedTurn)}}, .ratio = 0.5, .timeout = 12},
    // Second skill: 摄神取念
    {.aim = foes(Default), .when = mayAct, .instead = {{kRevival}}, .sound = "rise_normal",
     .beats = {{32_f, strike(drainMp)}}, .then = {{BigSkill, gaugeFull}}, .ratio = 2, .timeout = 12},
    // Passive 1: 遁甲天书
    {.trigger = DeathAttack, .when = mayBecomeSoul, .limit = {.battle = 1}, .length = 55_f, .steps = becomeSoul,
     .born = [](kxHero& hero) { hero.store = {.fill = DamageStore::Soul, .max = 6 * hero[MagicAttack]}; },
     .also = {{.when = storeFull, .clip = {"skill3_2"}, .sound = "rise_normal", .length = 50_f, .rise = Never,
               .beats = {{0, endSoul, targetEffect}, {30_f, heal(MagicAttack), cureEffect}},
               .then = {{BigSkill, has(Passive2)}}}}},
    // Passive 2: 六丁神盾
    {.when = no(calledAs(BigSkill)), .beats = {{15_f, shield(ValueShield, MagicAttack)}}},
}};

}  // namespace kx::kit
