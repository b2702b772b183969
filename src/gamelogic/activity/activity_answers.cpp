#include "gamecore/player/activity_info.h"
#include "network/answer.h"

namespace kx {

ANSWER(GS_Activity_Online_Ack, applyDelta, replace<&ActivityInfo::OnlineAward>, post(Event_Activity_Ack))

}  // namespace kx
