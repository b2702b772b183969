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

namespace {
struct FrameActivation {
    int item = -1;  // of the last request
};
Member<FrameActivation> g_activation;
}  // namespace

void activateHeadFrame(int itemId) {
    g_activation.item = itemId;
    send(GS_Bag_HeadFrameActive_Req{.TemplateId = itemId});
}

static void offerToWear(const Answer&) {
    if (!g_Self.isHeadFrameUnLocker(kxHeadFrameTable.getHeadFrameId(g_activation.item)))
        open<kxActiveWnd>(g_activation.item);
}

ANSWER(GS_Bag_HeadFrameActive_Ack, offerToWear, store<HeadFrameList>, applyDelta, post(Event_Bag_HeadFrameActive_Ac))
ANSWER(GS_Func_UnlockAward_Ack, store<FuncAwardInfo>, applyDelta, post(Event_GS_Func_UnlockAward_Ack))

}  // namespace kx
