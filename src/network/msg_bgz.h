/*
 * Defines the Bgz requests, from fetching the data through a fight to awards and bought combats.
 * Preview and start of a fight name just a road.
 */
#pragma once
#include "gamecore/combat/records.h"
#include "network/request.h"

namespace kx {

struct GS_Bgz_Data_Req {};
REQUEST(GS_Bgz_Data_Req)
struct GS_Bgz_FightPreview_Req {
    int Road = 0;
};
REQUEST(GS_Bgz_FightPreview_Req, Road)
struct GS_Bgz_FightStart_Req {
    int Road = 0;
};
REQUEST(GS_Bgz_FightStart_Req, Road)
struct GS_Bgz_FightResult_Req {
    // The result repeats the road and adds Level and Step, which neither the preview nor the start
    // carries, so the sender has to supply them here.
    int Level = 0, Step = 0, Road = 0;
    kx::BattleResult BattleResult;
};
REQUEST(GS_Bgz_FightResult_Req, Level, Step, Road, BattleResult)
struct GS_Bgz_PassAward_Req {};
REQUEST(GS_Bgz_PassAward_Req)
struct GS_Bgz_DailyAward_Req {};
REQUEST(GS_Bgz_DailyAward_Req)
struct GS_Bgz_BuyCombat_Req {
    int Count = 0;
};
REQUEST(GS_Bgz_BuyCombat_Req, Count)
struct GS_Bgz_TargetAward_Req {};
REQUEST(GS_Bgz_TargetAward_Req)
struct GS_Bgz_OpenClue_Req {};
REQUEST(GS_Bgz_OpenClue_Req)

}  // namespace kx
