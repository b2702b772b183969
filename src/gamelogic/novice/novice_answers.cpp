#include "gamecore/player/novice.h"
#include "gamelogic/novice/openers.h"
#include "network/answer.h"

namespace kx {

static Step opensOrPosts(void (*show)(), GameEvent event) {
    return [=](const Answer& answer) { answer.wished() ? show() : sendEvent(event); };
}

ANSWER(GS_NoviceTask7_Data_Ack, replace<NoviceTask7Info>,
       opensOrPosts(showNoviceTask7Wnd, Event_Update_NoviceTask7Info))
ANSWER(GS_NoviceTask7_Award_Ack, applyDelta, replace<NoviceTask7Info>)
ANSWER(GS_NoviceTask7_TargetAward_Ack, applyDelta, replace<NoviceTask7Info>)
ANSWER(GS_NoviceTask7_Discount_Ack, applyDelta, replace<NoviceTask7Info>)
ANSWER(GS_NoviceTask7_LoginAward_Ack, applyDelta, replace<NoviceTask7Info>, post(Event_Activity_Ack))
ANSWER(GS_NoviceTask7_LoginAwardRepair_Ack, applyDelta, replace<NoviceTask7Info>, post(Event_Activity_Ack))

ANSWER(GS_NoviceTask14_Data_Ack, replace<NoviceTask14Info>,
       opensOrPosts(showNoviceTask14Wnd, Event_Update_NoviceTask14Info))
ANSWER(GS_NoviceTask14_Award_Ack, applyDelta, replace<NoviceTask14Info>)
ANSWER(GS_NoviceTask14_TargetAward_Ack, applyDelta, replace<NoviceTask14Info>)

}  // namespace kx
