// Opens the window that follows a fight, once the server has taken its result.
#include "gamelogic/battle/results/show_balance.h"

#include "gamecore/combat/combat_system.h"
#include "gamecore/game_part.h"
#include "gamecore/player/player_windows.h"
#include "gamelogic/battle/results/balance_lose_wnd.h"
#include "gamelogic/battle/results/balance_win_wnd.h"
#include "platform/unique.h"

#include <map>

namespace kx {

static auto& windows() {  // a function, so that it exists before other files register
    static std::map<Balance, std::function<void()>> all;
    return all;
}

// The kind is claimed together with the place of the declaration, before its entry is written,
// since a plain assignment would silently replace an earlier window.
BalanceWindow::BalanceWindow(Balance kind, std::function<void()> show, std::source_location place) {
    claimName("result window", str(static_cast<int>(kind)), place);
    windows()[kind] = std::move(show);
}

static void showWinOrLose() {
    // Relies on the order of the results: Win1 and the values above it are victories.
    if (g_CombatSystem->combatData.result >= EBattleResult::Win1) open<kxBalanceWinWnd>().refreshResultData();
    else open<kxBalanceLoseWnd>().refreshResultData();
}

// The chat and the speed are handled before the choice, so registered windows and the two standard
// ones start from the same state. A kind without a registered window gets the victory or defeat
// window.
static void showBalance(Balance kind) {
    hideWnd("wndChat");
    g_CombatSystem->setNormalSpeed();
    if (auto own = windows().find(kind); own != windows().end()) own->second();
    else showWinOrLose();
}

// Connects the combat code and the player windows to this file through function hooks.
static const GamePart kResults({.name = "battle results", .during = GameState_Main, .start = [] {
                                    g_CombatLinks.showBalance = showBalance;
                                    g_PlayerWindows.isVictoryShown = [] { return shown<kxBalanceWinWnd>() != nullptr; };
                                }});

}  // namespace kx
