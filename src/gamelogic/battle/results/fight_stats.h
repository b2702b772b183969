#pragma once
#include "gamecore/combat/records.h"

namespace kx {

// What a fight was like, for the windows that tell of it: its units may be gone while they still show.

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

    double most(double FighterStats::*) const;  // of all, and at least 1
};

FightStats currentFightStats();                      // empty without a battle
FightStats recordedFightStats(JsonView resultInfo);  // as a server remembers it: without attributes

}  // namespace kx
