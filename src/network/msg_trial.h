/*
 * Fights trials that are told apart by a TrialType, which every request but the first carries. A
 * fight goes from preview over start to result, and only the result adds the Level and the battle
 * record.
 */
#pragma once
#include "gamecore/combat/records.h"
#include "network/request.h"

namespace kx {

struct GS_Trial_Data_Req {};
REQUEST(GS_Trial_Data_Req)
struct GS_Trial_FightPreview_Req {
    int TrialType = 0;
};
REQUEST(GS_Trial_FightPreview_Req, TrialType)
struct GS_Trial_FightStart_Req {
    int TrialType = 0;
};
REQUEST(GS_Trial_FightStart_Req, TrialType)
struct GS_Trial_FightResult_Req {
    int TrialType = 0, Level = 0;
    kx::BattleResult BattleResult;
};
REQUEST(GS_Trial_FightResult_Req, TrialType, Level, BattleResult)
struct GS_Trial_BuyCombat_Req {
    int TrialType = 0, Count = 0;
};
REQUEST(GS_Trial_BuyCombat_Req, TrialType, Count)
struct GS_Trial_SaoDang_Req {
    int TrialType = 0;
};
REQUEST(GS_Trial_SaoDang_Req, TrialType)

}  // namespace kx
