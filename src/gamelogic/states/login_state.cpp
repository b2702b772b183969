#include "gamelogic/states/login_state.h"

#include "gamebase/layout.h"
#include "gamecore/game_part.h"
#include "platform/stage.h"

namespace kx {

kxLoginScene::kxLoginScene() {
    if (Ref<Node> backdrop = loadLayoutFile("layout/login/login_scene")) add(backdrop);
    addUpDownBorder();
    addTouchEffect();
}

namespace {

// The state for signing in and choosing a server. Its windows are game parts that register themselves.
struct kxLoginState : kxGameState {
    void onEnter() override {
        g_LoginScene = make<kxLoginScene>();
        startParts(GameState_Login);
        stage().replaceScene(g_LoginScene, 0.6);
    }
    void onUpdate(double frameTime) override { updateParts(GameState_Login, frameTime); }
    void onExit() override {
        endParts(GameState_Login);
        g_LoginScene = nullptr;
    }
};

const bool kLoginRegistered =
    (g_GameStateMachine.RegisterState(GameState_Login, std::make_unique<kxLoginState>()), true);

}  // namespace
}  // namespace kx
