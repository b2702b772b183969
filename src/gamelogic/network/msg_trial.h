/*
 * Declares two requests keyed by TrialType, to which the purchase adds a Count.
 */
#pragma once
#include "network/request.h"

namespace kx {

struct GS_Trial_FightStart_Req {
    int TrialType = 0;
};
REQUEST(GS_Trial_FightStart_Req, TrialType)
struct GS_Trial_BuyCombat_Req {
    int TrialType = 0, Count = 0;
};
REQUEST(GS_Trial_BuyCombat_Req, TrialType, Count)

}  // namespace kx
