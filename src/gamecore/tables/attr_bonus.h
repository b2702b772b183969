#pragma once
#include "gamecore/enums.h"
#include "platform/record.h"

namespace kx {

// A bonus to one attribute, as tables write it: {5,2,0.2} adds 20 % to the physical attack.
struct AttrBonus {
    EAttrType type{};
    EAttrAdditionType addition{};
    double value = 0;
};
RECORD(AttrBonus, type, addition, value)

}  // namespace kx
