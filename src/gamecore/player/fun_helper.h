#pragma once
#include "gamecore/enums.h"

namespace kx {

// Tells which functions are still locked. The "AndTip" variants also show the player what unlocks them.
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
