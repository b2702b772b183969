/*
 * Files the server's answers on the world boss and on visits into the player's data; the boss data
 * is stamped with the server time of its arrival, and a visit's answer also opens its story
 * window.
 */
#include "gamecore/player/server_time.h"
#include "gamecore/player/visit.h"
#include "gamecore/player/world_boss.h"
#include "gamelogic/not_built.h"
#include "network/answer.h"

namespace kx {

static void takeBoss(const Answer& answer) {
    kWorldHandler.dataReqTm = kTimeHandler.getServerTime();
    kWorldHandler.updateWorldBossDetail(answer["WorldBossDetail"]);
}

ANSWER(GS_WorldBoss_Data_Ack, replace<WorldBossInfo>, takeBoss)
ANSWER(GS_Visit_Data_Ack, replace<VisitInfo>, replace<VisitDetail>, [](const Answer&) { showVisitStoryWnd(); })

}  // namespace kx
