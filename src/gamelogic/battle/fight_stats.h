#pragma once
#include "gamecore/combat/records.h"

namespace kx {

class Battle;

// What a fight was like, for the windows that tell of it: the units themselves are gone by then.
struct FighterStats {
    BattleHero hero;
    double dealt = 0, taken = 0, healed = 0;
    bool dead = false, best = false;
    std::array<double, 5> attributes{};  // physical and magic attack, physical and magic defence, health

    bool isHelper() const { return hero.State == EBattleHeroState::Helper; }
    double score() const { return dealt + healed * 1.2 + taken * 1.5; }
};

struct SideStats {
    BattleRole player;
    std::vector<FighterStats> fighters;
};

struct FightStats {
    SideStats own, enemy;                // the last wave
    int rounds = 0;
    bool pvp = false, won = false;
    bool remembered = false;             // told by a server: without attributes
    double most(double FighterStats::*) const;  // of all, and at least 1
};

FightStats statsOf(const Battle&);

}  // namespace kx
