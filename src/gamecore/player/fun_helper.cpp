/*
 * Decides whether a function, city building or guild part is locked, and can tell the player so.
 * Buildings are mapped to a function and share its check against the player's own standing; guild
 * parts are compared with the guild's level instead. The tipping variants return the same answer
 * as the silent ones, so a caller can stop on true.
 */
#include "gamecore/player/fun_helper.h"

#include "gamebase/fill_text.h"
#include "gamecore/bubble.h"
#include "gamecore/player/legion.h"
#include "gamecore/player/player_windows.h"
#include "gamecore/player/standing.h"
#include "gamecore/tables/legion.h"

namespace kx {
namespace {

EFuncType functionOf(EBuildingType building) {  // 0: always open
    using enum EBuildingType;
    switch (building) {
        case Arena: return EFuncType::Arena;
        case Smithy: return EFuncType::SmeltHeroFrag;
        case Shop: return EFuncType::Shop1;
        case Legion: return EFuncType::Legion;
        case Rank: return EFuncType::Rank;
        case HeroSoul: return EFuncType::HeroSoul;
        case Tech: return EFuncType::Formation;
        case CityLord: return EFuncType::Peerage;
        default: return {};
    }
}

// Null means open, either because the table has no row or because the guild has reached the level:
// with legionLvl 3, level 2 returns the row and level 3 returns null. The tip takes its level and
// name from the row.
const LegionUnlock* lockOf(ElegionFuncType function) {
    const LegionUnlock* row = kxLegionUnlockTable.getRecord(function);
    return row && kLegionHandler.getMyLegionLevel() < row->legionLvl ? row : nullptr;
}

}  // namespace

bool kxFunHelper::isLockNoTip(EFuncType function) { return !ownStanding().isOpen(function); }

bool kxFunHelper::isLockAndTip(EFuncType function) {
    if (!isLockNoTip(function)) return false;
    g_PlayerWindows.showLockTipWnd(function);
    return true;
}

bool kxFunHelper::isBuildingLockNoTip(EBuildingType building) { return isLockNoTip(functionOf(building)); }
bool kxFunHelper::isBuildingLockAndTip(EBuildingType building) { return isLockAndTip(functionOf(building)); }

bool kxFunHelper::isLegionLockNoTip(ElegionFuncType function) { return lockOf(function) != nullptr; }
bool kxFunHelper::isLegionLockAndTip(ElegionFuncType function) {
    const LegionUnlock* row = lockOf(function);
    if (row) g_Bubble.bubbleInfo(fillText("军团%d级开启【%s】", row->legionLvl, row->name));
    return row != nullptr;
}

}  // namespace kx
