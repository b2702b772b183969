#pragma once
#include <functional>
#include <string_view>

namespace kx {

// Where the end of a fight leads the player. Each mode says it once, beside its windows:
//
//     const FightRoad kStory({.combatType = COMBAT_TYPE_FORCE, .hasNext = ..., .next = ..., .again = ...});
struct FightRoadSpec {
    int combatType;
    std::function<bool()> hasNext = [] { return false; };  // the victory opened another fight
    // Goes there. False when something else has to come first, such as the purchase of stamina.
    std::function<bool()> next = [] { return true; };
    std::function<void(bool won)> back = [](bool) {};  // to where the fight was opened
    std::function<void()> again = {};                  // none: a lost fight is not offered once more
    std::function<void()> quit = [] {};                // the player has left the fight from its pause window
    bool postsVictory = true;                          // Event_BalanceOver_Win follows `back`
};

class FightRoad {
public:
    explicit FightRoad(FightRoadSpec);
};
const FightRoadSpec& fightRoad(int combatType);  // of a mode without one: leads nowhere

// Roads lead on only through the windows that the player has been in. These go by their name: "wndForce".
bool wasOpened(std::string_view wnd);
void hideWnd(std::string_view wnd);

}  // namespace kx
