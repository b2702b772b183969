/*
 * Declares three requests that each name a player by PlayerId, two of which also carry a Rank that
 * the caller fills in.
 */
#pragma once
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
struct GS_Arena_SaoDang_Req {
    std::int64_t PlayerId = 0;
};
REQUEST(GS_Arena_SaoDang_Req, PlayerId)

}  // namespace kx
