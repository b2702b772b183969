#include "gamebase/text_util.h"
#include "gamecore/audio.h"
#include "gamecore/combat/combat_system.h"
#include "gamelogic/battle/combat_wnd.h"
#include "gamelogic/battle/openers.h"
#include "platform/ui/button.h"

#include <cmath>

namespace kx {
namespace {

kxCameraShake& shake() { return found<kxCombatWnd>()->battleStage().scene().cameraShake(); }

struct Switch {
    const char* name;
    bool (*on)();
    void (*set)(bool);
};
constexpr Switch kSwitches[] = {
    {"btnMusic", [] { return !g_Audio.isMusicMute(); }, [](bool on) { g_Audio.setMusicMute(!on); }},
    {"btnSound", [] { return !g_Audio.isSoundMute(); }, [](bool on) { g_Audio.setSoundMute(!on); }},
    {"btnShake", [] { return shake().isEnable(); }, [](bool on) { shake().setEnable(on); }},
};

// The battle waits while the player looks at its switches, or leaves it.
class kxCombatPauseWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/combat_pause", .kind = EWinType::Pop_OnlyDark, .entrance = Entrance::PopIn};
    kxCombatPauseWnd() {
        for (const Switch& one : kSwitches)
            get<Button>(one.name).onTap([this, &one] {
                one.set(!one.on());
                refresh();
            });
        get<Button>("btnResume").onTap([this] { onClose(); });
        get<Button>("btnExit").onTap([this] {
            hide();
            leaveBattle();
        });
    }
    void refresh() {
        g_CombatSystem->pause();
        for (const Switch& one : kSwitches) get<Button>(one.name).setSelected(one.on());
        if (const Battle* battle = g_CombatSystem->battle())
            get<Label>("lbLeftTime").setText("战斗倒计时：" + kxUtil::SprintfMMSS(std::max(std::ceil(battle->round.countDown), 0.0)));
    }

private:
    void onHide() override { g_CombatSystem->resume(); }
};

}  // namespace

void showCombatPause() { open<kxCombatPauseWnd>(); }

void leaveBattle() {
    g_CombatSystem->resume();
    g_CombatSystem->finish();
    hide<kxCombatWnd>();
}

}  // namespace kx
