/*
 * Declares one ranking request, which has no fields to narrow it down.
 */
#pragma once
#include "network/request.h"

namespace kx {

struct GS_Rank_Top_Req {};
REQUEST(GS_Rank_Top_Req)

}  // namespace kx
