#pragma once
#include "gamelogic/boss/damage.h"

#include <source_location>

namespace kx {

// What the result window says of a boss fight's damage.
struct BossOutcome {
    std::string headline{};
    std::optional<BossProgress> progress{};

    // For a boss that drops boxes: the last fight's damage. Without a boss id there is no progress bar.
    static BossOutcome withBoxes(const HurtAwardTable&, std::optional<int> bossId);
    // For a boss that is defeated at a damage target: the total of all fights so far.
    static BossOutcome withTarget(std::int64_t hurt, std::int64_t target);
};

// All boss fights end in one result window. Each kind of boss registers what it shows and what it reopens:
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
