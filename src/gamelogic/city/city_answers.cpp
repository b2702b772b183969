#include "network/msg_city.h"

#include "gamecore/player/activity_info.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/player.h"
#include "gamelogic/city/head_wnd.h"
#include "gamelogic/city/openers.h"
#include "network/answer.h"

namespace kx {

static void takeBaseInfo(const Answer& answer) { g_Self.updateBaseInfo(answer["RoleBaseInfo"]); }

ANSWER(GS_Reset_HeadId_Ack, takeBaseInfo)
ANSWER(GS_Reset_HeadFrameId_Ack, takeBaseInfo, hide<kxActiveWnd>)

static int activatedItem = -1;

void activateHeadFrame(int itemId) {
    activatedItem = itemId;
    send(GS_Bag_HeadFrameActive_Req{.TemplateId = itemId});
}

static void offerToWear(const Answer&) {
    if (!g_Self.isHeadFrameUnLocker(kxHeadFrameTable.getHeadFrameId(activatedItem))) open<kxActiveWnd>(activatedItem);
}

ANSWER(GS_Bag_HeadFrameActive_Ack, offerToWear, store<HeadFrameList>, applyDelta, post(Event_Bag_HeadFrameActive_Ac))
ANSWER(GS_Func_UnlockAward_Ack, store<FuncAwardInfo>, applyDelta, post(Event_GS_Func_UnlockAward_Ack))
ANSWER(GS_Activity_Online_Ack, applyDelta, replace<&ActivityInfo::OnlineAward>, post(Event_Activity_Ack))
ANSWER(GS_Friends_Recommend_Ack, store<RecommendList>, post(Event_FriendRecommend))
ANSWER(GS_Rank_Top_Ack, store<RankTopList>, post(Event_Update_Rank))

}  // namespace kx
