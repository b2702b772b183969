#include "gamecore/player/server_time.h"
#include "gamecore/player/world_boss.h"
#include "network/answer.h"

namespace kx {

static void takeBoss(const Answer& answer) {
    kWorldHandler.dataReqTm = kTimeHandler.getServerTime();
    kWorldHandler.updateWorldBossDetail(answer["WorldBossDetail"]);
}

ANSWER(GS_WorldBoss_Data_Ack, replace<WorldBossInfo>, takeBoss)

}  // namespace kx
