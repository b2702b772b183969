/*
 * Declares two requests for data, one without fields and one keyed by VisitId.
 */
#pragma once
#include "network/request.h"

namespace kx {

struct GS_WorldBoss_Data_Req {};
REQUEST(GS_WorldBoss_Data_Req)

struct GS_Visit_Data_Req { int VisitId = 0; };
REQUEST(GS_Visit_Data_Req, VisitId)

}  // namespace kx
