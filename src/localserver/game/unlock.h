#pragma once
#include "gamecore/tables/function_unlock.h"
#include "localserver/game/story.h"

namespace kx {

// Whether the role has the level, or has passed the chapter, that opens this function of the game.
inline bool isUnlocked(const Role& role, EFuncType function) {
    const FunctionUnlock* row = kxFunctionUnlockTable.getRecord(function);
    if (!row || row->unlockVal == 0) return true;
    return row->unlockType == EUnlockType::RoleLevel ? role.level() >= row->unlockVal
                                                     : isPassed(role.read<ForceInfo>(), row->unlockVal);
}

// The caller's role; refuses while the function is locked for him.
inline Role& playerOf(Caller& caller, EFuncType function) {
    require(isUnlocked(caller.player(), function), EErrorCode::ActivateLimit);
    return caller.player();
}

}  // namespace kx
