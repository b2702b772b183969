#pragma once
#include "gamecore/enums.h"

#include <cstdint>
#include <functional>

namespace kx {

// What lookups in the tables ask about the player. The player model puts its answers here when a role enters
// the game; until then they are those of somebody who has nothing.
struct AskPlayer {
    std::function<int()> level = [] { return 0; };
    std::function<std::int64_t(EResourceType, int id)> held = [](auto, auto) { return 0; };
    std::function<int(EMoneyType)> exchangesToday = [](auto) { return 0; };
    std::function<int(int formation)> formationLevel = [](auto) { return 0; };

    std::function<int()> storyLevel = [] { return 0; };      // the one to play next; its chapter is the thousands
    std::function<int()> lastStoryLevel = [] { return 0; };  // the last one passed
    std::function<int()> lastEliteLevel = [] { return 0; };
    std::function<bool(int level)> canSweep = [](auto) { return false; };

    std::function<bool(EFuncType)> unlockAwardTaken = [](auto) { return false; };
    std::function<bool(EFuncType)> unlockAnnounced = [](auto) { return false; };
};
inline AskPlayer askPlayer;

}  // namespace kx
