/*
 * Supplies the gallery with the task window in its various tabs. Each exhibit first builds a
 * record from the task tables and then opens the tab, so the rows follow the tables while their
 * states are made up.
 */
#include "../gallery.h"
#include "../story/story_state.h"
#include "gamecore/player/task.h"
#include "gamecore/review_flags.h"
#include "gamecore/tables/task.h"
#include "gamelogic/task/openers.h"

namespace kx {
namespace {

// One is claimable, two are running and the others claimed.
template<class Info> void setPeriodTasks(const auto& table, TaskTargetInfo points) {
    Info info;
    for (const auto& row : table) {
        std::size_t i = info.TaskList.size();
        ECommonState state = i == 0 ? ECommonState::YES : i == 6 || i == 9 ? ECommonState::NO : ECommonState::END;
        // Integer division keeps a running task short of its target: 5 gives 3, and 1 gives 0.
        int reach = state == ECommonState::NO ? row.targetN * 2 / 3 : row.targetN;
        info.TaskList.push_back({row.type, 0, state, reach, row.targetN});
    }
    info.TaskTarget = std::move(points);
    story::have(info);
}

// Takes step 4 of each series. The second one found is complete and the others are halfway, so a
// target of 10 shows 5.
template<class List> void setStepTasks(const Table<StepTask>& table) {
    List list;
    for (const StepTask& step : table) {
        if (step.id != 4) continue;
        bool done = list.size() == 1;
        list.push_back({step.type, step.id, ECommonState{done}, step.targetN / (done ? 1 : 2), step.targetN});
    }
    story::have(list);
}

void show(ETaskTab tab) {
    showTaskWnd(tab);
    g_WsMsgHandler.start();  // waits for no answer
    sendEvent(Event_TaskAck);
}

const Exhibit kExhibits[] = {
    {"task_daily",
     [] {
         story::setState(8007);
         setPeriodTasks<DailyTaskInfo>(kxDailyTaskTable, {80, {20, 40, 60}});
         show(ETaskTab::Daily);
     }},
    {"task_week",
     [] {
         setPeriodTasks<WeekTaskInfo>(kxWeekTaskTable, {35, {}});
         show(ETaskTab::Week);
     }},
    {"task_main",
     [] {
         setStepTasks<MainTaskList>(kxMainTaskTable);
         show(ETaskTab::Main);
     }},
    {"task_achievements",
     [] {
         setStepTasks<AchieveTaskList>(kxAchieveTaskTable);
         // The flag is lowered only while this window is shown and then restored, so that other
         // exhibits find it as it was.
         bool review = std::exchange(g_TESTCheck, false);
         show(ETaskTab::Achieve);
         g_TESTCheck = review;
     }},
    {"task_main_done",
     [] {
         story::have(MainTaskList{});
         show(ETaskTab::Main);
     }},
};

}  // namespace
}  // namespace kx
