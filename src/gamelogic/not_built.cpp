#include "gamelogic/not_built.h"

#include "gamecore/bubble.h"

namespace kx {

static void notBuilt() { g_Bubble.bubbleInfo("尚未开放，敬请期待"); }

bool canChanllenge() {
    notBuilt();
    return false;
}
void saveShielding(const RoleBaseInfo&) { notBuilt(); }
void showChatPrivate(const RoleBaseInfo&) { notBuilt(); }
void showComposeWnd(int, int) { notBuilt(); }
void showForceEliteDetailWnd(const ForceEliteLevel&) { notBuilt(); }
void showForceLevelWnd(int, bool) { notBuilt(); }
void showHeroEquipDetailWnd(const HeldHero&) { notBuilt(); }

}  // namespace kx
