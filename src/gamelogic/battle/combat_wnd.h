#pragma once
#include "gamelogic/battle/hud.h"
#include "gamelogic/battle/stage/battle_stage.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

// The screen of every battle: the field and the controls around it. A battle goes on only while it is shown.
class kxCombatWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/combat", .fullScreen = true, .name = "wndCombat"};
    kxCombatWnd();
    void refresh();                       // for the battle that g_CombatSystem has started
    void onFrameUpdate(double) override;

    void showUI();                        // the controls come in
    void hideUI();                        // for talks, and under the windows that follow a battle
    void finishTalk();                    // the one after a victory
    BattleStage& battleStage() { return m_stage; }

private:
    void onHide() override;
    void onMoment(Moment, const kxHero*);
    void showOnce(std::string_view effect, double actionTime);
    void updateWarning(const Battle&);
    void wakeNewcomer(double frameTime);

    BattleStage m_stage{make<kxCombatScene>()};
    Node &m_top = get("layerTop"), &m_down = get("layerDown"), &m_warning = get("layerWarning");
    std::vector<std::unique_ptr<HudPart>> m_parts;
    bool m_warned = false;
    double m_pausedFor = 0;
};

}  // namespace kx
