#pragma once
#include "gamecore/combat/combat_system.h"
#include "gamecore/enums.h"

#include <span>

namespace kx {

// The fight that a line-up is for. The parameters depend on the mode: a level, a player and a rank, a city and an
// enemy.
struct FightSetup {
    int mode = 0;  // EMBATTLE_TYPE_...
    std::int64_t param1 = -1;
    int param2 = 0;

    int id() const { return static_cast<int>(param1); }
};

// Where a fight takes place, with what the line-up window shows of it.
struct Venue : BattleGround {
    std::string title{};  // of an idle level
};

// How a mode sells more attempts than a day allows.
struct AttemptSale {
    EBuyType kind{};
    int (*price)(int bought) = nullptr;  // of the next attempt, in diamonds
    void (*buy)(int count, std::int64_t param) = nullptr;
};

// What a mode asks of the server, from the line-up to the result, and where its battles take place. The rules of its
// battles are its row in gamecore/combat/mode.cpp, and its FightRouting says where their end leads.
struct FightMode {
    int combatType = COMBAT_TYPE_UNKNOWN;
    int lineUp = -1;  // EMBATTLE_TYPE_..., of modes that use the common line-up window
    int scene = 1;
    Venue (*level)(int id) = nullptr;      // of a mode whose levels differ in their scenes
    std::string_view levelId = "LevelId";  // the field of the start answer that names the level
    bool curtain = false;                  // the line-up window opens behind one
    // Asks for the enemies anew, of a mode where they follow the player's own line-up.
    void (*scout)(const FightSetup&) = nullptr;
    void (*start)(const FightSetup&) = nullptr;
    void (*report)(const FightReport&) = nullptr;
    AttemptSale attempts{};

    Venue venue(int id) const;
};
std::span<const FightMode> fightModes();
// The row whose field has this value, such as `fightMode(&FightMode::lineUp, EMBATTLE_TYPE_ARENA)`, or null.
const FightMode* fightMode(int FightMode::* field, int value);

}  // namespace kx
