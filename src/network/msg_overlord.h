#pragma once
#include "network/request.h"

// The overlord's season. An index counts from 1: an offer, a task slot or a row of the exchange.
namespace kx {

struct GS_Overlord_Data_Req {};
REQUEST(GS_Overlord_Data_Req)
struct GS_Overlord_BuyLevel_Req {
    int Index = 0;
};
REQUEST(GS_Overlord_BuyLevel_Req, Index)
struct GS_Overlord_LevelAward_Req {
    int Level = 0;
};
REQUEST(GS_Overlord_LevelAward_Req, Level)
struct GS_Overlord_TaskAward_Req {
    int Index = 0;
};
REQUEST(GS_Overlord_TaskAward_Req, Index)
struct GS_Overlord_TaskRefresh_Req {
    int Index = 0;
};
REQUEST(GS_Overlord_TaskRefresh_Req, Index)
struct GS_Overlord_Exchange_Req {
    int Index = 0;
};
REQUEST(GS_Overlord_Exchange_Req, Index)
struct GS_Overlord_RankList_Req {};
REQUEST(GS_Overlord_RankList_Req)

}  // namespace kx
