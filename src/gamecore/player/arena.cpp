/*
 * Sorts the player's past fights for display and lights the arena's red point, which needs an
 * unlocked building and either fights left today or unseen records.
 */
#include "gamecore/player/arena.h"

#include "gamecore/player/fun_helper.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/red_points.h"

#include <algorithm>

namespace kx {

static const RedPoint kArenaRedPoint(ERedPointType::PVP_Arena, [] { return kArenaHandler.hasRedPoint(); });

std::vector<ArenaRecord> kxArenaHandler::lastFights() const {
    // Sorting works on a copy, so the shared record keeps the server's order.
    std::vector<ArenaRecord> fights = *gameDataOrEmpty<ArenaRecordList>();
    std::ranges::stable_sort(fights, std::greater(), &ArenaRecord::RecordTm);
    return fights;
}

bool kxArenaHandler::hasArenaCanFight() const {
    auto arena = gameData<ArenaInfo>();
    return arena && arena->CombatCount < arena->DailyCount;
}

bool kxArenaHandler::hasRedPoint() const {
    return !kxFunHelper::isBuildingLockNoTip(EBuildingType::Arena) && (hasArenaCanFight() || recordNotify);
}

}  // namespace kx
