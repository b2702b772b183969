// Opens the window that follows a fight, once the server has taken its result.
#include "gamecore/combat/combat_system.h"
#include "gamecore/game_part.h"
#include "gamecore/player/player_windows.h"
#include "gamelogic/battle/results/balance_lose_wnd.h"
#include "gamelogic/battle/results/balance_win_wnd.h"

namespace kx {

static void showBalance(Balance) {
    hideWnd("wndChat");
    g_CombatSystem->setNormalSpeed();
    if (g_CombatSystem->combatData.result >= EBattleResult::Win1) open<kxBalanceWinWnd>().refreshResultData();
    else open<kxBalanceLoseWnd>().refreshResultData();
}

static bool isVictoryShown() {
    auto* wnd = found<kxBalanceWinWnd>();
    return wnd && wnd->isShow();
}

static const GamePart kResults({.name = "battle results", .during = GameState_Main, .start = [] {
                                    g_CombatLinks.showBalance = showBalance;
                                    g_PlayerWindows.isVictoryShown = isVictoryShown;
                                }});

}  // namespace kx
