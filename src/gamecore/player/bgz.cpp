/*
 * Interprets the floor record for the map and the red point, guarding against steps and road
 * numbers outside the map.
 */
#include "gamecore/player/bgz.h"

#include "gamecore/player/fun_helper.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/red_points.h"
#include "gamecore/tables/vip.h"

namespace kx {

// With all eight stages passed, `MapStep` 8 becomes 7, which is still a valid index.
int BgzInfo::stage() const { return std::clamp(MapStep, 0, kBgzStages - 1); }

int BgzInfo::rightRoad(int stage) const {
    // `at` throws for a stage outside 0 to 7.
    int road = MapClue.at(static_cast<std::size_t>(stage));
    return road >= 1 && road <= kBgzRoads ? road : 0;
}

bool BgzInfo::isGuarded(int road) const {
    auto entry = std::ranges::find(MapRoad, road, &BgzRoad::Road);
    // While a box waits, no road counts as guarded; nor does an unlisted one.
    return !hasBox() && entry != MapRoad.end() && entry->State == ECommonState::NO;
}

AttemptOffer BgzInfo::more(int vip) const {
    return {.bought = BuyCombat, .most = kxVipTable.allowed(vip, &Vip::bgzBuy)};
}

bool kxBgzHandler::hasRedPoint() const {
    auto info = gameData<BgzInfo>();
    if (!info || kxFunHelper::isLockNoTip(EFuncType::Bgz)) return false;
    return info->hasDailyAward() || info->hasTargetAward() || attemptsLeft(*info) > 0;
}

static const RedPoint kFloors(ERedPointType::PVE_Bgz, [] { return kBgzHandler.hasRedPoint(); });

}  // namespace kx
