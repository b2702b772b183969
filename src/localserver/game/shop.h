#pragma once
#include "gamecore/error_code.h"

namespace kx {

// Refuses goods that the player has already bought, in a shop or in an event's offers.
inline constexpr EErrorCode kSoldOut{31473};

}  // namespace kx
