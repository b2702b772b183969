// The answers of the four task lists.
#include "gamecore/player/task.h"
#include "network/answer.h"

namespace kx {

// An award answer stores the same type as its list's data answer and then applies a delta, so a
// page reads one type through gameData whichever of the two came last.
ANSWER(GS_DailyTask_Data_Ack, store<DailyTaskInfo>)
ANSWER(GS_DailyTask_Award_Ack, store<DailyTaskInfo>, applyDelta)
ANSWER(GS_DailyTask_TargetAward_Ack, store<DailyTaskInfo>, applyDelta)
ANSWER(GS_WeekTask_Data_Ack, store<WeekTaskInfo>)
ANSWER(GS_WeekTask_Award_Ack, store<WeekTaskInfo>, applyDelta)
ANSWER(GS_WeekTask_TargetAward_Ack, store<WeekTaskInfo>, applyDelta)
ANSWER(GS_MainTask_Data_Ack, store<MainTaskList>)
ANSWER(GS_MainTask_Award_Ack, store<MainTaskList>, applyDelta)
ANSWER(GS_AchieveTask_Data_Ack, store<AchieveTaskList>)
ANSWER(GS_AchieveTask_Award_Ack, store<AchieveTaskList>, applyDelta)

}  // namespace kx
