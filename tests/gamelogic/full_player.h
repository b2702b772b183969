#pragma once
#include "platform/json.h"

namespace kx {

// The snapshot of a mid-game player, so that windows have something to show: currencies, a bag, equipped heroes of all
// kinds, fragments. Needs the design tables.
JsonDoc fullPlayer();

}  // namespace kx
