#include "gamecore/combat/kit.h"

namespace kx::kit {

// Guanyinping: taunts and cripples enemies, and takes less damage from crippled ones. She shields all allies, and heals
// herself while they are outnumbered.

static const Work sweep = strike(give(Canfei), give(Tiaoxin), give(Hunmi, 200 / 3));

static const Kit guanyinping{"Guanyinping", 20190, {
    // Normal attack: 将门虎女
    {.aim = foes(Random_1), .before = {Passive1}, .walk = {14_f},
     .beats = {{36_f, strike(give(Tiaoxin))}, {46_f, strike(give(Tiaoxin))}}},
    // Big skill: 银屏映月
    {.aim = foes(Random_5), .before = {Passive1}, .walk = {14_f},
     .beats = {{26_f, sound("vo_female")}, {30_f, sweep}, {40_f, sweep}, {50_f, sweep}}, .sections = 3},
    // Second skill: 岂嫁犬子
    {.aim = allies(Random_5), .before = {Passive1}, .beats = {{21_f, shield(ValueShield, MaxHp)}}, .home = true,
     .ratio = 0.1},
    // Passive 1: 以寡敌众
    {.when = outnumbered, .beats = {{22_f, heal(MaxHp)}, {28_f, gainMp(10)}}, .ratio = 0.1},
    // Passive 2: 父兄遗志
    {.trigger = InitShow, .clip = noClip, .length = atOnce, .ratio = 0.3,
     .guards = {{.order = 270, .when = targetIs(Canfei)}}},
}};

}  // namespace kx::kit
