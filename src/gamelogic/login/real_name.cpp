#include "gamebase/text_util.h"
#include "gamecore/game_part.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/global_util.h"
#include "platform/draw/label.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

// Shows the channel's notice about the player's real-name status.
class kxAcRealNameWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/login/acrealname", .onNewData = OnNewData::Keep};
    kxAcRealNameWnd() {
        get<Button>("confirm").onTap([this] {
            hide();
            if (m_action == "logintime0") g_GlobalUtil.setLoginState(false);  // The player's time is used up.
        });
    }
    void refresh(const std::string& action, const std::string& text) {
        m_action = action;
        get<Label>("text").setText(text);
    }

private:
    std::string m_action;
};

// A notice that arrives during the logo waits until a scene can show it.
void update(double) {
    if (!g_GameStateMachine.isOneSecondPassed() || g_GlobalUtil.realNameInfo.empty()) return;
    GameState state = g_GameStateMachine.getCurrStateId();
    if (state != GameState_Login && state != GameState_Main) return;
    auto parts = kxUtil::Split(std::exchange(g_GlobalUtil.realNameInfo, {}), "|");
    parts.resize(2);
    open<kxAcRealNameWnd>(parts[0], parts[1]);
}

const GamePart kRealName({.name = "g_RealNameHelper", .update = update});

}  // namespace
}  // namespace kx
