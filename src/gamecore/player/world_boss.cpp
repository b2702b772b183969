#include "gamecore/player/world_boss.h"

#include "gamecore/event.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/server_time.h"
#include "platform/log.h"

namespace kx {

static bool nowBetween(double WorldBossInfo::*start, double WorldBossInfo::*end) {
    auto info = gameData<WorldBossInfo>();
    if (!info || kxFunHelper::isLockNoTip(EFuncType::WorldBoss)) return false;
    double now = kTimeHandler.getServerTime();
    return (*info).*start <= now && now < (*info).*end;
}

bool kxWorldHandler::isWorldBossShowTime() const {
    return nowBetween(&WorldBossInfo::ShowStart, &WorldBossInfo::ShowEnd);
}

bool kxWorldHandler::isWorldBossTime() const { return nowBetween(&WorldBossInfo::StartTm, &WorldBossInfo::EndTm); }

void kxWorldHandler::updateWorldBossDetail(JsonView record) {
    if (!record.isObject()) return echoWarning("warning: invalid worldBossDetail");
    readJson(record, worldBossDetail.emplace());
    sendEvent(Event_Update_WorldBoss);
}

}  // namespace kx
