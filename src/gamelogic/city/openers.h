#pragma once
#include "gamecore/enums.h"

#include <functional>
#include <string_view>

// The windows of the city and of the player's own card, opened by one line.
namespace kx {

class kxBaseWnd;
struct FunctionUnlock;

void showMain();
void showSettingWnd();
kxBaseWnd& showHeadWnd();            // portrait and its frame
void activateHeadFrame(int itemId);  // unlocks the frame, and offers to wear one that is new
void showChangeNameWnd();
void showCodeWnd();  // gift codes
void showMainOnlineGiftWnd();
void showLockTipWnd(EFuncType);              // what opens a function
void showNewFuncWnd(const FunctionUnlock*);  // the next one, and the award for its opening

// ---- Celebrations ----
void showHeroStarUpWnd(std::string_view kind, int heroId);  // of EChenggongType: StarUp, Phase, Awake
void ShowNewTechWnd(int formationId);
bool checkShowNewFuncWnd(const FunctionUnlock&);  // false for what is never announced
void showNewForceChapterWnd(int chapter, std::function<void()> done);
void showNewBossWnd(int heroId, std::function<void()> done);

}  // namespace kx
