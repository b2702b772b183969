#pragma once
#include "gamecore/player/task.h"
#include "localserver/world/role.h"

// How far a role has come with each type of task, for the task lists, the novice events, the peerage and the season.
// A type either counts a deed or reads a state from the records; kinds.cpp has one row for each.
//
//     EACH_DAY(task) { role.record<TaskPeriods>().Day = countedTasks(role); }
//     TaskEntry entry = judgeTask(role, {row.type, row.targetN, row.targetM}, role.read<TaskPeriods>().Day);
namespace kx {

// The counts of all types at some moment. Tasks that begin then count from there.
struct TaskCounts {
    std::map<std::string, std::int64_t> ByType{};
};
RECORD(TaskCounts, ByType)
TaskCounts countedTasks(const Role&);  // now

struct TaskGoal {
    int type = 0;
    std::int64_t targetN = 0;
    int targetM = 0;  // the second number of a goal: the M in "N heroes of level M"
};
// The entry of a task that is not claimed yet. Without `since`, deeds count from the role's first day. A state is
// always taken as it is now.
TaskEntry judgeTask(const Role&, TaskGoal, const TaskCounts& since = {});

int passedChapters(const Role&);  // of the story

// Throws for a type without a row in kinds.cpp, naming the table that uses it.
void requireTaskKind(int type, std::string_view table);
void requireAllTaskKinds();  // checks every task table when the server starts

}  // namespace kx
