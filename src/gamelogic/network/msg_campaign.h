#pragma once
#include "network/request.h"

namespace kx {

struct GS_CampaignEvent_Enemy_Req {
    std::string EventName;
};
REQUEST(GS_CampaignEvent_Enemy_Req, EventName)
struct GS_Campaign_SetLayout_Req {
    int ZhanweiId = 0;
    std::array<std::int64_t, 9> Layout{};  // by cell, the heroes' own ids; 0: nobody
};
REQUEST(GS_Campaign_SetLayout_Req, ZhanweiId, Layout)

}  // namespace kx
