#pragma once
#include "gamelogic/battle/line_up/bench.h"
#include "gamelogic/battle/line_up/hero_drag.h"
#include "gamelogic/formation/zhanwei_list_panel.h"
#include "gamelogic/shared/window.h"

namespace kx {

// The editor of the battle layout: nine cells, three places for partners, and all the player's heroes below. It keeps
// no layout of its own, and saves every change at once.
class kxFormationWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/formation/formation", .fullScreen = true, .name = "wndFormation"};
    kxFormationWnd();

    void refresh();
    void onAutoFormation();  // Fills the next battle position with the strongest heroes.

    bool formEmbattleWnd = false;  // the line-up before a fight comes back when this window closes
    Bench panelHeroList{*this, [this] { refresh(); }};
    kxZhanweiListPanel panelFormationListTip{get("panelFormationListTip")};

private:
    void onShow() override;
    void onHide() override;
    void fetch() override;
    void refreshSlots(bool staggered);
    void refreshPartner(int partner);

    std::vector<kxEmbattleLeftItem*> m_slots;  // by place
    HeroDrag m_drag;
    int btnCount = 0;            // the automatic layout takes the battle position after this one
    bool autoFormation = false;  // the heroes of the next redraw appear one after the other
};

}  // namespace kx
