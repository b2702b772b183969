/*
 * Defines the activity requests as plain structs, each followed by a REQUEST line that repeats the
 * type and lists its fields in order. Most have no fields, so the type of the message is all they
 * tell.
 */
#pragma once
#include "network/request.h"

namespace kx {

struct GS_Activity_Data_Req {};
REQUEST(GS_Activity_Data_Req)

struct GS_Activity_Sign_Req {};
REQUEST(GS_Activity_Sign_Req)

struct GS_Activity_SignRepair_Req {};
REQUEST(GS_Activity_SignRepair_Req)

struct GS_Activity_SignTargetAward_Req {
    int Day = 0;
};
REQUEST(GS_Activity_SignTargetAward_Req, Day)

struct GS_Activity_Tili_Req {};
REQUEST(GS_Activity_Tili_Req)

struct GS_Activity_TiliRepair_Req {
    // Unlike GS_Activity_SignRepair_Req, which is empty, this request carries an index; it is 0
    // unless the sender sets it.
    int Index = 0;
};
REQUEST(GS_Activity_TiliRepair_Req, Index)

struct GS_Activity_Turntable_Req {};
REQUEST(GS_Activity_Turntable_Req)

struct GS_Activity_TurntableRefresh_Req {};
REQUEST(GS_Activity_TurntableRefresh_Req)

struct GS_Activity_LuckyDiamond_Req {};
REQUEST(GS_Activity_LuckyDiamond_Req)

struct GS_Activity_LuckyDiamondRecord_Req {};
REQUEST(GS_Activity_LuckyDiamondRecord_Req)

struct GS_Activity_ForceAward_Req {
    int ForceId = 0;
};
REQUEST(GS_Activity_ForceAward_Req, ForceId)

struct GS_Activity_RebateAward_Req {};
REQUEST(GS_Activity_RebateAward_Req)

struct GS_Activity_Online_Req {};
REQUEST(GS_Activity_Online_Req)

}  // namespace kx
