#pragma once
#include "gamelogic/battle/hud/controls.h"
#include "gamelogic/battle/hud/formation_god.h"
#include "gamelogic/battle/hud/hero_cards.h"
#include "gamelogic/battle/stage/battle_stage.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

// The screen of every battle: the field and the HUD around it. A battle advances only while this window is shown.
class kxCombatWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/battle/combat",
                                  .fullScreen = true,
                                  .tall = true,
                                  .onNewData = OnNewData::Keep,
                                  .name = "wndCombat"};
    kxCombatWnd();
    void refresh();  // for the battle that g_CombatSystem has started
    void onFrameUpdate(double) override;

    void showUI();  // slides the HUD in
    void hideUI();  // for talks, and under the windows that follow a battle
    BattleStage& battleStage() { return m_stage; }

    // The HUD parts that the tutorial operates for the player.
    BattleControls controls{*this};
    FormationGod god{*this};
    HeroCards cards{*this};

private:
    void onShow() override;
    void onHide() override;
    void onMoment(Moment, const kxHero*);
    void popupUI();
    void endLongPause(double frameTime);

    BattleStage m_stage{make<kxCombatScene>()};
    Node& m_hud = get("layerHud");
    std::vector<std::unique_ptr<HudPart>> m_own;
    std::vector<HudPart*> m_parts{&controls, &god, &cards};  // also those of m_own
    std::vector<Weak<kxBaseWnd>> m_covered;                  // windows made invisible during the battle
    double m_pausedFor = 0;
};

}  // namespace kx
