#include "gamelogic/city/main_scene.h"

#include "gamecore/game_part.h"
#include "platform/stage.h"

namespace kx {

kxMainScene::kxMainScene() {
    addUpDownBorder();
    addTouchEffect();
}

static const GamePart kMainScene({.name = "g_MainScene",
                                  .during = GameState_Main,
                                  .start = [] {
                                      g_MainScene = make<kxMainScene>();
                                      stage().replaceScene(g_MainScene);
                                  },
                                  .end = [] { g_MainScene = nullptr; }});

}  // namespace kx
