#pragma once
#include "gamelogic/boss/damage.h"

#include <source_location>

namespace kx {

// What the result window says of a boss fight's damage.
struct BossOutcome {
    std::string headline{};
    std::optional<BossProgress> progress{};

    // Of the fight that has just ended, for a boss who drops boxes; none: it is not known which boss it was.
    static BossOutcome withBoxes(const HurtAwardTable&, std::optional<int> bossId);
    // Of all fights so far, for a boss who falls at a target.
    static BossOutcome withTarget(std::int64_t hurt, std::int64_t target);
};

// All boss fights end in one result window. Each boss says once what that shows and where it leads:
//
//     const BossFight kGuildBoss({
//         .combatType = COMBAT_TYPE_LEGIONBOSS,
//         .outcome = [] { return BossOutcome::withBoxes(kxLegionBossHurtAwardTable, kLegionHandler.BossId); },
//         .reopen = showLegionBossWnd,
//     });
struct BossFightSpec {
    int combatType;
    std::function<BossOutcome()> outcome = [] { return BossOutcome(); };
    std::function<void()> reopen = [] {};  // the boss's own window
};

class BossFight {
public:
    explicit BossFight(BossFightSpec, std::source_location = std::source_location::current());
};

}  // namespace kx
