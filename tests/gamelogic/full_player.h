#pragma once
#include "platform/json.h"

namespace kx {

// The snapshot of a player in the middle of the game, for windows that should show something: currencies, a bag, heroes
// of all kinds in their equipment, fragments. Needs the design tables.
JsonDoc fullPlayer();

}  // namespace kx
