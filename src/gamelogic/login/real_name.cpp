// The notice that the channel may have for the player about his real name.
#include "gamecore/game_part.h"
#include "gamebase/text_util.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/global_util.h"
#include "platform/draw/label.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

class kxAcRealNameWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/login/acrealname"};
    kxAcRealNameWnd() {
        get<Button>("confirm").onTap([this] {
            hide();
            if (m_then == "logintime0") g_GlobalUtil.setLoginState(false);  // he may not play now
        });
    }
    void refresh(const std::string& then, const std::string& text) {
        m_then = then;
        get<Label>("text").setText(text);
    }

private:
    std::string m_then;
};

// What comes while no window can show is lost.
void update(double) {
    if (!g_GameStateMachine.isOneSecondPassed() || g_GlobalUtil.realNameInfo.empty()) return;
    auto parts = kxUtil::Split(std::exchange(g_GlobalUtil.realNameInfo, {}), "|");
    parts.resize(2);
    GameState state = g_GameStateMachine.getCurrStateId();
    if (state == GameState_Login || state == GameState_Main) open<kxAcRealNameWnd>(parts[0], parts[1]);
}

const GamePart kRealName({.name = "g_RealNameHelper", .update = update});

}  // namespace
}  // namespace kx
