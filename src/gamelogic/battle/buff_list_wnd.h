#pragma once
#include "gamelogic/shared/tabs.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

// Lists a team's attribute bonuses and buffs by source: the player's alone, or beside the enemy's.
class kxBuffListWnd : public kxTabWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/battle/bufflist",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndBuffList"};
    kxBuffListWnd();
    void refresh(bool isVs);

private:
    bool m_isVs = false;
};

}  // namespace kx
