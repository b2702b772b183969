#pragma once
#include "gamelogic/battle/fight_modes.h"
#include "gamelogic/battle/line_up/action_order.h"
#include "gamelogic/battle/line_up/hero_drag.h"
#include "gamelogic/formation/zhanwei_list_panel.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

// The line-up before a fight: the player arranges the heroes, sees the enemies and the action order, and starts the
// fight. The window also chooses the fight's scene and talks.
class kxEmbattleWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/battle/embattle", .fullScreen = true, .name = "wndEmbattle"};
    kxEmbattleWnd();
    void refreshNormal(const FightSetup&);
    void refreshRight();
    void refreshLeft();
    void onFight();
    void onClose() override;
    const FightSetup& setup() const { return m_setup; }

    kxZhanweiListPanel panelFormationListTip{get("panelFormationListTip")};

private:
    static constexpr double kOrderCard = 66;

    void onHide() override;
    void fetch() override;
    void onFormation();
    void refreshPower();
    void refreshSpeed();
    void refreshScene();

    FightSetup m_setup;
    double m_lastFightClickTime = -100;
    std::vector<kxEmbattleLeftItem*> m_leftItems;  // by cell
    std::vector<kxEmbattleRightItem*> m_rightItems;
    HeroDrag m_drag;
    Grid<kxEmbattleItem> m_items{get("order"), {.step = {kOrderCard, kOrderCard}, .scale = 1.1}};
    kxUIAnimation& m_effectFanPai = get<kxUIAnimation>("effectFanPai");
};

}  // namespace kx
