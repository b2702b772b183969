/*
 * Requests for the VIP activities, the free VIP and the daily award; only the level pack needs an
 * argument.
 */
#pragma once
#include "network/request.h"

namespace kx {

struct GS_Vip_ActivityData_Req {};
REQUEST(GS_Vip_ActivityData_Req)

struct GS_Vip_LevelPack_Req {
    int VipLevel = 0;
};
REQUEST(GS_Vip_LevelPack_Req, VipLevel)

struct GS_Vip_FreeVip_Req {};
REQUEST(GS_Vip_FreeVip_Req)

struct GS_Vip_DailyAward_Req {};
REQUEST(GS_Vip_DailyAward_Req)

}  // namespace kx
