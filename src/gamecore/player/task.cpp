/*
 * Works out where in the task lists something waits to be claimed, and feeds the answer to the red
 * point. The daily and weekly checks share one template that looks at the tasks and then at the
 * activity chests, while main tasks and achievements share a simpler one without chests.
 * Everything is computed from the current game data on each call, so no state is kept here.
 */
#include "gamecore/player/task.h"

#include "gamecore/player/fun_helper.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/red_points.h"
#include "gamecore/review_flags.h"
#include "gamecore/tables/task.h"

namespace kx {
namespace {

const RedPoint kTasks(ERedPointType::Task, [] { return kTaskHandler.hasRedPoint(); });

bool anyClaimable(const std::vector<TaskEntry>& tasks) {
    return std::ranges::count(tasks, ECommonState::YES, &TaskEntry::State) > 0;
}

template<class List> bool hasClaimableStep(EFuncType function) {
    auto list = gameData<List>();
    return list && !kxFunHelper::isLockNoTip(function) && anyClaimable(*list);
}

// Info must hold a TaskList and a TaskTarget; chests is the table whose active column gives the
// thresholds.
template<class Info> bool hasClaimableTaskOrChest(EFuncType function, const Table<TaskTarget>& chests) {
    auto info = gameData<Info>();
    if (!info || kxFunHelper::isLockNoTip(function)) return false;
    return anyClaimable(info->TaskList) || std::ranges::any_of(chests, [&](const TaskTarget& chest) {
               return taskChestState(info->TaskTarget, chest.active) == ECommonState::YES;
           });
}

}  // namespace

ECommonState taskChestState(const TaskTargetInfo& points, int threshold) {
    // The claimed record is consulted first, because the points stay above a threshold after its
    // chest is claimed. With 60 points and a record of {20}, threshold 20 gives END, 50 gives YES
    // and 100 gives NO.
    if (std::ranges::count(points.AwardRecord, threshold)) return ECommonState::END;
    return points.Active >= threshold ? ECommonState::YES : ECommonState::NO;
}

bool kxTaskHandler::hasDailyTaskNotify() const {
    return hasClaimableTaskOrChest<DailyTaskInfo>(EFuncType::DailyTask, kxDailyTaskTargetTable);
}

bool kxTaskHandler::hasWeekTaskNotify() const {
    return hasClaimableTaskOrChest<WeekTaskInfo>(EFuncType::WeekTask, kxWeekTaskTargetTable);
}

bool kxTaskHandler::hasMainTaskNotify() const { return hasClaimableStep<MainTaskList>(EFuncType::MainTask); }

bool kxTaskHandler::hasAchieveTaskNotify() const {
    return !g_TESTCheck && hasClaimableStep<AchieveTaskList>(EFuncType::AchieveTask);
}

bool kxTaskHandler::hasRedPoint() const {
    // The lock of the daily tasks silences the other three lists too, whatever their own locks
    // say.
    return !kxFunHelper::isLockNoTip(EFuncType::DailyTask) &&
           (hasDailyTaskNotify() || hasWeekTaskNotify() || hasMainTaskNotify() || hasAchieveTaskNotify());
}

}  // namespace kx
