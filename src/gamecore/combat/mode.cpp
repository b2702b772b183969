/*
 * Keeps one constant table of battle modes and finds rows in it by combat type. Nothing in it
 * changes at run time, so the span and the references handed out stay valid for the whole program.
 */
#include "gamecore/combat/mode.h"

namespace kx {
namespace {
constexpr BossRule kLevelBoss{.damage = 0.5, .hp = 3};
constexpr std::string_view kNoPvp = "pvp玩法不能跳过", kNoBoss = "Boss无法跳过";

// The first row must stay the default one, because the lookup falls back on it. A field left out
// of a row keeps its default: without `skipAfter` and `noSkip` a battle may be skipped from the
// start.
constexpr BattleMode kModes[] = {
    {},
    {.id = COMBAT_TYPE_PATA, .skipAfter = 20},
    {.id = COMBAT_TYPE_BGZ, .skipAfter = 14},
    {.id = COMBAT_TYPE_FORCE, .skipAfter = 6, .boss = kLevelBoss},
    {.id = COMBAT_TYPE_FORCEELITE, .skipAfter = 14},
    {.id = COMBAT_TYPE_ARENA, .pvp = true, .noSkip = kNoPvp},
    {.id = COMBAT_TYPE_TRIAL, .skipAfter = 14, .boss = kLevelBoss},
    {.id = COMBAT_TYPE_IDLE, .skipAfter = 20, .boss = kLevelBoss},
    {.id = COMBAT_TYPE_LEGIONBOSS,
     .noSkip = kNoBoss,
     .boss = {.damage = 1.5, .hp = 0, .big = true, .capped = true},
     .window = Balance::Boss},
    {.id = COMBAT_TYPE_FRIENDBOSS,
     .noSkip = kNoBoss,
     .boss = {.damage = 0.5, .hp = 0, .all = true, .big = true},
     .window = Balance::Boss},
    {.id = COMBAT_TYPE_WORLDBOSS,
     .noSkip = kNoBoss,
     .boss = {.damage = 2, .hp = 0, .all = true, .big = true, .capped = true},
     .window = Balance::Boss},
    {.id = COMBAT_TYPE_FRIEND, .pvp = true, .noSkip = kNoPvp},
    {.id = COMBAT_TYPE_CAMPAIGN, .noSkip = "史诗战役无法跳过", .boss = kLevelBoss},
    {.id = COMBAT_TYPE_VISIT, .skipAfter = 6},
    {.id = COMBAT_TYPE_GRADERACERANDOM, .pvp = true, .noSkip = kNoPvp, .window = Balance::Grade},
    {.id = COMBAT_TYPE_GRADERACESELECT, .pvp = true, .noSkip = kNoPvp, .window = Balance::Grade},
    {.id = COMBAT_TYPE_GRADERACEUPGRADE, .pvp = true, .noSkip = kNoPvp, .window = Balance::Grade},
    {.id = COMBAT_TYPE_LOCALTEST},
};
}  // namespace

std::span<const BattleMode> battleModes() { return kModes; }

const BattleMode& battleMode(int combatType) {
    for (const BattleMode& mode : kModes)
        if (mode.id == combatType) return mode;
    // Callers get a usable reference even for an id without a row, so they need no null check.
    return kModes[0];
}

}  // namespace kx
