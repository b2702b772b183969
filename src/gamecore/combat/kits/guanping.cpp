#include "gamecore/combat/kit.h"

namespace kx::kit {

// Guanping: his normal attack charges up (Xushi) in one turn and casts his second skill in the next, which cripples an
// enemy with less strength.

static const Test inXushi = under(Xushi);
static void enterXushi(Act& act) { act.battle.buffs.give(act.hero, act.hero, Xushi, act.ratio(), act.addend()); }
static void leaveXushi(Act& act) { act.battle.buffs.remove(act.hero, Xushi); }
static bool mayAct(Act& act) { return !inXushi(act) || act.hero.skill(SecondSkill); }

static double strength(const kxHero* hero) { return (*hero)[EAttrType::STR]; }
static bool weaker(Act& act) { return strength(act.target) < strength(&act.hero); }

static const Kit guanping{"Guanping", 20180, {
    // Normal attack: 蓄势待发
    {.when = mayAct, .instead = {{SecondSkill, inXushi}}, .clip = {"skill0_1"}, .length = 35_f,
     .beats = {{5_f, gainMp(10), sound("rise_normal")}, {23_f, enterXushi}}, .home = true, .ratio = 0.3},
    // Big skill: 随父扬威
    {.aim = foes(Default, Row), .walk = {29_f},
     .beats = {{29_f, sound("rise_normal")}, {72_f, inColumn(1, strike(give(Canfei), give(Hunmi)))},
               {77_f, inColumn(2, strike(give(Canfei)))}, {82_f, inColumn(3, strike(give(Canfei)))}},
     .ratio = 2},
    // Second skill: 断刀斩
    {.aim = foes(Default), .walk = {29_f},
     .beats = {{52_f, strike(when(both(has(Passive1), weaker), give(Canfei)))}, {End, leaveXushi}}, .ratio = 1.5,
     .sure = both(targetIs(Canfei), roll(500))},
    // Passive 1: 虎父虎子
    {.trigger = InitShow, .clip = noClip, .length = atOnce},
    // Passive 2: 临危不乱
    {.ratio = 0.3, .guards = {{.order = 260, .when = inXushi}}},
}};

}  // namespace kx::kit
