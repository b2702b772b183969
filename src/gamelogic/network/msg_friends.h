/*
 * Declares requests keyed either by a player's PlayerId or by a boss's Bid, both 64 bits wide;
 * only the request for recommendations needs no key.
 */
#pragma once
#include "network/request.h"

namespace kx {

struct GS_Friends_Recommend_Req {};
REQUEST(GS_Friends_Recommend_Req)
struct GS_Friends_FightStart_Req {
    std::int64_t PlayerId = 0;
};
REQUEST(GS_Friends_FightStart_Req, PlayerId)
struct GS_FriendsBoss_FightStart_Req {
    std::int64_t Bid = 0;
};
REQUEST(GS_FriendsBoss_FightStart_Req, Bid)
struct GS_FriendsBoss_BuyCombat_Req {
    // Bid says which boss the attempts are for, and Count starts at 0, so a caller sets both.
    std::int64_t Bid = 0;
    int Count = 0;
};
REQUEST(GS_FriendsBoss_BuyCombat_Req, Bid, Count)
struct GS_Friends_Apply_Req {
    std::int64_t PlayerId = 0;
};
REQUEST(GS_Friends_Apply_Req, PlayerId)
struct GS_Friends_Delete_Req {
    std::int64_t PlayerId = 0;
};
REQUEST(GS_Friends_Delete_Req, PlayerId)
struct GS_Friends_FightPreview_Req {
    std::int64_t PlayerId = 0;
};
REQUEST(GS_Friends_FightPreview_Req, PlayerId)

}  // namespace kx
