/*
 * Each list has a data request and an award request by TaskType. Only the daily and the weekly
 * list add chests that are earned by activity.
 */
#pragma once
#include "network/request.h"

// The four lists of tasks.
namespace kx {

struct GS_DailyTask_Data_Req {};
REQUEST(GS_DailyTask_Data_Req)
struct GS_DailyTask_Award_Req {
    int TaskType = 0;
};
REQUEST(GS_DailyTask_Award_Req, TaskType)
struct GS_DailyTask_TargetAward_Req {
    // Names the chest, not the points collected: with 75 points, the chest at 60 is claimed with
    // 60.
    int Active = 0;  // the threshold of the chest
};
REQUEST(GS_DailyTask_TargetAward_Req, Active)

struct GS_WeekTask_Data_Req {};
REQUEST(GS_WeekTask_Data_Req)
struct GS_WeekTask_Award_Req {
    int TaskType = 0;
};
REQUEST(GS_WeekTask_Award_Req, TaskType)
struct GS_WeekTask_TargetAward_Req {
    int Active = 0;  // the threshold of the chest
};
REQUEST(GS_WeekTask_TargetAward_Req, Active)

struct GS_MainTask_Data_Req {};
REQUEST(GS_MainTask_Data_Req)
struct GS_MainTask_Award_Req {
    int TaskType = 0;
};
REQUEST(GS_MainTask_Award_Req, TaskType)

struct GS_AchieveTask_Data_Req {};
REQUEST(GS_AchieveTask_Data_Req)
struct GS_AchieveTask_Award_Req {
    int TaskType = 0;
};
REQUEST(GS_AchieveTask_Award_Req, TaskType)

}  // namespace kx
