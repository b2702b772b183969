#pragma once
#include "gamecore/player/operate_plans.h"
#include "gamecore/player/standing.h"
#include "gamecore/tables/function_unlock.h"
#include "localserver/game/story.h"

namespace kx {

inline Standing standingOf(const Role& role) {
    return {.level = role.level(),
            .vip = role.info().VipLevel,
            .story = &role.read<ForceInfo>(),
            .events = &role.read<OperateInfo>(),
            .now = world().now()};
}

// Whether the role has the level, or has passed the chapter, that opens this function of the game.
inline bool isUnlocked(const Role& role, EFuncType function) {
    return Standing{.level = role.level(), .story = &role.read<ForceInfo>()}.isOpen(function);
}

// The caller's role; refuses while the function is locked for him.
inline Role& playerOf(Caller& caller, EFuncType function) {
    require(isUnlocked(caller.player(), function), EErrorCode::ActivateLimit);
    return caller.player();
}

}  // namespace kx
