/*
 * Defines the arena requests: those for a fight, and those that fetch or reset arena data.
 * Preview, start and result of a fight name the opponent by the same pair, PlayerId and Rank.
 */
#pragma once
#include "gamecore/combat/records.h"
#include "network/request.h"

namespace kx {

struct GS_Arena_FightStart_Req {
    std::int64_t PlayerId = 0;
    int Rank = 0;
};
REQUEST(GS_Arena_FightStart_Req, PlayerId, Rank)
struct GS_Arena_FightPreview_Req {
    std::int64_t PlayerId = 0;
    int Rank = 0;
};
REQUEST(GS_Arena_FightPreview_Req, PlayerId, Rank)
struct GS_Arena_SaoDang_Req {};  // a sweep names no opponent
REQUEST(GS_Arena_SaoDang_Req)
struct GS_Arena_FightResult_Req {
    std::int64_t PlayerId = 0;
    int Rank = 0;
    // The type needs its kx:: because the member has the same name and would otherwise change what
    // BattleResult means inside the struct.
    kx::BattleResult BattleResult;
};
REQUEST(GS_Arena_FightResult_Req, PlayerId, Rank, BattleResult)

struct GS_Arena_Data_Req {};
REQUEST(GS_Arena_Data_Req)
struct GS_Arena_CombatList_Req {};
REQUEST(GS_Arena_CombatList_Req)
struct GS_Arena_Reset_Req {};
REQUEST(GS_Arena_Reset_Req)
struct GS_Arena_RecordList_Req {};
REQUEST(GS_Arena_RecordList_Req)
struct GS_Arena_BattleResult_Req {
    std::string UUID;
};
REQUEST(GS_Arena_BattleResult_Req, UUID)

}  // namespace kx
