/*
 * Binds the server's answers about head pictures, head frames and unlock awards to the steps that
 * update the player's data and windows.
 */
#include "network/msg_city.h"

#include "gamecore/player/self_role.h"
#include "gamecore/tables/player.h"
#include "gamelogic/city/head_wnd.h"
#include "gamelogic/city/openers.h"
#include "network/answer.h"

namespace kx {

static void takeBaseInfo(const Answer& answer) { g_Self.updateBaseInfo(answer["RoleBaseInfo"]); }

ANSWER(GS_Reset_HeadId_Ack, takeBaseInfo)
ANSWER(GS_Reset_HeadFrameId_Ack, takeBaseInfo, hide<kxActiveWnd>)

void activateHeadFrame(int itemId) { send(GS_Bag_HeadFrameActive_Req{.TemplateId = itemId}); }

// The item comes from the request that was answered. The offer is for frames not yet unlocked, so
// it is listed before the step that stores the new frame list.
static void offerToWear(const Answer& answer) {
    int item = answer.asked<GS_Bag_HeadFrameActive_Req>().TemplateId;
    if (!g_Self.isHeadFrameUnLocker(kxHeadFrameTable.getHeadFrameId(item))) open<kxActiveWnd>(item);
}

ANSWER(GS_Bag_HeadFrameActive_Ack, offerToWear, store<HeadFrameList>, applyDelta)
ANSWER(GS_Func_UnlockAward_Ack, store<FuncAwardInfo>, applyDelta, post(Event_GS_Func_UnlockAward_Ack))

}  // namespace kx
