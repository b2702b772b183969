#pragma once
#include "gamecore/award.h"
#include "gamecore/enums.h"

#include <span>

namespace kx {

struct ForceInfo;
struct OperateInfo;

// What decides which functions are open to a player, and what he can use at this moment. The client takes it from its
// own records, the local server from those of a role, so that both judge alike. The records belong to others: make one
// whenever it is needed.
struct Standing {
    int level = 0, vip = 0;
    const ForceInfo* story = nullptr;     // null: not known yet
    const OperateInfo* events = nullptr;  // the same
    double now = 0;                       // server time

    bool isOpen(EFuncType) const;
    // Things are on sale only while the player can use them. Of a pack he must be able to use some.
    bool canUse(const Award&) const;
    bool canUse(std::span<const Award> pack) const;
};
Standing ownStanding();

}  // namespace kx
