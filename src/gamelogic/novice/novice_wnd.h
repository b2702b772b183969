#pragma once
#include "gamecore/event.h"
#include "gamecore/player/novice.h"
#include "gamelogic/shared/animated_wnd.h"
#include "gamelogic/shared/claim_row.h"
#include "gamelogic/shared/event_countdown.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/progress.h"

namespace kx {

// The data in which the windows of the two events differ.
struct NoviceWndSpec {
    NoviceEvent& event;
    GameEvent updated;
    std::string_view animation;
    int hero;
    int daysAhead;  // how many days after today can be previewed
    void (*claimTask)(int id);
    void (*claimTarget)(int score);
};

// The window of a novice event: seven days of tasks, the score with its five targets, and the featured hero.
class NoviceWnd : public AnimatedWnd {
protected:
    explicit NoviceWnd(const NoviceWndSpec&);

    void doSelectTab();  // Redraws, or shows a toast if the event has ended.
    virtual void redraw();
    virtual bool lists(const NoviceTask& row) const { return row.day == m_day; }
    virtual std::optional<bool> isCompleteByDay(int day) const = 0;  // empty: the day's tab shows no mark

    NoviceEvent& m_event;
    int m_day = 1;

private:
    struct Row : ClaimRow {
        Row() : ClaimRow("layout/novice/tb_novicetask7") {}
    };

    void onShow() override;
    void startAnew() override { doSelectTab(); }
    bool bopen(int day) const { return day == 1 || day <= m_event.today() + m_spec.daysAhead; }
    void refreshTargets();
    void refreshDays();
    void refreshTasks();
    void refreshRow(Row&, const NoviceTask&);
    void onGoto(int taskType);

    const NoviceWndSpec m_spec;
    const Point m_place = m_layer.position();
    ChestBar m_targets;
    std::vector<Button*> m_dayTabs = getAll<Button>("day");
    Grid<Row> m_tasks{get("list")};
    kxTimeLabel m_leftTime{get<Label>("lbLeftTime"), eventCountdown("活动倒计时：")};
};

}  // namespace kx
