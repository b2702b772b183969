// Connects the login windows to the network layer and the game states.
#include "gamecore/game_part.h"
#include "gamecore/player/player_windows.h"
#include "gamelogic/login/account_wnd.h"
#include "gamelogic/login/loading_wnd.h"
#include "gamelogic/login/login_wnd.h"
#include "gamelogic/login/openers.h"
#include "gamelogic/login/role_create_wnd.h"
#include "network/network_windows.h"

namespace kx {
namespace {

// The result tells whether a login window was there to take the renewal. It says nothing about
// success, as the request is posted only after a pause.
bool renewLogin(const std::string& token, const std::string& userId) {
    auto* login = found<kxLoginWnd>();
    if (login) login->renewLogin(token, userId);
    return login;
}

void onRoleReady() {
    // Role creation is checked first. For a returning player the loading window is still shown
    // when the answer comes, and enterCity() hides it, so a second answer finds neither window.
    if (auto* creation = shown<kxRoleCreateWnd>()) creation->onRoleReadyAck();
    else if (shown<kxLoadingWnd>()) enterCity();  // Otherwise the answer is a duplicate.
}

// Fills in the callbacks through which the network layer reaches these windows.
const GamePart kHooks({.name = "login windows", .start = [] {
                           g_NetworkWindows.showAccount = [](bool fastLogin) { open<kxAccountWnd>(fastLogin); };
                           g_NetworkWindows.renewLogin = renewLogin;
                           g_NetworkWindows.showServerNotice = kx::showServerNotice;
                           g_NetworkWindows.onRoleReady = onRoleReady;
                           // Turns false as soon as the last piece is held, even though the window
                           // may still be covering the scene while it waits for the snapshot.
                           g_NetworkWindows.isLoading = [] {
                               auto* loading = shown<kxLoadingWnd>();
                               return loading && loading->isLoading();
                           };
                           g_NetworkWindows.isInLessonFight = [] {
                               return g_GuideWatch.isGuiding() && g_PlayerWindows.isFighting();
                           };
                       }});
const GamePart kLoginWindow({.name = "kxLoginWnd", .during = GameState_Login, .start = [] { open<kxLoginWnd>(); }});
const GamePart kLoading({.name = "kxLoadingWnd", .during = GameState_Main, .start = [] { open<kxLoadingWnd>(); }});

}  // namespace
}  // namespace kx
