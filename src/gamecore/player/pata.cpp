/*
 * Answers who else idles on a floor of the tower, what further fights can be bought, and when the
 * tower shows its red dot.
 */
#include "gamecore/player/pata.h"

#include "gamecore/player/fun_helper.h"
#include "gamecore/player/red_points.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/vip.h"

namespace kx {

AttemptOffer PataInfo::more(int vip) const {
    return {.bought = BuyCombat, .most = kxVipTable.allowed(vip, &Vip::pataBuy)};
}

std::vector<IdlePlayerEntry> kxPataHandler::getIdlePlayers(int floor) const {
    std::vector<IdlePlayerEntry> there;
    auto players = gameDataOrEmpty<PataPlayerList>();
    for (const IdlePlayerEntry& player : *players)
        if (player.LevelId == floor && player.RoleBaseInfo.RoleId != g_Self.getPlayerId()) there.push_back(player);
    return there;
}

bool kxPataHandler::hasRedPoint() const {
    auto info = gameData<PataInfo>();
    // Either reason suffices once the tower is unlocked. Half full is compared without rounding
    // down: a cap of 5 needs 3 stored.
    return info && !kxFunHelper::isLockNoTip(EFuncType::Pata) && (attemptsLeft(*info) > 0 || info->isGainHalfFull());
}

static const RedPoint kTower(ERedPointType::PVE_Pata, [] { return kPataHandler.hasRedPoint(); });

}  // namespace kx
