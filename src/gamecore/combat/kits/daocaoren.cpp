#include "gamecore/combat/kit.h"

namespace kx::kit {

// Scarecrow: all its skills do nothing.
static const SkillSpec stands{.clip = noClip, .length = atOnce};
static const Kit daocaoren{"Daocaoren", 1830, {stands, stands, stands, stands, stands}};
static const Kit daocaorenEmpty{"DaocaorenEmpty", 180, {stands}};

}  // namespace kx::kit
