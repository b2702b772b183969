/*
 * Requests for the rankings and the awards tied to them. Except for the top request, each is keyed
 * by a RankType; a single award adds its AwardId, and the open-server list is a message of its
 * own.
 */
#pragma once
#include "gamecore/enums.h"
#include "network/request.h"

namespace kx {

struct GS_Rank_Top_Req {};
REQUEST(GS_Rank_Top_Req)
struct GS_Rank_List_Req {
    ERankType RankType{};
};
REQUEST(GS_Rank_List_Req, RankType)
struct GS_Rank_ReachAward_Req {
    ERankType RankType{};
};
REQUEST(GS_Rank_ReachAward_Req, RankType)
struct GS_Rank_Award_Req {
    ERankType RankType{};
    int AwardId = 0;
};
REQUEST(GS_Rank_Award_Req, RankType, AwardId)

struct GS_OpenServer_RankList_Req {
    ERankType RankType{};
};
REQUEST(GS_OpenServer_RankList_Req, RankType)

}  // namespace kx
