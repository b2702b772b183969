/*
 * Ties the main window to the Main state: the scene goes on stage when the state starts, is
 * updated while it lasts and is released when it ends. Each update first tells the city window
 * whether it is covered, and only then asks whether the city alone is visible, because setCovered
 * may just have changed that answer.
 */
#include "gamelogic/city/main_scene.h"

#include "gamecore/game_part.h"
#include "gamecore/game_state.h"
#include "gamelogic/city/main_wnd.h"
#include "gamelogic/city/new_functions.h"
#include "gamelogic/gift/openers.h"
#include "platform/stage.h"

namespace kx {

kxMainScene::kxMainScene() {
    addUpDownBorder();
    addTouchEffect();
}

// Returns null while the main window is not found, so callers must check.
kxMainWnd* kxMainScene::mainWnd() const { return static_cast<kxMainWnd*>(found(*wndType<kxMainWnd>)); }

void kxMainScene::update() {
    if (kxMainWnd* city = mainWnd()) city->setCovered(isCovered());
    g_NewFunctions.cityShows(isOnlyMainVisible());
    if (g_GameStateMachine.isOneSecondPassed() && isOnlyMainVisible()) checkGrowthGift();
}

void kxMainScene::onWndsChanged() {
    if (kxMainWnd* city = mainWnd()) city->foldBars(strongestKind());
}

bool kxMainScene::isMainVisible() const {
    kxMainWnd* city = mainWnd();
    return city && city->isShow() && city->visible();
}

bool kxMainScene::isOnlyMainVisible() const { return isMainVisible() && shown().size() == 1; }

// Destroys the windows before the fade to the login, because their data, such as a battle, ends with this state.
static void endMainScene() {
    // Only this scene is replaced by an empty node; another one already on stage is left alone.
    // The comparison needs g_MainScene, so the reference is cleared afterwards.
    if (stage().scene() == g_MainScene.get()) stage().replaceScene(make<Node>());
    g_MainScene = nullptr;
}

static const GamePart kMainScene({.name = "g_MainScene",
                                  .during = GameState_Main,
                                  .start =
                                      [] {
                                          g_MainScene = make<kxMainScene>();
                                          stage().replaceScene(g_MainScene);
                                      },
                                  .end = endMainScene,
                                  .update = [](double) { g_MainScene->update(); }});

}  // namespace kx
