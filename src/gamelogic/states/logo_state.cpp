#include "gamebase/layout.h"
#include "gamebase/scene.h"
#include "gamecore/game_state.h"
#include "platform/stage.h"
#include "platform/ui/layout.h"

namespace kx {
namespace {

// Plays the opening logo, then switches to the Login state.
class kxLogoScene : public kxScene {
public:
    kxLogoScene() {
        Ref<Node> wnd = loadLayoutFile("layout/login/logo");
        m_logo = wnd ? wnd->find("logo") : nullptr;
        if (wnd) {
            add(wnd);
            playTimeline(*wnd, "Default Timeline");
        }
        addUpDownBorder();
        setTick([this](double) {
            if (!isFadeOver()) return;
            setTick({});
            g_GameStateMachine.setStateImmediate(GameState_Login);
        });
    }

private:
    // The timeline ends by making the logo smaller. Without a logo there is nothing to wait for.
    bool isFadeOver() const { return !m_logo || m_logo->scale().x < 1; }
    Weak<Node> m_logo;
};

struct kxLogoState : kxGameState {
    void onEnter() override { stage().replaceScene(make<kxLogoScene>(), 0.6); }
};

const bool kLogoRegistered = (g_GameStateMachine.RegisterState(GameState_Logo, std::make_unique<kxLogoState>()), true);

}  // namespace
}  // namespace kx
