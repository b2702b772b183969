/*
 * Holds the requests of the story map and of the elite stages. Both have an award by ForceId and
 * Index and a SaoDang by LevelId and Count. The elite part adds a fight in three messages,
 * preview, start and result, which name the same LevelId.
 */
#pragma once
#include "gamecore/combat/records.h"
#include "network/request.h"

namespace kx {

struct GS_Force_LevelAward_Req {
    // The default Index 0 is no box, so the sender has to set it: the first box of chapter 3 is
    // `{3, 1}`.
    int ForceId = 0, Index = 0;
};  // a box of a chapter, from 1
REQUEST(GS_Force_LevelAward_Req, ForceId, Index)
struct GS_Force_SaoDang_Req {
    int LevelId = 0, Count = 0;
};
REQUEST(GS_Force_SaoDang_Req, LevelId, Count)
struct GS_Force_TargetAward_Req {};
REQUEST(GS_Force_TargetAward_Req)
struct GS_Force_MapMove_Req {
    int MapId = 0;
    std::vector<int> OpenList;  // fog that may lift on the way
};
REQUEST(GS_Force_MapMove_Req, MapId, OpenList)

// ---- Elite stages ----

struct GS_ForceElite_FightPreview_Req {
    int LevelId = 0;
};
REQUEST(GS_ForceElite_FightPreview_Req, LevelId)
struct GS_ForceElite_FightStart_Req {
    int LevelId = 0;
};
REQUEST(GS_ForceElite_FightStart_Req, LevelId)
struct GS_ForceElite_FightResult_Req {
    int LevelId = 0;
    kx::BattleResult BattleResult;
};
REQUEST(GS_ForceElite_FightResult_Req, LevelId, BattleResult)
struct GS_ForceElite_LevelAward_Req {
    int ForceId = 0, Index = 0;
};
REQUEST(GS_ForceElite_LevelAward_Req, ForceId, Index)
struct GS_ForceElite_SaoDang_Req {
    int LevelId = 0, Count = 0;
};
REQUEST(GS_ForceElite_SaoDang_Req, LevelId, Count)
struct GS_ForceElite_BuyCombat_Req {
    // The purchase names a level, so attempts are bought for one stage.
    int LevelId = 0, Count = 0;
};
REQUEST(GS_ForceElite_BuyCombat_Req, LevelId, Count)

}  // namespace kx
