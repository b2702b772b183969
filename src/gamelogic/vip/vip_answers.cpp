#include "gamecore/player/vip.h"
#include "gamecore/tables/vip.h"
#include "network/answer.h"
#include "network/msg_vip.h"

namespace kx {

// After any pack but the last the page turns to the next one.
static void turnPage(const Answer& answer) {
    int level = answer.asked<GS_Vip_LevelPack_Req>().VipLevel;
    if (level < kxViptequandescTable.MaxVipLevel) sendEvent(Event_Vip_LevelPack_Ack, level);
}

ANSWER(GS_Vip_ActivityData_Ack, store<VipActivityInfo>)
ANSWER(GS_Vip_LevelPack_Ack, applyDelta, replace<&VipActivityInfo::LevelPack>, turnPage)
ANSWER(GS_Vip_FreeVip_Ack, applyDelta, replace<&VipActivityInfo::FreeVip>)
ANSWER(GS_Vip_DailyAward_Ack, applyDelta, replace<&VipActivityInfo::DailyAward>, post(Event_Vip_DailyAward_Ack))

}  // namespace kx
