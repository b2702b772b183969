/*
 * Declares the requests of the live events: claims for recharges, spending and logins, draws,
 * exchanges, scratch cards and a timed shop. A macro writes the struct and its REQUEST line for
 * the common shape, while requests without an Index or with a Count are written out. Macros ignore
 * namespaces, so it is undefined at the end to keep it out of the files that include this one.
 */
#pragma once
#include "network/request.h"

// Most requests of the live events name a plan, and an entry of one of its lists.
#define PLAN_ENTRY_REQUEST(Name) \
    struct Name {                \
        std::string UUID;        \
        int Index = 0;           \
    };                           \
    REQUEST(Name, UUID, Index)

namespace kx {

// Names no plan, unlike the other requests here.
struct GS_Operate_Data_Req {};
REQUEST(GS_Operate_Data_Req)

PLAN_ENTRY_REQUEST(GS_Operate_RechargeDaily_Req)
PLAN_ENTRY_REQUEST(GS_Operate_RechargeDailySingle_Req)
PLAN_ENTRY_REQUEST(GS_Operate_RechargeDailySum_Req)
PLAN_ENTRY_REQUEST(GS_Operate_RechargeSingle_Req)
PLAN_ENTRY_REQUEST(GS_Operate_RechargeSum_Req)
PLAN_ENTRY_REQUEST(GS_Operate_ConsumDailySum_Req)
PLAN_ENTRY_REQUEST(GS_Operate_ConsumSum_Req)
PLAN_ENTRY_REQUEST(GS_Operate_LoginSum_Req)
PLAN_ENTRY_REQUEST(GS_Operate_BarDraw_Req)
PLAN_ENTRY_REQUEST(GS_Operate_LimitTimeHeroScore_Req)
PLAN_ENTRY_REQUEST(GS_Operate_LimitVipHeroAward_Req)
PLAN_ENTRY_REQUEST(GS_Operate_PropsExchange_Req)
PLAN_ENTRY_REQUEST(GS_Operate_PropsExchangeTarget_Req)
PLAN_ENTRY_REQUEST(GS_Operate_ScratchCard_Req)  // the card, from 1
PLAN_ENTRY_REQUEST(GS_Operate_ScratchCardTarget_Req)
PLAN_ENTRY_REQUEST(GS_Operate_JiZi_Req)

struct GS_Operate_DailyActive_Req {
    // Without an Index the request concerns the plan as a whole.
    std::string UUID;
};
REQUEST(GS_Operate_DailyActive_Req, UUID)

struct GS_Operate_ScratchCardReset_Req {
    std::string UUID;
};
REQUEST(GS_Operate_ScratchCardReset_Req, UUID)

struct GS_Operate_LimitTimeHeroDraw_Req {
    std::string UUID;
    // Starts at 1, so a request with only the plan filled in makes a single draw.
    int Count = 1;
};
REQUEST(GS_Operate_LimitTimeHeroDraw_Req, UUID, Count)

struct GS_Operate_LimitVipHeroDraw_Req {
    std::string UUID;
    int Count = 1;
};
REQUEST(GS_Operate_LimitVipHeroDraw_Req, UUID, Count)

struct GS_Operate_LimitTimeShop_Req {
    std::string UUID;
    // Count starts at 0 here, unlike in the draws, so the buyer has to set it along with the
    // Index.
    int Index = 0, Count = 0;
};
REQUEST(GS_Operate_LimitTimeShop_Req, UUID, Index, Count)

}  // namespace kx

#undef PLAN_ENTRY_REQUEST
