#pragma once
#include "gamecore/player/member.h"

namespace kx {

// Passes the success of an upgrade from its answer to the tabs of the equipment panel.
struct EquipGrowth {
    bool upgraded = false;  // the next visible tab that refreshes plays its success effect and clears this
};
inline Member<EquipGrowth> kEquipGrowth;

}  // namespace kx
