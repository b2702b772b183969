/*
 * Carries the requests of the world boss: its data, the course of a fight, the ranking, the
 * records and extra attempts. Preview, start, rebirth and result name the same Bid, so it has to
 * be kept throughout the fight.
 */
#pragma once
#include "gamecore/combat/records.h"
#include "network/request.h"

namespace kx {

struct GS_WorldBoss_Data_Req {};
REQUEST(GS_WorldBoss_Data_Req)
struct GS_WorldBoss_FightPreview_Req {
    std::int64_t Bid = 0;
};
REQUEST(GS_WorldBoss_FightPreview_Req, Bid)
struct GS_WorldBoss_FightStart_Req {
    std::int64_t Bid = 0;
};
REQUEST(GS_WorldBoss_FightStart_Req, Bid)
struct GS_WorldBoss_FightReborn_Req {
    std::int64_t Bid = 0;
    std::string UUID;
    std::uint32_t RandomSeed = 0;
    // Preset to this kind of battle, so the sender need not fill it in.
    EFuncType BattleType = EFuncType::WorldBoss;
};
REQUEST(GS_WorldBoss_FightReborn_Req, Bid, UUID, RandomSeed, BattleType)
struct GS_WorldBoss_FightResult_Req {
    std::int64_t Bid = 0, Hurt = 0;
    // Starts as NO, so only a fight with a rebirth has to change it.
    ECommonState Reborn = ECommonState::NO;
    kx::BattleResult BattleResult;
};
REQUEST(GS_WorldBoss_FightResult_Req, Bid, Hurt, Reborn, BattleResult)
struct GS_WorldBoss_SaoDang_Req {
    std::int64_t Bid = 0;
};
REQUEST(GS_WorldBoss_SaoDang_Req, Bid)
struct GS_WorldBoss_BuyCombat_Req {
    // Attempts are bought without naming a Bid.
    int Count = 0;
};
REQUEST(GS_WorldBoss_BuyCombat_Req, Count)
struct GS_WorldBoss_RankList_Req {
    std::int64_t Bid = 0;
};
REQUEST(GS_WorldBoss_RankList_Req, Bid)
struct GS_WorldBoss_RecordList_Req {};
REQUEST(GS_WorldBoss_RecordList_Req)

}  // namespace kx
