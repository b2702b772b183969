/*
 * Holds the requests of a player's legion, from finding or founding one, through the hall and the
 * daily activities, to the fights with its boss. Only the tips and the application carry a
 * LegionId, as they may concern a legion the sender is not in; the rest leave it out. A boss fight
 * runs from a preview over a start with the chosen buffs to a result, which carries the buffs
 * again with the damage and the battle record.
 */
#pragma once
#include "gamecore/combat/records.h"
#include "network/request.h"

namespace kx {

// ---- Finding, joining and leaving ----

struct GS_Legion_Recommend_Req {};
REQUEST(GS_Legion_Recommend_Req)

struct GS_Legion_Search_Req {
    std::string Content;
};
REQUEST(GS_Legion_Search_Req, Content)

struct GS_Legion_TipsInfo_Req {
    std::int64_t LegionId = 0;
};
REQUEST(GS_Legion_TipsInfo_Req, LegionId)

struct GS_Legion_Create_Req {
    int Icon = 0;
    std::string LegionName;
    // The same two fields return in GS_Legion_JoinSet_Req, which sets them on an existing legion,
    // so a change to one struct concerns the other.
    int JoinLvl = 0, Confirm = 0;
};
REQUEST(GS_Legion_Create_Req, Icon, LegionName, JoinLvl, Confirm)

struct GS_Legion_Apply_Req {
    std::int64_t LegionId = 0;
};
REQUEST(GS_Legion_Apply_Req, LegionId)

struct GS_Legion_JoinQuick_Req {};
REQUEST(GS_Legion_JoinQuick_Req)

struct GS_Legion_ClearJoinCD_Req {};
REQUEST(GS_Legion_ClearJoinCD_Req)

struct GS_Legion_Quit_Req {};
REQUEST(GS_Legion_Quit_Req)

struct GS_Legion_Data_Req {};
REQUEST(GS_Legion_Data_Req)

// ---- The hall ----

struct GS_Legion_Members_Req {};
REQUEST(GS_Legion_Members_Req)

struct GS_Legion_ApplyList_Req {};
REQUEST(GS_Legion_ApplyList_Req)

struct GS_Legion_ApplyPass_Req {
    // The applicant's id. The variant for all applicants is empty because it covers the whole
    // list.
    std::int64_t PlayerId = 0;
};
REQUEST(GS_Legion_ApplyPass_Req, PlayerId)

struct GS_Legion_ApplyPassAll_Req {};
REQUEST(GS_Legion_ApplyPassAll_Req)

struct GS_Legion_ApplyRefuse_Req {
    std::int64_t PlayerId = 0;
};
REQUEST(GS_Legion_ApplyRefuse_Req, PlayerId)

struct GS_Legion_ApplyRefuseAll_Req {};
REQUEST(GS_Legion_ApplyRefuseAll_Req)

struct GS_Legion_Kick_Req {
    std::int64_t PlayerId = 0;
};
REQUEST(GS_Legion_Kick_Req, PlayerId)

struct GS_Legion_NameChange_Req {
    std::string LegionName;
};
REQUEST(GS_Legion_NameChange_Req, LegionName)

struct GS_Legion_IconChange_Req {
    int Icon = 0;
};
REQUEST(GS_Legion_IconChange_Req, Icon)

struct GS_Legion_SignChange_Req {
    std::string LegionSign;
};
REQUEST(GS_Legion_SignChange_Req, LegionSign)

struct GS_Legion_JoinSet_Req {
    int JoinLvl = 0, Confirm = 0;
};
REQUEST(GS_Legion_JoinSet_Req, JoinLvl, Confirm)

struct GS_Legion_OfficialSet_Req {
    std::int64_t PlayerId = 0;
    // The braces give the enumerator with the value 0, so the sender has to choose the office
    // itself.
    ELegionOfficial Official{};
};
REQUEST(GS_Legion_OfficialSet_Req, PlayerId, Official)

struct GS_LegionAux_LogList_Req {};
REQUEST(GS_LegionAux_LogList_Req)

// ---- Daily activities ----

struct GS_LegionAux_Donate_Req {
    // No amount is sent, so the kind of money is all that sets one donation apart from another.
    EMoneyType Type{};
};
REQUEST(GS_LegionAux_Donate_Req, Type)

struct GS_LegionAux_Dinner_Req {
    // The default 0 lies below the first index and has to be replaced. Index 1 with no money type
    // is the free claim of the first dinner.
    int Index = 0;      // from 1
    EMoneyType Type{};  // none: the free claim
};
REQUEST(GS_LegionAux_Dinner_Req, Index, Type)

struct GS_LegionAux_Rolling_Req {};
REQUEST(GS_LegionAux_Rolling_Req)

struct GS_LegionAux_RollingEnd_Req {};
// Ends what the rolling request began. Both are empty, so the client reports no rolled value.
REQUEST(GS_LegionAux_RollingEnd_Req)

struct GS_LegionAux_Bless_Req {
    int BuffId = 0;
};
REQUEST(GS_LegionAux_Bless_Req, BuffId)

// ---- The boss ----

struct GS_LegionBoss_FightPreview_Req {};
REQUEST(GS_LegionBoss_FightPreview_Req)

struct GS_LegionBoss_FightStart_Req {
    // Empty by default, which asks for a fight without buffs.
    std::vector<int> BuffList;
};
REQUEST(GS_LegionBoss_FightStart_Req, BuffList)

struct GS_LegionBoss_FightResult_Req {
    int BossId = 0;
    // Sent again with the result, so the caller has to keep the list of the start request until
    // the fight is over.
    std::vector<int> BuffList;
    // 64 bits wide, since the damage may pass 2147483647, the limit of a 32-bit int.
    std::int64_t Hurt = 0;
    kx::BattleResult BattleResult;
};
REQUEST(GS_LegionBoss_FightResult_Req, BossId, BuffList, Hurt, BattleResult)

struct GS_LegionBoss_SaoDang_Req {};
REQUEST(GS_LegionBoss_SaoDang_Req)

struct GS_LegionBoss_PassAward_Req {
    int BossId = 0;
};
REQUEST(GS_LegionBoss_PassAward_Req, BossId)

struct GS_LegionBoss_BuyCombat_Req {
    int Count = 0;
};
REQUEST(GS_LegionBoss_BuyCombat_Req, Count)

struct GS_LegionBoss_RankList_Req {};
REQUEST(GS_LegionBoss_RankList_Req)

struct GS_LegionBoss_RecordList_Req {};
REQUEST(GS_LegionBoss_RecordList_Req)

}  // namespace kx
