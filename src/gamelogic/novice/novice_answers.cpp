/*
 * Registers the answers to claims and purchases in both novice events: each applies the delta and
 * replaces the whole stored info of its event.
 */
#include "gamecore/player/novice.h"
#include "network/answer.h"

namespace kx {

// None of these opens a window; the data answers, which do, are registered beside their windows.
ANSWER(GS_NoviceTask7_Award_Ack, applyDelta, replace<NoviceTask7Info>)
ANSWER(GS_NoviceTask7_TargetAward_Ack, applyDelta, replace<NoviceTask7Info>)
ANSWER(GS_NoviceTask7_Discount_Ack, applyDelta, replace<NoviceTask7Info>)
ANSWER(GS_NoviceTask7_LoginAward_Ack, applyDelta, replace<NoviceTask7Info>)
ANSWER(GS_NoviceTask7_LoginAwardRepair_Ack, applyDelta, replace<NoviceTask7Info>)

ANSWER(GS_NoviceTask14_Award_Ack, applyDelta, replace<NoviceTask14Info>)
ANSWER(GS_NoviceTask14_TargetAward_Ack, applyDelta, replace<NoviceTask14Info>)

}  // namespace kx
