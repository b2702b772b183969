#include "gamecore/combat/kit.h"

namespace kx::kit {

// Huangyueying: drains MP, lowers the damage that her allies take, and gives MP and magic damage to the ally with most
// intelligence.
static const Kit huangyueying{"Huangyueying", 20060, {
    // Normal attack: 连弩机括
    {.aim = foes(Default), .beats = {{18_f, launch(when(has(Passive1), give(Jiaoxie, 200)), addMp(-20))}},
     .after = {Passive2}, .release = {.listEnd = true}},
    // Big skill: 木甲奇阵
    {.aim = foes(Random_5),
     .beats = {{0, areaEffect}, {32_f, sound("vo_female")}, {35_f, strike(give(Xuruo))}},
     .home = true, .ratio = 0.7},
    // Second skill: 木牛流马
    {.beats = {{27_f, on(livingAllies, all({targetEffect, takesLess(AnyDamage, turns(2))})), sound("rise_normal")}},
     .after = {Passive2}, .ratio = 0.5},
    // Passive 1: 巧夺天工
    {.trigger = InitShow, .clip = noClip, .length = atOnce, .ratio = 0.5, .boost = Boost{.slots = {NormalAttack}}},
    // Passive 2: 琴瑟和鸣
    {.beats = {{11_f, aim(allies(Condition_MaxIntelligence)), targetEffect, dealsMore(Magic, turns(2)),
                say(ECombatBubble::MagicDamageUp), sound("skill_buff1")},
               {25_f, addMp(30)}},
     .ratio = 0.2},
}};

}  // namespace kx::kit
