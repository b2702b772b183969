#include "gamecore/combat/kit.h"

namespace kx::kit {

// Xiaoqiao: her heals leave Qinyin, which lessens the next hit. While she has Qinyin herself she also heals her
// neighbours. Her death heals her allies and empties the MP of all enemies.

// Qinyin is worth as much as the heal of her normal attack, whichever skill gives it.
static const Work giveQinyin = withNumbersOf(NormalAttack, shield(Qinyin, MagicAttack));

static Units neighbours(Act& act) {
    Units cross = tenHeros(act.hero);
    std::erase(cross, &act.hero);
    return cross;
}

static const Kit xiaoqiao{"Xiaoqiao", 30150, {
    // Normal attack: 倾城一曲
    {.aim = allies(Condition_MinHpPercent), .choose = aimAndMe, .before = {Passive1}, .onRedo = true,
     .beats = {{31_f, heal(MagicAttack), targetEffect, giveQinyin}}, .ratio = 0.5},
    // Big skill: 铜雀春深
    {.aim = foes(Random_5),
     .beats = {{0, areaEffect}, {10_f, sound("rise_normal")}, {60_f, sound("vo_female")},
               {69_f, strike(give(Xuruo))}},
     .ratio = [](Act& act) { return 3 * sharedOut(act); }},
    // Second skill: 顾盼生辉
    {.aim = allies(Condition_MinHpPercent), .before = {Passive1},
     .beats = {{24_f, heal(MagicAttack), targetEffect, addMp(20), giveQinyin}}, .ratio = 2},
    // Passive 1: 余音绕梁
    {.choose = neighbours, .when = under(Qinyin), .rise = Never,
     .beats = {{0, riseOnTargets}, {11_f, heal(MagicAttack), giveQinyin}}, .ratio = 0.2},
    // Passive 2: 红颜薄命
    {.trigger = DeathAttack, .limit = {.battle = 1}, .clip = noClip, .sound = "rise_normal", .length = 47_f,
     .beats = {{31_f, on(otherAllies, all({heal(MagicAttack), cureEffect})), on(livingFoes, addMp(-100))}},
     .ratio = 0.2},
}};

}  // namespace kx::kit
