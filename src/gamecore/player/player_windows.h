#pragma once
#include "gamecore/award.h"

#include <array>
#include <functional>

namespace kx {

// What the player's model asks of the windows and of the connection, which are built above it. Each puts itself in;
// until then nothing shows.
struct PlayerWindows {
    std::function<bool()> isFighting = [] { return false; };      // a battle is on the screen
    std::function<bool()> isVictoryShown = [] { return false; };  // or the window that follows a victory

    // Awards: up to five as a toast, more as a list.
    std::function<void(const std::vector<Award>&)> showAwardWnd = [](auto&) {}, showAwardMuchWnd = [](auto&) {};
    // Heroes, one after the other: cards for new ones, fragments for those held before. `next` follows the last one.
    using Heroes = std::function<void(const std::vector<Award>&, std::function<void()> next)>;
    Heroes showBarGetHeroCardWnd = [](auto&, auto next) { next(); },
           showBarGetNewHeroWnd = [](auto&, auto next) { next(); };

    std::function<void()> showFightPowerUpWnd = [] {};
    std::function<void()> checkShowLevelUpWnd = [] {};  // opens unless the tutorial runs; then takes back the wish
    std::function<void(EFuncType)> showLockTipWnd = [](auto) {};  // what opens a function that is still locked

    std::function<void(int zhanweiId, const std::array<int, 12>& slots)> sendLayout = [](auto&&...) {};
};
inline PlayerWindows g_PlayerWindows;

}  // namespace kx
