/*
 * Fetches and starts a visit by its VisitId and fights the characters met on it. The three fight
 * messages add an NpcId, so both ids have to be kept from the preview to the result.
 */
#pragma once
#include "gamecore/combat/records.h"
#include "network/request.h"

namespace kx {

struct GS_Visit_Data_Req {
    int VisitId = 0;
};
REQUEST(GS_Visit_Data_Req, VisitId)
struct GS_Visit_Start_Req {
    int VisitId = 0;
};
REQUEST(GS_Visit_Start_Req, VisitId)
struct GS_Visit_FightPreview_Req {
    int VisitId = 0, NpcId = 0;
};
REQUEST(GS_Visit_FightPreview_Req, VisitId, NpcId)
struct GS_Visit_FightStart_Req {
    int VisitId = 0, NpcId = 0;
};
REQUEST(GS_Visit_FightStart_Req, VisitId, NpcId)
struct GS_Visit_FightResult_Req {
    int VisitId = 0, NpcId = 0;
    kx::BattleResult BattleResult;
};
REQUEST(GS_Visit_FightResult_Req, VisitId, NpcId, BattleResult)

}  // namespace kx
