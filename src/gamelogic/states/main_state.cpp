#include "gamecore/game_part.h"
#include "platform/stage.h"

namespace kx {
namespace {

// The state after the login. The player model, the city, battles and the tutorial are game parts that register
// themselves.
class kxMainState : public kxGameState {
public:
    void onEnter() override {
        startParts(GameState_Main);
        resetState();
    }
    void onExit() override { endParts(GameState_Main); }

    // After a return to the foreground all updates pause for one second, while the device resumes.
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
    double lastTime = -1;  // the time of the first paused frame
};

const bool kMainRegistered = (g_GameStateMachine.RegisterState(GameState_Main, std::make_unique<kxMainState>()), true);

}  // namespace
}  // namespace kx
