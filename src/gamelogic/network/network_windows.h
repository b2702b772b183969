#pragma once
#include <functional>
#include <string>

namespace kx {

// What the network asks of the windows, which are built above it. Each puts itself in; until then nothing shows.
struct NetworkWindows {
    // Signing in
    std::function<void(bool fastLogin)> showAccount = [](bool) {};
    // The spinner that renews a stored login after two seconds; false without a login window.
    std::function<bool(const std::string& token, const std::string& userId)> renewLogin = [](auto&&...) {
        return false;
    };
    std::function<void()> showServerNotice = [] {};

    // In the game
    std::function<void()> onRoleReady = [] {};  // the snapshot came: the game can open
    std::function<void()> showReconnect = [] {}, hideReconnect = [] {};
    // While pictures load, and in battles that the tutorial leads, the connection is left alone.
    std::function<bool()> leavesConnectionAlone = [] { return false; };
};
inline NetworkWindows g_NetworkWindows;

}  // namespace kx
