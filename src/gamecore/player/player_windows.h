#pragma once
#include "gamecore/award.h"

#include <array>
#include <functional>

namespace kx {

// Callbacks from the player model into the windows and the connection, which are higher layers. Each feature sets its
// own at start-up; the defaults show nothing.
struct PlayerWindows {
    std::function<bool()> isFighting = [] { return false; };      // a battle is on the screen
    std::function<bool()> isVictoryShown = [] { return false; };  // the victory window is on the screen

    // Awards: up to five as a toast, after some seconds; more as a list.
    std::function<void(const std::vector<Award>&, double delay)> showAwardWnd = [](auto&&...) {};
    std::function<void(const std::vector<Award>&)> showAwardMuchWnd = [](auto&) {};
    // Heroes, one after the other: cards for new ones, fragments for those held before. `next` follows the last one.
    using Heroes = std::function<void(const std::vector<Award>&, std::function<void()> next)>;
    Heroes showBarGetHeroCardWnd = [](auto&, auto next) { next(); },
           showBarGetNewHeroWnd = [](auto&, auto next) { next(); };

    std::function<void()> showFightPowerUpWnd = [] {};
    std::function<void()> levelReached = [] {};                   // at once, even in a battle
    std::function<void()> checkShowLevelUpWnd = [] {};            // not during the tutorial, or if it would be covered
    std::function<void(EFuncType)> showLockTipWnd = [](auto) {};  // tells how to unlock a function

    std::function<void(int zhanweiId, const std::array<int, 12>& slots)> sendLayout = [](auto&&...) {};
};
inline PlayerWindows g_PlayerWindows;

}  // namespace kx
