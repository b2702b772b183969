#pragma once
#include "gamecore/enums.h"
#include "gamecore/event.h"
#include "gamecore/player/member.h"
#include "platform/record.h"

namespace kx {

// The four task lists. The server counts the progress; a list has one entry for each type of task.

struct TaskEntry {
    int TaskType = 0;
    int TaskId = 0;        // the present step of a main task or an achievement
    ECommonState State{};  // running, claimable, claimed
    std::int64_t Reach = 0, Target = 0;
};
RECORD(TaskEntry, TaskType, TaskId, State, Reach, Target)

struct TaskTargetInfo {
    int Active = 0;                  // activity points
    std::vector<int> AwardRecord{};  // the thresholds of the chests that are claimed
};
RECORD(TaskTargetInfo, Active, AwardRecord)

struct PeriodTasks {
    std::vector<TaskEntry> TaskList{};
    TaskTargetInfo TaskTarget{};
};
struct DailyTaskInfo : PeriodTasks {
    static constexpr GameEvent event = Event_TaskAck;
};
RECORD(DailyTaskInfo, TaskList, TaskTarget)
struct WeekTaskInfo : PeriodTasks {
    static constexpr GameEvent event = Event_TaskAck;
};
RECORD(WeekTaskInfo, TaskList, TaskTarget)

struct MainTaskList : std::vector<TaskEntry> {
    static constexpr GameEvent event = Event_TaskAck;
};
struct AchieveTaskList : std::vector<TaskEntry> {
    static constexpr GameEvent event = Event_TaskAck;
};

ECommonState taskChestState(const TaskTargetInfo&, int threshold);

// Says in which lists something can be claimed. A list that has not arrived counts as empty.
struct kxTaskHandler {
    bool hasDailyTaskNotify() const;
    bool hasWeekTaskNotify() const;
    bool hasMainTaskNotify() const;
    bool hasAchieveTaskNotify() const;
    bool hasRedPoint() const;
};
inline Member<kxTaskHandler> kTaskHandler;

}  // namespace kx
