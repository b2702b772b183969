#pragma once
#include <functional>
#include <source_location>
#include <string_view>

namespace kx {

// What the buttons of the victory, defeat and pause windows do in one mode.
struct FightRoutingSpec {
    int combatType;
    std::function<bool()> hasNext = [] { return false; };  // whether the victory has opened another fight
    // Goes to that fight. Returns false if something else must come first, such as buying stamina.
    std::function<bool()> next = [] { return true; };
    std::function<void(bool won)> back = [](bool) {};  // returns to where the fight was started
    std::function<void()> again = {};                  // retries a lost fight; unset: there is no retry button
    std::function<void()> quit = [] {};                // runs after the player has left through the pause window
    bool postsVictory = true;                          // whether Event_BalanceOver_Win follows `back`
};

// Registers a mode's routing. Each mode declares one beside its windows:
//
//     const FightRouting kStory({.combatType = COMBAT_TYPE_FORCE, .hasNext = ..., .next = ..., .again = ...});
class FightRouting {
public:
    explicit FightRouting(FightRoutingSpec, std::source_location = std::source_location::current());
};
const FightRoutingSpec& fightRouting(int combatType);  // the defaults for a mode that has registered none

// Windows by their name, such as "wndForce". A routing only leads through windows that the player has opened.
bool wasOpened(std::string_view wnd);
void hideWnd(std::string_view wnd);

}  // namespace kx
