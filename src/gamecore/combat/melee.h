#pragma once

namespace kx {

// How much further than a column's gap a large attacker stops from its target, by avatar and slot.
double getBeattackOffset(int avatarId, int slot);

}  // namespace kx
