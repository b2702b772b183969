/*
 * Holds the battle while its small window is open. refresh() pauses the battle and draws the
 * settings and the time left; the resume button and closing both go through onResume(), which lets
 * the battle run on, while leaving ends it. The settings live in one table, from which the
 * constructor wires the buttons and refreshSwitch() draws them, so a further setting needs a row
 * there and its nodes in the layout.
 */
#include "gamecore/audio.h"
#include "gamecore/combat/combat_system.h"
#include "gamecore/game_state.h"
#include "gamelogic/battle/combat_wnd.h"
#include "gamelogic/battle/fight_routing.h"
#include "gamelogic/battle/hud/round_plate.h"
#include "gamelogic/battle/openers.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

// An on/off setting with its button and label.
struct Switch {
    const char *button, *label, *name;
    bool (*isOn)();
    void (*set)(bool on);
};
// The audio settings are mute flags, so their functions negate the value; the camera shake already
// speaks of on and off and needs no wrapper.
constexpr Switch kSwitches[] = {
    {"btnMusic", "lbMusicTip", "音乐", [] { return !g_Audio.isMusicMute(); },
     [](bool on) { g_Audio.setMusicMute(!on); }},
    {"btnSound", "lbSoundTip", "音效", [] { return !g_Audio.isSoundMute(); },
     [](bool on) { g_Audio.setSoundMute(!on); }},
    {"btnShake", "lbShakeTip", "抖动", kxCameraShake::isEnable, kxCameraShake::setEnable},
};

// Pauses the battle and offers the music, sound and shake switches, and a way to leave.
class kxCombatPauseWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/battle/combat_pause",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .onNewData = OnNewData::Keep,
                                  .name = "wndCombatPause"};
    kxCombatPauseWnd() {
        // The handlers may keep a reference to `one` after the constructor, because it names an
        // element of the static table.
        for (const Switch& one : kSwitches)
            get<Button>(one.button).onTap([this, &one] {
                one.set(!one.isOn());
                refreshSwitch(one);
            });
        get<Button>("btnResume").onTap([this] { onResume(); });
        get<Button>("btnExit").onTap([this] { onExit(); });
    }

    void refresh() {
        for (const Switch& one : kSwitches) refreshSwitch(one);
        g_CombatSystem->pause();
        refreshLeftTime();
    }

    void onFrameUpdate(double) override {
        // The label is rewritten once a second, not on each frame.
        if (g_GameStateMachine.isOneSecondPassed()) refreshLeftTime();
    }
    void onClose() override { onResume(); }

private:
    void refreshSwitch(const Switch& one) {
        get<Button>(one.button).setSelected(one.isOn());
        // Music that is on reads "音乐:开".
        get<Label>(one.label).setText(str(one.name, one.isOn() ? ":开" : ":关"));
    }

    void refreshLeftTime() {
        const Battle* battle = g_CombatSystem->battle();
        // Without a battle the label keeps its last text.
        if (battle) get<Label>("lbLeftTime").setText("战斗倒计时：" + timeLeft(*battle));
    }

    void onResume() {
        g_CombatSystem->resume();
        hide();
    }

    void onExit() {
        hide();
        leaveBattle();
        // The combat type is read after leaveBattle(), so leaving must not reset it, or the wrong
        // routing would be told to quit.
        fightRouting(g_CombatSystem->combatType).quit();
    }
};

}  // namespace

void showCombatPause() { open<kxCombatPauseWnd>(); }

}  // namespace kx
