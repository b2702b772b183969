/*
 * Declares a fight request that needs no fields beside its message id.
 */
#pragma once
#include "network/request.h"

namespace kx {

struct GS_Idle_FightStart_Req {};
REQUEST(GS_Idle_FightStart_Req)

}  // namespace kx
