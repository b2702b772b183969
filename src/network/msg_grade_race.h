/*
 * Describes the messages of a graded race between players: its data, log, ranking and awards, then
 * three kinds of fight. Each kind has a start request and a result request, and the result carries
 * a PlayerId with the battle record. Only the select fight names the player at its start as well.
 */
#pragma once
#include "gamecore/combat/records.h"
#include "network/request.h"

namespace kx {

struct GS_GradeRace_Data_Req {};
REQUEST(GS_GradeRace_Data_Req)
struct GS_GradeRace_LogList_Req {};
REQUEST(GS_GradeRace_LogList_Req)
struct GS_GradeRace_RankList_Req {
    // Starts at 1, unlike the ids here, so a request left as constructed asks for page 1.
    int Page = 1;
};
REQUEST(GS_GradeRace_RankList_Req, Page)
struct GS_GradeRace_HistoryAward_Req {};
REQUEST(GS_GradeRace_HistoryAward_Req)
struct GS_GradeRace_TargetAward_Req {};
REQUEST(GS_GradeRace_TargetAward_Req)

struct GS_GradeRace_RandomFightStart_Req {};
REQUEST(GS_GradeRace_RandomFightStart_Req)
struct GS_GradeRace_RandomFightResult_Req {
    // The random start request names nobody, so this is the first message of the pair to carry an
    // id.
    std::int64_t PlayerId = 0;
    // The member has the name of its own type. Without the `kx::` the name would change its
    // meaning inside the struct, which C++ does not allow.
    kx::BattleResult BattleResult;
};
REQUEST(GS_GradeRace_RandomFightResult_Req, PlayerId, BattleResult)

struct GS_GradeRace_SelectCombatList_Req {};
REQUEST(GS_GradeRace_SelectCombatList_Req)
struct GS_GradeRace_SelectFightStart_Req {
    std::int64_t PlayerId = 0;
};
REQUEST(GS_GradeRace_SelectFightStart_Req, PlayerId)
struct GS_GradeRace_SelectFightResult_Req {
    std::int64_t PlayerId = 0;
    kx::BattleResult BattleResult;
};
REQUEST(GS_GradeRace_SelectFightResult_Req, PlayerId, BattleResult)
struct GS_GradeRace_SelectBuyCombat_Req {};
REQUEST(GS_GradeRace_SelectBuyCombat_Req)

struct GS_GradeRace_UpgradeFightStart_Req {};
REQUEST(GS_GradeRace_UpgradeFightStart_Req)
struct GS_GradeRace_UpgradeFightResult_Req {
    std::int64_t PlayerId = 0;
    kx::BattleResult BattleResult;
};
REQUEST(GS_GradeRace_UpgradeFightResult_Req, PlayerId, BattleResult)
struct GS_GradeRace_UpgradeConfirm_Req {};
REQUEST(GS_GradeRace_UpgradeConfirm_Req)
struct GS_GradeRace_UpgradeBuff_Req {};
REQUEST(GS_GradeRace_UpgradeBuff_Req)

}  // namespace kx
