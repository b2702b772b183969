/*
 * Declares one purchase request, whose Count starts at 0 until the caller sets it.
 */
#pragma once
#include "network/request.h"

namespace kx {

struct GS_LegionBoss_BuyCombat_Req {
    int Count = 0;
};
REQUEST(GS_LegionBoss_BuyCombat_Req, Count)

}  // namespace kx
