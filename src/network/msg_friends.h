/*
 * Defines the requests around friends: the list, applications, gifts, duels and bosses. Requests
 * about one player carry his 64-bit PlayerId, while the variants for all of them at once are
 * empty. The boss requests use Bid as their key instead. In duels and boss fights alike, preview,
 * start and result repeat the same id, so the sender has to keep it until the fight is over.
 */
#pragma once
#include "gamecore/combat/records.h"
#include "network/request.h"

namespace kx {

struct GS_Friends_List_Req {};
REQUEST(GS_Friends_List_Req)
struct GS_Friends_Delete_Req {
    std::int64_t PlayerId = 0;
};
REQUEST(GS_Friends_Delete_Req, PlayerId)
struct GS_Friends_Recommend_Req {};
REQUEST(GS_Friends_Recommend_Req)
struct GS_Friends_Search_Req {
    // Free text, unlike the other requests about players, which take an id; the sender can search
    // before it knows any PlayerId.
    std::string Content;
};
REQUEST(GS_Friends_Search_Req, Content)

// Applications
struct GS_Friends_Apply_Req {
    std::int64_t PlayerId = 0;
};
REQUEST(GS_Friends_Apply_Req, PlayerId)
struct GS_Friends_ApplyList_Req {};
REQUEST(GS_Friends_ApplyList_Req)
struct GS_Friends_ApplyPass_Req {
    std::int64_t PlayerId = 0;
};
REQUEST(GS_Friends_ApplyPass_Req, PlayerId)
struct GS_Friends_ApplyPassAll_Req {};
// Has no list of applicants, so the sender cannot limit which applications it covers; for a single
// one there is GS_Friends_ApplyPass_Req.
REQUEST(GS_Friends_ApplyPassAll_Req)
struct GS_Friends_ApplyRefuse_Req {
    std::int64_t PlayerId = 0;
};
REQUEST(GS_Friends_ApplyRefuse_Req, PlayerId)
struct GS_Friends_ApplyRefuseAll_Req {};
REQUEST(GS_Friends_ApplyRefuseAll_Req)

// Gifts
struct GS_Friends_ActionGive_Req {
    std::int64_t PlayerId = 0;
};
REQUEST(GS_Friends_ActionGive_Req, PlayerId)
struct GS_Friends_ActionGain_Req {
    std::int64_t PlayerId = 0;
};
REQUEST(GS_Friends_ActionGain_Req, PlayerId)
struct GS_Friends_ActionAll_Req {};
REQUEST(GS_Friends_ActionAll_Req)

// Duels
struct GS_Friends_FightPreview_Req {
    std::int64_t PlayerId = 0;
};
REQUEST(GS_Friends_FightPreview_Req, PlayerId)
struct GS_Friends_FightStart_Req {
    std::int64_t PlayerId = 0;
};
REQUEST(GS_Friends_FightStart_Req, PlayerId)
struct GS_Friends_FightResult_Req {
    std::int64_t PlayerId = 0;
    kx::BattleResult BattleResult;
};
REQUEST(GS_Friends_FightResult_Req, PlayerId, BattleResult)

// Bosses
struct GS_FriendsBoss_Data_Req {};
REQUEST(GS_FriendsBoss_Data_Req)
struct GS_FriendsBoss_FightPreview_Req {
    std::int64_t Bid = 0;
};
REQUEST(GS_FriendsBoss_FightPreview_Req, Bid)
struct GS_FriendsBoss_FightStart_Req {
    std::int64_t Bid = 0;
};
REQUEST(GS_FriendsBoss_FightStart_Req, Bid)
struct GS_FriendsBoss_FightResult_Req {
    // Hurt travels beside the BattleResult as a number of its own, which a duel's result does not
    // have. It is 64 bits wide, so totals above the int limit of 2147483647 fit.
    std::int64_t Bid = 0, Hurt = 0;
    kx::BattleResult BattleResult;
};
REQUEST(GS_FriendsBoss_FightResult_Req, Bid, Hurt, BattleResult)
struct GS_FriendsBoss_SaoDang_Req {
    std::int64_t Bid = 0;
};
REQUEST(GS_FriendsBoss_SaoDang_Req, Bid)
struct GS_FriendsBoss_BuyCombat_Req {
    std::int64_t Bid = 0;
    // Starts at 0, so the sender has to set the number as well as the boss.
    int Count = 0;
};
REQUEST(GS_FriendsBoss_BuyCombat_Req, Bid, Count)
struct GS_FriendsBoss_RankList_Req {
    std::int64_t Bid = 0;
};
REQUEST(GS_FriendsBoss_RankList_Req, Bid)
struct GS_FriendsBoss_RecordList_Req {
    std::int64_t Bid = 0;
};
REQUEST(GS_FriendsBoss_RecordList_Req, Bid)

}  // namespace kx
