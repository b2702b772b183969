#include "gamecore/player/world_boss.h"
#include "gamecore/tables/challenge.h"
#include "localserver/serve.h"
#include "network/msg_world_boss.h"

namespace kx {

// The first boss, each day in another of his lairs.
SERVE(GS_WorldBoss_Data_Req) {
    const auto& lairs = kWorldBossBaseTable->bigMapId;
    if (lairs.empty()) throw Refused{EErrorCode::NotPossible};
    auto day = world().day();
    WorldBossDetail boss{.Bid = day, .BossId = 1, .MapId = lairs[day % lairs.size()]};
    return Reply().add(caller.player().record<WorldBossInfo>()).add(boss);
}

}  // namespace kx
