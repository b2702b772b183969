#include "gamecore/player/vip.h"
#include "gamecore/tables/vip.h"
#include "network/answer.h"

namespace kx {

// After any pack but the last the page turns to the next one.
static void postLevelPackEvent(const Answer&) {
    bool last = kVipHandler.vipLevel >= kxViptequandescTable.MaxVipLevel;
    sendEvent(last ? Event_Update_VipActivity : Event_Vip_LevelPack_Ack);
}

ANSWER(GS_Vip_ActivityData_Ack, store<VipActivityInfo>)
ANSWER(GS_Vip_LevelPack_Ack, applyDelta, replace<&VipActivityInfo::LevelPack>, postLevelPackEvent)
ANSWER(GS_Vip_FreeVip_Ack, applyDelta, replace<&VipActivityInfo::FreeVip>)
ANSWER(GS_Vip_DailyAward_Ack, applyDelta, replace<&VipActivityInfo::DailyAward>, post(Event_Vip_DailyAward_Ack))

}  // namespace kx
