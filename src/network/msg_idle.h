#pragma once
#include "gamecore/combat/records.h"
#include "network/request.h"

// The idle expedition. Its fights name no level: the server knows which comes next.
namespace kx {

struct GS_Idle_Data_Req {};
REQUEST(GS_Idle_Data_Req)
struct GS_Idle_PlayerList_Req {};
REQUEST(GS_Idle_PlayerList_Req)
struct GS_Idle_GetGain_Req {};
REQUEST(GS_Idle_GetGain_Req)
struct GS_Idle_FastGain_Req {};
REQUEST(GS_Idle_FastGain_Req)
struct GS_Idle_PassChapterAward_Req {
    int ChapterId = 0;
};
REQUEST(GS_Idle_PassChapterAward_Req, ChapterId)

struct GS_Idle_FightPreview_Req {};
REQUEST(GS_Idle_FightPreview_Req)
struct GS_Idle_FightStart_Req {};
REQUEST(GS_Idle_FightStart_Req)
struct GS_Idle_FightResult_Req {
    int LevelId = 0;
    kx::BattleResult BattleResult;
};
REQUEST(GS_Idle_FightResult_Req, LevelId, BattleResult)

}  // namespace kx
