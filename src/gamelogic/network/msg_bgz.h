/*
 * Declares two requests, one naming a Road for a fight and one carrying a Count.
 */
#pragma once
#include "network/request.h"

namespace kx {

struct GS_Bgz_FightStart_Req {
    int Road = 0;
};
REQUEST(GS_Bgz_FightStart_Req, Road)
struct GS_Bgz_BuyCombat_Req {
    int Count = 0;
};
REQUEST(GS_Bgz_BuyCombat_Req, Count)

}  // namespace kx
