/*
 * Shows one shared toast for features that cannot be opened yet.
 */
#include "gamelogic/not_built.h"

#include "gamecore/bubble.h"

namespace kx {

static void notBuilt() { g_Bubble.bubbleInfo("尚未开放，敬请期待"); }

void showLegionBossBuff() { notBuilt(); }

}  // namespace kx
