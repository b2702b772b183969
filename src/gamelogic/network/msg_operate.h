/*
 * Declares one request without fields and three that name their event by UUID, adding an Index, a
 * Count or both.
 */
#pragma once
#include "network/request.h"

namespace kx {

struct GS_Operate_Data_Req {};
REQUEST(GS_Operate_Data_Req)

struct GS_Operate_LimitTimeHeroDraw_Req {
    std::string UUID;
    // Starts at 1 rather than 0, so a request built from the UUID alone asks for one draw.
    int Count = 1;
};
REQUEST(GS_Operate_LimitTimeHeroDraw_Req, UUID, Count)

struct GS_Operate_LimitTimeHeroScore_Req {
    std::string UUID;
    int Index = 0;
};
REQUEST(GS_Operate_LimitTimeHeroScore_Req, UUID, Index)

struct GS_Operate_LimitTimeShop_Req {
    std::string UUID;
    int Index = 0, Count = 0;
};
REQUEST(GS_Operate_LimitTimeShop_Req, UUID, Index, Count)

}  // namespace kx
