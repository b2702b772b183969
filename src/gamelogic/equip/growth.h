#pragma once
#include "gamecore/player/member.h"

namespace kx {

// What the answers tell the tabs of the equipment panel.
struct EquipGrowth {
    bool upgraded = false;  // the first tab that is seen refreshing celebrates it and lowers it
};
inline Member<EquipGrowth> kEquipGrowth;

}  // namespace kx
