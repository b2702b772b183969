#pragma once
#include <functional>
#include <string>

namespace kx {

// Callbacks through which the network layer reaches the windows in the layer above. The windows set them at start-up.
struct NetworkWindows {
    // Signing in
    std::function<void(bool fastLogin)> showAccount = [](bool) {};
    // The spinner that renews a stored login after two seconds; false without a login window.
    std::function<bool(const std::string& token, const std::string& userId)> renewLogin = [](auto&&...) {
        return false;
    };
    std::function<void()> showServerNotice = [] {};

    // In the game
    std::function<void()> onRoleReady = [] {};  // The player's snapshot has arrived.
    std::function<void()> showReconnect = [] {};
    std::function<void()> sayKicked = [] {};                       // in that window: the account is in use elsewhere
    std::function<bool()> isLoading = [] { return false; };        // Nothing is sent meanwhile.
    std::function<bool()> isInLessonFight = [] { return false; };  // No heartbeats are sent meanwhile.
};
inline NetworkWindows g_NetworkWindows;

}  // namespace kx
