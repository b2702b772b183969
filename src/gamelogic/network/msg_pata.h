/*
 * Declares three requests, of which only the purchase has a field, its Count.
 */
#pragma once
#include "network/request.h"

namespace kx {

struct GS_Pata_FightStart_Req {};
REQUEST(GS_Pata_FightStart_Req)
struct GS_Pata_BuyCombat_Req {
    int Count = 0;
};
REQUEST(GS_Pata_BuyCombat_Req, Count)
struct GS_Pata_Forward_Req {};
REQUEST(GS_Pata_Forward_Req)

}  // namespace kx
