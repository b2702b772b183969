/*
 * Carries the requests of a climb through levels: its data and player list, the preview, start and
 * result of a fight, and the claims and extra attempts around it. Preview and start name no level;
 * only the result does.
 */
#pragma once
#include "gamecore/combat/records.h"
#include "network/request.h"

namespace kx {

struct GS_Pata_Data_Req {};
REQUEST(GS_Pata_Data_Req)
struct GS_Pata_PlayerList_Req {};
REQUEST(GS_Pata_PlayerList_Req)
struct GS_Pata_FightPreview_Req {};
REQUEST(GS_Pata_FightPreview_Req)
struct GS_Pata_FightStart_Req {};
REQUEST(GS_Pata_FightStart_Req)
struct GS_Pata_FightResult_Req {
    int Level = 0;
    kx::BattleResult BattleResult;
};
REQUEST(GS_Pata_FightResult_Req, Level, BattleResult)
struct GS_Pata_Forward_Req {};
REQUEST(GS_Pata_Forward_Req)
struct GS_Pata_AwardLevel_Req {};
REQUEST(GS_Pata_AwardLevel_Req)
struct GS_Pata_BuyCombat_Req {
    int Count = 0;
};
REQUEST(GS_Pata_BuyCombat_Req, Count)
struct GS_Pata_GetGain_Req {};
REQUEST(GS_Pata_GetGain_Req)

}  // namespace kx
