#pragma once
#include "gamecore/combat/define.h"

#include <string>
#include <vector>

namespace kx {

// Pictures of skills at work, nine units against nine. The actors strike one right after the other.
struct Film {
    struct Actor {
        int hero, cell;
    };
    std::vector<Actor> actors;
    int slot = 1;
    std::string folder;
    std::string cells{};  // on which their enemies stand, such as "27"; empty: on all
    bool enemy = false;   // the actors fight on the enemy's side
    int target = 0;       // the cell of the enemy who draws the blows on himself; 0: as the skill chooses
    bool fall = false;    // their enemies fall to the first blows
    bool critical = false;
    double speed = COMBAT_SPEED_10;
    int every = 2;       // frames for each picture
    bool blows = false;  // pictures of the blows alone
};
int film(const Film&);

// Saves a picture of how each hero's big skill opens, for one side and the other by turns.
int filmOpenings(const std::string& folder);

}  // namespace kx
