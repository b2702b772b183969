#include "gamelogic/not_built.h"

#include "gamecore/bubble.h"
#include "gamecore/player/player_windows.h"

namespace kx {

static void notBuilt() { g_Bubble.bubbleInfo("尚未开放，敬请期待"); }

bool showFormationWnd(bool) {
    notBuilt();
    return false;
}

void showCampaignMapWnd(int, bool) { notBuilt(); }

void showLoginAwardTab() { notBuilt(); }

void showLegionBossBuff() { notBuilt(); }

void saveShielding(const RoleBaseInfo&) { notBuilt(); }

void showChatPrivate(const RoleBaseInfo&) { notBuilt(); }

}  // namespace kx
