#include "gamecore/player/story.h"
#include "gamelogic/story/land_award.h"
#include "gamelogic/story/level_wnds.h"

namespace kx {
namespace {

// Sweeps from the list of an item's sources show what they gave as any other award.
void takeSweeps(const Answer& answer) {
    if (!answer.wished) return applyDelta(answer);
    applyDelta(quiet)(answer);
    open<kxLevelSweepWnd>(answer.get<std::vector<std::vector<Award>>>("SaoDangList"));
}

}  // namespace

ANSWER(GS_Force_Data_Ack, store<ForceInfo>, post(Event_Update_Force))
ANSWER(GS_Force_SaoDang_Ack, takeSweeps)
ANSWER(GS_Force_LevelAward_Ack, store<ForceInfo>, post(Event_Update_Force), applyDelta, post(Event_LevelAward_Ack))
ANSWER(GS_Force_TargetAward_Ack, store<ForceInfo>, post(Event_Update_Force), applyDelta, post(Event_Update_TargetAward))
ANSWER(GS_Force_MapMove_Ack, replace<&ForceInfo::ForceMap>, hold(g_LandAward), post(Event_MapMove_Ack))

}  // namespace kx
