#pragma once
#include "gamecore/enums.h"
#include "gamecore/player/role_info.h"
#include "network/request.h"

// What the city and the player's own card ask of the game server.
namespace kx {

struct GS_Reset_HeadId_Req { int HeadId = 0; };
REQUEST(GS_Reset_HeadId_Req, HeadId)
struct GS_Reset_HeadFrameId_Req { int HeadFrameId = 0; };
REQUEST(GS_Reset_HeadFrameId_Req, HeadFrameId)
struct GS_Bag_HeadFrameActive_Req { int TemplateId = 0; };  // the item that unlocks the frame
REQUEST(GS_Bag_HeadFrameActive_Req, TemplateId)

struct GS_Func_UnlockAward_Req { EFuncType FuncType{}; };
REQUEST(GS_Func_UnlockAward_Req, FuncType)
struct GS_Activity_Online_Req {};
REQUEST(GS_Activity_Online_Req)

struct GS_Friends_Recommend_Req {};
REQUEST(GS_Friends_Recommend_Req)
struct GS_Rank_Top_Req {};
REQUEST(GS_Rank_Top_Req)

// Another player, as lists tell of him.
struct Guest {
    kx::RoleBaseInfo RoleBaseInfo;
};
RECORD(Guest, RoleBaseInfo)
struct FriendsList : std::vector<Guest> {};    // once it has been asked for
struct RecommendList : std::vector<Guest> {};  // whom the server proposes as friends

// The first of a ranking.
struct RankTop {
    ERankType RankType{};
    Guest RankDetail;
};
RECORD(RankTop, RankType, RankDetail)
struct RankTopList : std::vector<RankTop> {};

}  // namespace kx
