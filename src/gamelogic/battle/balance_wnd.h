#pragma once
#include "gamelogic/battle/fight_stats.h"
#include "gamelogic/shared/tabs.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

// The statistics of a fight, a row for each who fought.
class kxBalanceWnd : public kxTabWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/balance_data", .entrance = Entrance::BackEffect, .fullScreen = true, .name = "wndBalance"};
    kxBalanceWnd();
    void refresh(const FightStats&);
    void onFrameUpdate(double) override;

private:
    FightStats m_stats;
    double m_counted = 0;  // seconds that the numbers have been counting up
};

}  // namespace kx
