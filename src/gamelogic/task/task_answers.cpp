// The answers of the four task lists.
#include "gamecore/player/task.h"
#include "network/answer.h"

namespace kx {

ANSWER(GS_DailyTask_Data_Ack, store<DailyTaskInfo>, post(Event_TaskAck))
ANSWER(GS_DailyTask_Award_Ack, store<DailyTaskInfo>, applyDelta, post(Event_TaskAck))
ANSWER(GS_DailyTask_TargetAward_Ack, store<DailyTaskInfo>, applyDelta, post(Event_TaskAck))
ANSWER(GS_WeekTask_Data_Ack, store<WeekTaskInfo>, post(Event_TaskAck))
ANSWER(GS_WeekTask_Award_Ack, store<WeekTaskInfo>, applyDelta, post(Event_TaskAck))
ANSWER(GS_WeekTask_TargetAward_Ack, store<WeekTaskInfo>, applyDelta, post(Event_TaskAck))
ANSWER(GS_MainTask_Data_Ack, store<MainTaskList>, post(Event_TaskAck))
ANSWER(GS_MainTask_Award_Ack, store<MainTaskList>, applyDelta, post(Event_TaskAck))
ANSWER(GS_AchieveTask_Data_Ack, store<AchieveTaskList>, post(Event_TaskAck))
ANSWER(GS_AchieveTask_Award_Ack, store<AchieveTaskList>, applyDelta, post(Event_TaskAck))

}  // namespace kx
