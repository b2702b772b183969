#include "gamecore/tables/task.h"

#include "gamecore/tables/get_way_items.h"

namespace kx {
using enum EItemGetWayType;

Table<DailyTask> kxDailyTaskTable{{.file = "config/task/dailyTaskCsv", .key = by(&DailyTask::type)}};
Table<WeekTask> kxWeekTaskTable{{.file = "config/task/weekTaskCsv",
                                 .key = by(&WeekTask::type),
                                 .sources = gives(GetWay_WeekTask, &WeekTask::awardList)}};
Table<TaskTarget> kxDailyTaskTargetTable{{.file = "config/task/dailyTaskTargetCsv", .key = by(&TaskTarget::active)}};
Table<TaskTarget> kxWeekTaskTargetTable{{.file = "config/task/weekTaskTargetCsv",
                                         .key = by(&TaskTarget::active),
                                         .sources = gives(GetWay_WeekTask, &TaskTarget::awardList)}};
Table<StepTask> kxMainTaskTable{{.file = "config/task/mainTaskCsv", .key = by(&StepTask::type, &StepTask::id)}};
Table<StepTask> kxAchieveTaskTable{{.file = "config/task/achieveTaskCsv", .key = by(&StepTask::type, &StepTask::id)}};
Table<TaskClient> kxTaskClientTable{{.file = "config/task/taskClientCsv", .key = by(&TaskClient::type)}};

Table<NoviceTask> kxNoviceTask7Table{{.file = "config/task/noviceTask7Csv", .key = position()}};
Table<NoviceTask> kxNoviceTask14Table{{.file = "config/task/noviceTask14Csv", .key = position()}};
Table<NoviceTarget> kxNoviceTask7TargetTable{{.file = "config/task/noviceTask7TargetCsv", .key = position()}};
Table<NoviceTarget> kxNoviceTask14TargetTable{{.file = "config/task/noviceTask14TargetCsv", .key = position()}};
Table<NoviceDiscount> kxNoviceDiscount7Table{{.file = "config/task/noviceDiscount7Csv", .key = position()}};
Table<NoviceLogin> kxNoviceLogin7Table{{.file = "config/task/noviceLogin7Csv", .key = position()}};

}  // namespace kx
