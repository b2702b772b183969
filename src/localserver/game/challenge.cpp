// What the world map asks about the visits and the world boss.
#include "gamecore/player/visit.h"
#include "gamecore/player/world_boss.h"
#include "gamecore/tables/challenge.h"
#include "localserver/serve.h"
#include "network/msg_visit.h"
#include "network/msg_world_boss.h"

namespace kx {

SERVE(GS_Visit_Data_Req) {
    constexpr int kAllStars = 3;  // of the cities behind him
    const auto& tour = caller.player().record<VisitInfo>();
    if (!kxVisitTable.getRecord(request.VisitId) || request.VisitId > tour.VisitId)
        throw Refused{EErrorCode::NotPossible};
    return Reply().add(tour).add(VisitDetail{request.VisitId, request.VisitId < tour.VisitId ? kAllStars : tour.Star});
}

// The first boss, each day in another of his lairs.
SERVE(GS_WorldBoss_Data_Req) {
    const auto& lairs = kWorldBossBaseTable->bigMapId;
    if (lairs.empty()) throw Refused{EErrorCode::NotPossible};
    auto day = static_cast<std::int64_t>(environment().ServTime / 86400);
    WorldBossDetail boss{.Bid = day, .BossId = 1, .MapId = lairs[day % lairs.size()]};
    return Reply().add(caller.player().record<WorldBossInfo>()).add(boss);
}

}  // namespace kx
