#pragma once
#include "gamecore/combat/records.h"

namespace kx {

// A copy of a fight's statistics for the result windows, which may stay open after the battle's units are freed.

struct FighterStats {
    BattleHero hero;
    double dealt = 0, taken = 0, healed = 0;
    bool dead = false, best = false, helper = false;
    bool hidesLevel = false;
    std::array<double, 5> attributes{};  // physical and magic attack, physical and magic defence, health

    double score() const { return dealt + healed * 1.2 + taken * 1.5; }
};

struct SideStats {
    std::optional<BattleRole> player;
    std::vector<FighterStats> fighters;  // of its last wave
};

struct FightStats {
    SideStats own{}, enemy{};
    std::optional<EBattleResult> result{};  // as the server says
    int rounds = 0;
    bool pvp = false;

    double most(double FighterStats::*) const;  // the highest of both sides, and at least 1
};

FightStats currentFightStats();                      // empty without a battle
FightStats recordedFightStats(JsonView resultInfo);  // from a server's record, which has no attributes

}  // namespace kx
