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
        wait(No);
    }
    void onExit() override {
        wait(No);
        endParts(GameState_Main);
    }

    // Everything waits while the player cannot see the game, and for one more second, while the device resumes.
    void onUpdate(double frameTime) override {
        if (m_waits == No) return updateParts(GameState_Main, frameTime);
        if (m_waits == Hidden) return;
        double now = stage().now();
        if (m_returned < 0) m_returned = now;
        if (now - m_returned > 1 - 1e-6) wait(No);
    }
    void onEnterBackground() override { wait(Hidden); }
    void onEnterForeground() override { wait(Resuming); }

private:
    enum Wait { No, Hidden, Resuming };
    void wait(Wait why) {
        m_waits = why;
        m_returned = -1;
        stage().setPaused(why != No);
    }
    Wait m_waits = No;
    double m_returned = -1;  // the time of the first frame after the return
};

const bool kMainRegistered = (g_GameStateMachine.RegisterState(GameState_Main, std::make_unique<kxMainState>()), true);

}  // namespace
}  // namespace kx
