// The daily and weekly tasks with their chests, the main tasks and the achievements.
#include "gamecore/tables/task.h"
#include "localserver/game/task/kinds.h"
#include "localserver/game/unclaimed.h"
#include "localserver/game/unlock.h"
#include "network/msg_task.h"

namespace kx {
namespace {

// Progress in a period is today's counts less those held here, which is why renew must write them
// when the period begins and judged passes them on as `since`.
struct TaskPeriods {
    static constexpr bool kServerOnly = true;
    TaskCounts Day, Week;  // the counts when each began
};
RECORD(TaskPeriods, Day, Week)

using Entries = std::vector<TaskEntry>;

constexpr EFuncType kWindow = EFuncType::DailyTask;  // opens all four tabs; their own functions only light red dots

const TaskEntry* entryOf(const Entries& list, int type) {
    auto found = std::ranges::find(list, type, &TaskEntry::TaskType);
    return found == list.end() ? nullptr : &*found;
}

// An entry at END is returned as stored, so a claimed task stays claimed however far the counts
// run on. In other cases the old entry is ignored and the state is worked out anew.
TaskEntry rejudged(const Role& role, const auto& row, const TaskEntry* before, const TaskCounts& since = {}) {
    if (before && before->State == ECommonState::END) return *before;
    return judgeTask(role, {row.type, row.targetN, row.targetM}, since);
}

// END is tested first because it would fail the second check too, and the player would then read
// that the condition is not met instead of that the award was collected.
void requireClaimable(ECommonState state) {
    require(state != ECommonState::END, EErrorCode::CollectAward);
    require(state == ECommonState::YES, EErrorCode::AwardConditionNotMet);
}

TaskEntry& markClaimed(Entries& list, int type) {
    auto entry = std::ranges::find(list, type, &TaskEntry::TaskType);
    require(entry != list.end());
    requireClaimable(std::exchange(entry->State, ECommonState::END));
    return *entry;
}

// The awards are settled before the list is judged again, since an award may change a record that
// some task reads as its state. The reply then shows the tasks as they stand with the awards in
// hand.
Reply replyWithAwards(Role& role, const std::vector<Award>& awards, const auto& list) {
    Holdings holdings(role);
    holdings.give(awards);
    holdings.settle();
    return holdings.addTo(Reply().add(list.update(role)));
}

// The tasks of a day or of a week.
template<class Info, class Row> struct Period {
    EFuncType function;
    MSG_ID dataRequest;
    const Table<Row>& table;
    const Table<TaskTarget>& chests;
    // Picks Day or Week in TaskPeriods, so that one template serves both periods.
    TaskCounts TaskPeriods::* begin;
    std::string name;

    const Entries& stored(const Role& role) const { return role.read<Info>().TaskList; }

    // Follows the table and not the stored list, so a new row appears by itself and a removed one
    // drops out. It writes nothing; update stores the result.
    Entries judged(const Role& role) const {
        Entries all;
        for (const Row& row : table)
            all.push_back(rejudged(role, row, entryOf(stored(role), row.type), role.read<TaskPeriods>().*begin));
        return all;
    }

    Info& update(Role& role) const {
        role.record<Info>().TaskList = judged(role);
        return role.record<Info>();
    }

    // The order matters: takeAll must judge against the old starting counts and the old list, so
    // both are replaced after it. If a count stood at 5 when the day began and is 8 now, the
    // progress is 3; once the start is moved to 8 it is 0. A role whose window is locked gets no
    // mail, but his start is moved as well.
    void renew(Role& role) const {
        if (isUnlocked(role, kWindow)) mailUnclaimed(role, name, takeAll(role));
        role.record<Info>() = {};
        role.record<TaskPeriods>().*begin = countedTasks(role);
    }

    // Needs a list that update has just stored, because the state is read from there. The awards
    // are returned by reference to the table row and not given here, so that claim and takeAll can
    // deliver them differently.
    const std::vector<Award>& take(Role& role, int type) const {
        auto& info = role.record<Info>();
        markClaimed(info.TaskList, type);
        const Row& row = existing(table.getRecord(type));
        int points = activityPoints(row, role.level());
        // Raised before the deed is reported, because the handler of DailyActivity in vip.cpp
        // compares Active with its own threshold.
        info.TaskTarget.Active += points;
        if (function == EFuncType::DailyTask) role.did(Deed::DailyActivity, points);
        return row.awardList;
    }

    // A chest is known by its threshold, which is both its key in the table and its mark in
    // AwardRecord.
    const std::vector<Award>& takeChest(Role& role, int threshold) const {
        const TaskTarget& chest = existing(chests.getRecord(threshold));
        TaskTargetInfo& points = role.record<Info>().TaskTarget;
        requireClaimable(taskChestState(points, threshold));
        points.AwardRecord.push_back(threshold);
        return chest.awardList;
    }

    std::vector<Award> takeAll(Role& role) const {
        std::vector<Award> awards;
        // Tasks go before chests, since their points may fill a chest that is then taken below.
        // The loop walks a copy because take writes to the stored list.
        for (const TaskEntry& task : Entries(update(role).TaskList))
            if (task.State == ECommonState::YES)
                std::ranges::copy(take(role, task.TaskType), std::back_inserter(awards));
        for (const TaskTarget& chest : chests)
            if (taskChestState(role.read<Info>().TaskTarget, chest.active) == ECommonState::YES)
                std::ranges::copy(takeChest(role, chest.active), std::back_inserter(awards));
        return awards;
    }

    Reply claim(Caller& caller, int type) const {
        Role& role = playerOf(caller, kWindow);
        // Judges by the counts of this moment; the stored list may be older than the deed that
        // completed the task.
        update(role);
        return replyWithAwards(role, take(role, type), *this);
    }

    // Needs no update first: points change when a task is claimed, not when it progresses.
    Reply claimChest(Caller& caller, int threshold) const {
        Role& role = playerOf(caller, kWindow);
        return replyWithAwards(role, takeChest(role, threshold), *this);
    }
};

// Chains of steps, of which the list holds the current ones.
template<class List> struct Chains {
    EFuncType function;
    MSG_ID dataRequest;
    const Table<StepTask>& table;

    const Entries& stored(const Role& role) const { return role.read<List>(); }

    Entries judged(const Role& role) const {
        Entries all;
        for (const StepTask& step : table) {
            const TaskEntry* before = entryOf(stored(role), step.type);
            // A type without an entry starts at step 1. With an entry at step 3, the row with id 3
            // passes and the chain's other rows are skipped, so the list has one entry for a type.
            if (step.id != (before ? before->TaskId : 1)) continue;
            all.push_back(rejudged(role, step, before));
            // judgeTask is not told the step, so its id is put in here. Without it the next call
            // could not find the place in the chain.
            all.back().TaskId = step.id;
        }
        return all;
    }

    List& update(Role& role) const { return role.record<List>() = {judged(role)}; }

    Reply claim(Caller& caller, int type) const {
        Role& role = playerOf(caller, kWindow);
        TaskEntry& entry = markClaimed(update(role), type);
        const StepTask& step = existing(table.getRecord(type, entry.TaskId));
        // The fresh entry is judged when replyWithAwards updates the list. Deeds count from the
        // role's first day here, so with goals of 10 and then 20 and a count of 25, the second
        // step can be claimed at once. After the last step the entry stays at END and rejudged
        // keeps it.
        if (table.getRecord(type, step.id + 1)) entry = {.TaskType = type, .TaskId = step.id + 1};
        return replyWithAwards(role, step.awardList, *this);
    }
};

const Period<DailyTaskInfo, DailyTask> kDaily{EFuncType::DailyTask, MSG_ID::GS_DailyTask_Data_Req,
                                              kxDailyTaskTable,     kxDailyTaskTargetTable,
                                              &TaskPeriods::Day,    "日常任务"};
const Period<WeekTaskInfo, WeekTask> kWeekly{EFuncType::WeekTask,   MSG_ID::GS_WeekTask_Data_Req, kxWeekTaskTable,
                                             kxWeekTaskTargetTable, &TaskPeriods::Week,           "周常任务"};
const Chains<MainTaskList> kMain{EFuncType::MainTask, MSG_ID::GS_MainTask_Data_Req, kxMainTaskTable};
const Chains<AchieveTaskList> kAchievements{EFuncType::AchieveTask, MSG_ID::GS_AchieveTask_Data_Req,
                                            kxAchieveTaskTable};

void forEachList(auto act) {
    act(kDaily);
    act(kWeekly);
    act(kMain);
    act(kAchievements);
}

}  // namespace

EACH_DAY(task) { kDaily.renew(role); }
EACH_WEEK(task) { kWeekly.renew(role); }

BEFORE_SNAPSHOT(task) {
    // The stored lists may lag behind, because the check of each second stores a list only when a
    // state in it has changed.
    forEachList([&](const auto& list) { list.update(role); });
}

// Progress reaches the client when its window asks, but a task that can now be claimed at once.
EACH_SECOND(task) {
    if (!isUnlocked(role, kWindow)) return;
    forEachList([&](const auto& list) {
        // Compares states and not progress. Lists of different length also count as different, so
        // a list that was never stored is sent too. The return skips this one list, not the rest.
        if (!isUnlocked(role, list.function) ||
            std::ranges::equal(list.judged(role), list.stored(role), {}, &TaskEntry::State, &TaskEntry::State))
            return;
        // Stored before the client is told, or the same difference would be found and sent again
        // every second.
        list.update(role);
        role.sync(list.dataRequest);
    });
}

SERVE(GS_DailyTask_Data_Req) { return Reply().add(kDaily.update(caller.player())); }
SERVE(GS_DailyTask_Award_Req) { return kDaily.claim(caller, request.TaskType); }
SERVE(GS_DailyTask_TargetAward_Req) { return kDaily.claimChest(caller, request.Active); }

SERVE(GS_WeekTask_Data_Req) { return Reply().add(kWeekly.update(caller.player())); }
SERVE(GS_WeekTask_Award_Req) { return kWeekly.claim(caller, request.TaskType); }
SERVE(GS_WeekTask_TargetAward_Req) { return kWeekly.claimChest(caller, request.Active); }

SERVE(GS_MainTask_Data_Req) { return Reply().add(kMain.update(caller.player())); }
SERVE(GS_MainTask_Award_Req) { return kMain.claim(caller, request.TaskType); }

SERVE(GS_AchieveTask_Data_Req) { return Reply().add(kAchievements.update(caller.player())); }
SERVE(GS_AchieveTask_Award_Req) { return kAchievements.claim(caller, request.TaskType); }

}  // namespace kx
