#pragma once
#include "gamecore/enums.h"

#include <functional>
#include <string_view>

// Openers of the city's windows and of the player's profile.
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
void showLockTipWnd(EFuncType);              // explains a function's unlock condition
void showNewFuncWnd(const FunctionUnlock*);  // previews the next function and its award

// ---- Celebrations ----
void showHeroStarUpWnd(std::string_view kind, int heroId);  // of EChenggongType: StarUp, Phase, Awake
void ShowNewTechWnd(int formationId);
bool checkShowNewFuncWnd(const FunctionUnlock&);  // false if the function is never announced
void showNewForceChapterWnd(int chapter, std::function<void()> done);
void showNewBossWnd(int heroId, std::function<void()> done);

}  // namespace kx
