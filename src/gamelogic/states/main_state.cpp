#include "gamecore/game_part.h"
#include "platform/stage.h"

namespace kx {
namespace {

// The game proper: the player model, the city, battles and the tutorial are parts that register themselves.
class kxMainState : public kxGameState {
public:
    void onEnter() override {
        startParts(GameState_Main);
        resetState();
    }
    void onExit() override { endParts(GameState_Main); }

    // After a return to the foreground everything waits for a second, until the device is itself again.
    void onUpdate(double frameTime) override {
        if (!bEnterForeFround) return updateParts(GameState_Main, frameTime);
        double now = stage().now();
        if (lastTime < 0) lastTime = now;
        if (now - lastTime > 1 - 1e-6) resetState();
    }
    void onEnterBackground() override { resetState(); }
    void onEnterForeground() override { bEnterForeFround = true; }

private:
    void resetState() {
        lastTime = -1;
        bEnterForeFround = false;
    }
    bool bEnterForeFround = false;
    double lastTime = -1;  // of the first frame that waited
};

const bool kMainRegistered = (g_GameStateMachine.RegisterState(GameState_Main, std::make_unique<kxMainState>()), true);

}  // namespace
}  // namespace kx
