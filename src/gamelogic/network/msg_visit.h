/*
 * Declares two requests that name a VisitId; the one for a fight adds the NpcId.
 */
#pragma once
#include "network/request.h"

namespace kx {

struct GS_Visit_FightStart_Req {
    int VisitId = 0, NpcId = 0;
};
REQUEST(GS_Visit_FightStart_Req, VisitId, NpcId)
struct GS_Visit_Data_Req {
    int VisitId = 0;
};
REQUEST(GS_Visit_Data_Req, VisitId)

}  // namespace kx
