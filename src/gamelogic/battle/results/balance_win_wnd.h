/*
 * Declares the victory window, which is opened first and then filled by refreshResultData. That
 * call also sets the state that the button and frame handlers read later.
 */
#pragma once
#include "gamecore/award.h"
#include "gamelogic/battle/results/result_wnd.h"

namespace kx {

// A declaration is enough, as the statistics are only passed by reference here.
struct FightStats;

// The victory window: the heroes, the awards, and buttons to the next fight or back.
class kxBalanceWinWnd : public kxBalanceResultWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/battle/balance_win",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .fullScreen = true,
                                  .onNewData = OnNewData::Keep,
                                  .name = "wndBalanceWin"};
    kxBalanceWinWnd();
    void refreshResultData();
    void onFrameUpdate(double) override;
    void onNext();
    void onReturn();

private:
    void onDamageStat();
    void refreshStars();
    void refreshHead(std::int64_t expGained);
    void refreshSummary(const FightStats&);
    void refreshAwards(std::vector<Award>);
    void animEffect();

    // Whether "btnNext" leads to another fight, and whether this showing has already checked for a
    // level-up.
    bool m_isNextFlag = false, m_checkedLevelUp = false;
};

}  // namespace kx
