/*
 * Places the server's time within the world boss's schedule. Showing and fighting are two separate
 * windows tested by one helper, and the countdown names the phase that the fight window is in.
 */
#include "gamecore/player/world_boss.h"

#include "gamecore/player/fun_helper.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/red_points.h"
#include "gamecore/player/server_time.h"
#include "gamecore/tables/vip.h"

namespace kx {

AttemptOffer WorldBossInfo::more(int vip) const {
    return {.bought = BuyCombat, .most = kxVipTable.allowed(vip, &Vip::worldBoss)};
}

// The member pointers pick which pair of times is tested. The start is inclusive and the end
// exclusive; without data the answer is false.
static bool nowBetween(double WorldBossInfo::* start, double WorldBossInfo::* end) {
    auto info = gameData<WorldBossInfo>();
    if (!info || kxFunHelper::isLockNoTip(EFuncType::WorldBoss)) return false;
    double now = kTimeHandler.getServerTime();
    return (*info).*start <= now && now < (*info).*end;
}

bool kxWorldHandler::isWorldBossShowTime() const {
    return nowBetween(&WorldBossInfo::ShowStart, &WorldBossInfo::ShowEnd);
}

bool kxWorldHandler::isWorldBossTime() const { return nowBetween(&WorldBossInfo::StartTm, &WorldBossInfo::EndTm); }

// The time check must come first: it is true only when the data exists, which makes the
// dereference valid.
bool kxWorldHandler::hasRedPoint() const { return isWorldBossTime() && attemptsLeft(*gameData<WorldBossInfo>()) > 0; }

static const RedPoint kWorldBoss(ERedPointType::PVE_WorldBoss, [] { return kWorldHandler.hasRedPoint(); });

kxWorldHandler::Phase kxWorldHandler::getWorldBossLeftTm() const {
    auto info = gameData<WorldBossInfo>();
    if (!info) return {};
    double now = kTimeHandler.getServerTime();
    if (now < info->StartTm) return {info->StartTm - now, "开启倒计时"};
    if (now < info->EndTm) return {info->EndTm - now, "本期结束倒计时"};
    // After the end, the next fight is taken to start one day after this start. For a start at
    // 12:00, the countdown at 14:00 shows 22 hours.
    return {info->StartTm + kDay - now, "下一期开启倒计时"};
}

}  // namespace kx
