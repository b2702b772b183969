#pragma once
#include "platform/record.h"

namespace kx {

struct TaskTargetInfo {
    int Active = 0;  // activity points
};
RECORD(TaskTargetInfo, Active)

struct DailyTaskInfo {
    TaskTargetInfo TaskTarget;
};
RECORD(DailyTaskInfo, TaskTarget)

}  // namespace kx
