// Gives the battle system, which is in a lower layer, its access to the windows, the connection and the player's data.
#include "gamecore/game_part.h"
#include "gamecore/player/campaign.h"
#include "gamecore/player/player_windows.h"
#include "gamecore/player/server_time.h"
#include "gamelogic/battle/combat_wnd.h"
#include "gamelogic/battle/fight_modes.h"
#include "gamelogic/battle/talks.h"
#include "gamelogic/shared/message_box.h"
#include "network/login.h"
#include "network/ws_msg_handler.h"

namespace kx {

// The hooks look up windows and data at each call instead of keeping pointers, so they follow a
// change of scene or newly arrived data.
static void link() {
    g_CombatLinks.report = [](int combatType, const FightReport& report) {
        // A report whose combat type belongs to no mode is dropped.
        if (const FightMode* mode = fightMode(&FightMode::combatType, combatType)) mode->report(report);
    };
    g_CombatLinks.isWaiting = [] { return g_WsMsgHandler.isWaiting(); };
    // The server id keeps one account's values on two servers apart: account "abc" on server 7
    // gives "abc_7".
    g_CombatLinks.account = [] { return str(g_Login.session.account, '_', g_Login.session.lastServerId); };
    g_CombatLinks.serverTime = [] { return kTimeHandler.getServerTime(); };
    g_CombatLinks.isGuiding = [] { return g_GuideWatch.isGuiding(); };
    g_CombatLinks.campaign = [] {
        BattleSetup::Campaign wounds;
        // Without HeroState the map stays empty. Otherwise it holds HP and MP by hero id, and the
        // last entry wins if an id is repeated.
        if (auto states = gameData<HeroState>())
            for (const CampaignHeroState& hero : states->HeroList) wounds[hero.HeroId] = {hero.HP, hero.MP};
        return wounds;
    };
    g_CombatLinks.stage = [] {
        return &static_cast<kxCombatWnd&>(kxWndScene::current().wnd(*wndType<kxCombatWnd>)).battleStage();
    };
    g_CombatLinks.showCombat = [] { open<kxCombatWnd>(); };
    g_CombatLinks.hideCombat = hide<kxCombatWnd>;
    g_CombatLinks.isCombatShown = g_PlayerWindows.isFighting = [] { return shown<kxCombatWnd>() != nullptr; };
    g_CombatLinks.finishTalk = finishTalk;
    g_CombatLinks.leadOut = [](const std::string& text) {
        // The battle is left only when the box is hidden, so the text can be read first.
        open<kxMessageBoxWnd>(text).setHideCallback([] { g_CombatSystem->leave(); });
    };
}

// At the end all hooks of g_CombatLinks are emptied, so the battle system can use them only after
// link() has run again.
static const GamePart kLinks({.name = "battle links", .during = GameState_Main, .start = link, .end = [] {
                                  g_CombatLinks = {};
                              }});

}  // namespace kx
