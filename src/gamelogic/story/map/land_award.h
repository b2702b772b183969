#pragma once
#include "network/answer.h"

namespace kx {

// The award for fog that the server has opened during a walk. It is held back until the fog lifts on the screen.
inline Held g_LandAward;

}  // namespace kx
