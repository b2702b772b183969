#include "gamecore/player/visit.h"
#include "gamelogic/not_built.h"
#include "network/answer.h"

namespace kx {

ANSWER(GS_Visit_Data_Ack, replace<VisitInfo>, replace<VisitDetail>, [](const Answer&) { showVisitStoryWnd(); })

}  // namespace kx
