/*
 * Sends the story's fight and sweep requests and ties the server's answers to their handlers. A
 * sweep request carries a wish, which takeSweeps() finds again on the answer and uses to choose
 * how the awards are shown.
 */
#include "gamecore/player/story.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/story/map/land_award.h"
#include "gamelogic/story/openers.h"
#include "gamelogic/story/sweep_wnd.h"
#include "network/msg_fight.h"
#include "network/msg_story.h"

namespace kx {

void fightStory(int level) {
    if (!shortOfTili(kStoryStamina)) send(GS_Force_FightPreview_Req{.LevelId = level});
}

void sweepStory(int level, int count, bool fromGetWay) {
    // The stamina is tested for the whole count; a request for ten is not cut down to what the
    // player can pay.
    if (shortOfTili(kxLevelSweepWnd::getNeedTili(count))) return;
    send(GS_Force_SaoDang_Req{.LevelId = level, .Count = count}, fromGetWay ? Wish::Data : Wish::Window);
}

static void takeSweeps(const Answer& answer) {
    if (!answer.wished()) return applyDelta(answer);
    // Here the sweep window lists the awards itself, so the changes are applied quietly, and
    // before it opens, so that it shows the stamina left.
    applyDelta(quiet)(answer);
    open<kxLevelSweepWnd>(answer.asked<GS_Force_SaoDang_Req>().LevelId,
                          answer.get<std::vector<std::vector<Award>>>("SaoDangList"));
}

ANSWER(GS_Force_Data_Ack, store<ForceInfo>)
ANSWER(GS_Force_SaoDang_Ack, takeSweeps)
ANSWER(GS_Force_LevelAward_Ack, store<ForceInfo>, applyDelta, post(Event_LevelAward_Ack))
ANSWER(GS_Force_TargetAward_Ack, store<ForceInfo>, applyDelta)
ANSWER(GS_Force_MapMove_Ack, replace<&ForceInfo::ForceMap>, hold(g_LandAward), post(Event_MapMove_Ack))

}  // namespace kx
