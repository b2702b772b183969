#include "gamecore/combat/kit.h"

namespace kx::kit {

// Cavalryman: charges down a line and taunts it. After he has healed himself, his next skill is a sure critical.
static const Kit qibing{"Qibing", 1410, {
    // Normal attack: 冲阵
    {.aim = foes(Default, Row), .walk = {29_f}, .beats = {{30_f, strike(give(Tiaoxin))}}, .ratio = 0.5},
    // Big skill: 铁蹄
    {.aim = foes(Default, Column), .walk = {16_f}, .beats = {{30_f, strike(give(Hunmi, 500))}}, .ratio = 1.5},
    // Second skill: 整鞍
    {.sound = "rise_normal", .beats = {{23_f, heal(MaxHp), makeSure}}, .home = true, .ratio = 0.2},
    // Passive 1: 踏谋
    {.ratio = 0.5, .boost = Boost{.when = both(targetIs(INT), targetHpBelow(50)), .adds = true,
                                  .slots = {NormalAttack, BigSkill}}},
    // Passive 2: 护甲
    {.trigger = InitShow, .clip = noClip, .length = atOnce, .beats = {{0, takesLess(Physic, forGood)}}, .ratio = 0.3},
}};

}  // namespace kx::kit
