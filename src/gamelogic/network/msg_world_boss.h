/*
 * Declares three requests: the fight names its boss by Bid, the purchase carries only a Count, and
 * the data request is empty.
 */
#pragma once
#include "network/request.h"

namespace kx {

struct GS_WorldBoss_FightStart_Req {
    std::int64_t Bid = 0;
};
REQUEST(GS_WorldBoss_FightStart_Req, Bid)
struct GS_WorldBoss_BuyCombat_Req {
    int Count = 0;
};
REQUEST(GS_WorldBoss_BuyCombat_Req, Count)
struct GS_WorldBoss_Data_Req {};
REQUEST(GS_WorldBoss_Data_Req)

}  // namespace kx
