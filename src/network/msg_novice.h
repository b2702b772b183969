/*
 * Serves two task programmes for new players that share one pattern: a data request, an award by
 * TaskId and a target award by Score. Only the first programme adds a discount and login awards.
 */
#pragma once
#include "network/request.h"

namespace kx {

struct GS_NoviceTask7_Data_Req {};
REQUEST(GS_NoviceTask7_Data_Req)

struct GS_NoviceTask7_Award_Req {
    int TaskId = 0;
};
REQUEST(GS_NoviceTask7_Award_Req, TaskId)

struct GS_NoviceTask7_TargetAward_Req {
    int Score = 0;
};
REQUEST(GS_NoviceTask7_TargetAward_Req, Score)

struct GS_NoviceTask7_Discount_Req {
    int Day = 0;
};
REQUEST(GS_NoviceTask7_Discount_Req, Day)

struct GS_NoviceTask7_LoginAward_Req {};
REQUEST(GS_NoviceTask7_LoginAward_Req)

struct GS_NoviceTask7_LoginAwardRepair_Req {
    // Names the day to be made up for, while the plain login claim above carries none.
    int Day = 0;
};
REQUEST(GS_NoviceTask7_LoginAwardRepair_Req, Day)

struct GS_NoviceTask14_Data_Req {};
REQUEST(GS_NoviceTask14_Data_Req)

struct GS_NoviceTask14_Award_Req {
    int TaskId = 0;
};
REQUEST(GS_NoviceTask14_Award_Req, TaskId)

struct GS_NoviceTask14_TargetAward_Req {
    int Score = 0;
};
REQUEST(GS_NoviceTask14_TargetAward_Req, Score)

}  // namespace kx
