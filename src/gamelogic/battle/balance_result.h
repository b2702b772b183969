#pragma once
#include "gamelogic/battle/fight_road.h"
#include "gamelogic/battle/fight_stats.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/wnd_scene.h"

namespace kx {

// What both ends of a fight share: it is over when they close, and their parts appear one after the other.
class kxBalanceResultWnd : public kxBaseWnd {
protected:
    explicit kxBalanceResultWnd(bool won);
    void begin(const FightStats&);            // for the fight that has just ended
    void appear(std::vector<Node*> parts);
    void onShow() override;
    void onHide() override;
    const FightRoadSpec& road() const { return *m_road; }

private:
    const bool m_won;
    const FightRoadSpec* m_road = nullptr;
    FightStats m_stats;
};

class kxBalanceWinWnd : public kxBalanceResultWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/balance_win", .fullScreen = true, .name = "wndBalanceWin"};
    kxBalanceWinWnd();
    void refresh();
    void onFrameUpdate(double) override;

private:
    void onNext();
    void showPlayer(std::int64_t expGained);
    void showHeroes(const SideStats&);

    bool m_hasNext = false, m_checkedLevelUp = false;
};

class kxBalanceLoseWnd : public kxBalanceResultWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/balance_lose", .fullScreen = true, .name = "wndBalanceLose"};
    kxBalanceLoseWnd();
    void refresh();
};

}  // namespace kx
