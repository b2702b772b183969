#pragma once
#include "gamelogic/battle/results/result_wnd.h"

namespace kx {

// A defeat: four ways to come back stronger, and in some modes another try.
class kxBalanceLoseWnd : public kxBalanceResultWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/battle/balance_lose",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .fullScreen = true,
                                  .name = "wndBalanceLose"};
    kxBalanceLoseWnd();
    void refreshResultData();
    void onRetry();
    void onReturn();

private:
    void readyGotoLink();

    Node& m_links = get("links");
    const Point m_linksPlace = m_links.position();
};

}  // namespace kx
