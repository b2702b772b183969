#include "gamecore/combat/kit.h"

namespace kx::kit {

// Cavalryman: rides down a line and taunts it; after a rest his next skill is a sure critical.
static const Kit qibing{"Qibing", 1410, {
    {.aim = foes(Default, Row), .walk = {29_f}, .beats = {{30_f, strike(give(Tiaoxin))}}, .ratio = 0.5},
    {.aim = foes(Default, Column), .walk = {16_f}, .beats = {{30_f, strike(give(Hunmi, 500))}}, .ratio = 1.5},
    {.sound = "rise_normal", .beats = {{23_f, heal(MaxHp), [](Act& act) { act.hero.nextMustViolent = true; }}},
     .home = true, .ratio = 0.2},
    {.ratio = 0.5, .boost = Boost{.when = both(targetIs(INT), targetBelow(50)), .adds = true, .slots = 0b00011}},
    {.on = InitShow, .clip = noClip, .length = atOnce, .beats = {{0, change(Taken, Physic)}}, .ratio = 0.3},
}};

}  // namespace kx::kit
