/*
 * Groups its requests by what they address. A dispatch is named by Index and TaskId together from
 * start to end, and only the start adds heroes. Talents and unlock awards go by a single id.
 */
#pragma once
#include "network/request.h"

// The noble ranks with their dispatches, talents, awards and appointments.
namespace kx {

struct GS_Peerage_Data_Req {};
REQUEST(GS_Peerage_Data_Req)
struct GS_Peerage_Upgrade_Req {};
REQUEST(GS_Peerage_Upgrade_Req)

struct GS_Peerage_TaskStart_Req {
    int Index = 0, TaskId = 0;
    // May be left out of an initialiser: `{2, 5}` gives Index 2, TaskId 5 and no heroes.
    std::vector<int> HeroIds{};  // template ids
};
REQUEST(GS_Peerage_TaskStart_Req, Index, TaskId, HeroIds)
struct GS_Peerage_TaskRefresh_Req {
    int Index = 0, TaskId = 0;
};
REQUEST(GS_Peerage_TaskRefresh_Req, Index, TaskId)
struct GS_Peerage_TaskEnd_Req {
    int Index = 0, TaskId = 0;
};
REQUEST(GS_Peerage_TaskEnd_Req, Index, TaskId)

struct GS_Peerage_TalentActive_Req {
    int TalentId = 0;
};
REQUEST(GS_Peerage_TalentActive_Req, TalentId)
struct GS_Peerage_TalentUpgrade_Req {
    int TalentId = 0;
};
REQUEST(GS_Peerage_TalentUpgrade_Req, TalentId)

struct GS_Peerage_DailyAward_Req {};
REQUEST(GS_Peerage_DailyAward_Req)
struct GS_Peerage_UnlockAward_Req {
    int PeerageId = 0;
};
REQUEST(GS_Peerage_UnlockAward_Req, PeerageId)

struct GS_Peerage_Appoint_Req {
    // AppointId and Index give the place and TemplateId the one who takes it. Cancelling needs
    // only the place.
    int AppointId = 0, Index = 0, TemplateId = 0;
};
REQUEST(GS_Peerage_Appoint_Req, AppointId, Index, TemplateId)
struct GS_Peerage_AppointCancel_Req {
    int AppointId = 0, Index = 0;
};
REQUEST(GS_Peerage_AppointCancel_Req, AppointId, Index)

}  // namespace kx
