#pragma once
#include "gamecore/enums.h"

namespace kx {

// Which parts of the game are still locked for the player. Asked "AndTip", it also tells him what opens them.
namespace kxFunHelper {

bool isLockNoTip(EFuncType);
bool isLockAndTip(EFuncType);

// Buildings of the city.
bool isBuildingLockNoTip(EBuildingType);
bool isBuildingLockAndTip(EBuildingType);

// Parts of the guild, which open with its level.
bool isLegionLockNoTip(ElegionFuncType);
bool isLegionLockAndTip(ElegionFuncType);

}  // namespace kxFunHelper
}  // namespace kx
