#include "gamecore/combat/kit.h"

namespace kx::kit {

// Huangyueying: her machines wear down the enemy's morale, shelter her side, and sharpen its cleverest head.
static const Kit huangyueying{"Huangyueying", 20060, {
    {.aim = foes(Default), .beats = {{18_f, launch(when(has(3), give(Jiaoxie, 200)), addMp(-20))}}, .after = {4},
     .release = {.listEnd = true}},
    {.aim = foes(Random_5),
     .beats = {{0, areaEffect(ESideType::Enemy)}, {32_f, sound("vo_female")}, {35_f, strike(give(Xuruo))}},
     .home = true, .ratio = 0.7},
    {.beats = {{27_f, on(livingAllies, all({targetEffect, change(Taken, Both, +1, 2)})), sound("rise_normal")}},
     .after = {4}, .ratio = 0.5},
    {.on = InitShow, .clip = noClip, .length = atOnce, .ratio = 0.5, .boost = Boost{.slots = 0b00001}},
    {.beats = {{11_f, aim(allies(Condition_MaxIntelligence)), targetEffect, change(Dealt, Magic, +1, 2),
                say(ECombatBubble::MagicDamageUp), sound("skill_buff1")},
               {25_f, addMp(30)}},
     .ratio = 0.2},
}};

}  // namespace kx::kit
