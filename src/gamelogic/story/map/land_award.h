#pragma once
#include "network/answer.h"

namespace kx {

// For the fog that the server has opened on the player's way: it shows when the fog lifts.
inline Held g_LandAward;

}  // namespace kx
