#pragma once
#include "gamelogic/battle/results/result_wnd.h"

namespace kx {

// The defeat window: four links to ways of growing stronger and, in some modes, a retry.
class kxBalanceLoseWnd : public kxBalanceResultWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/battle/balance_lose",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .fullScreen = true,
                                  .onNewData = OnNewData::Keep,
                                  .name = "wndBalanceLose"};
    kxBalanceLoseWnd();
    void refreshResultData();
    void onRetry();
    void onReturn();

private:
    Node& m_links = get("links");
    const Point m_linksPlace = m_links.position();
};

}  // namespace kx
