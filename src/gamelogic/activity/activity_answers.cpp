/*
 * Lists, for each answer of the server about activities, the steps that bring the player's data up
 * to date. Claims apply their gains and replace the part of ActivityInfo they concern, while draws
 * hold their result in turnTableData or luckData and post an event with the outcome for the page
 * to act out.
 */
#include "gamecore/player/activity.h"
#include "gamelogic/activity/openers.h"
#include "gamelogic/activity/pages.h"

namespace kx {

// The window opens only if the request carried a wish for it; otherwise just the data is replaced.
ANSWER(GS_Activity_Data_Ack, replace<ActivityInfo>, [](const Answer& answer) {
    if (answer.wished()) showActivityWnd();
})

template<auto Part> static void takeClaim(const Answer& answer) {
    applyDelta(answer);
    replace<Part>(answer);
}

ANSWER(GS_Activity_Online_Ack, takeClaim<&ActivityInfo::OnlineAward>)
ANSWER(GS_Activity_Sign_Ack, takeClaim<&ActivityInfo::DailySign>)
ANSWER(GS_Activity_SignRepair_Ack, takeClaim<&ActivityInfo::DailySign>)
ANSWER(GS_Activity_SignTargetAward_Ack, takeClaim<&ActivityInfo::DailySign>)
ANSWER(GS_Activity_Tili_Ack, takeClaim<&ActivityInfo::DailyTili>)
ANSWER(GS_Activity_TiliRepair_Ack, takeClaim<&ActivityInfo::DailyTili>)
ANSWER(GS_Activity_TurntableRefresh_Ack, takeClaim<&ActivityInfo::Turntable>)
ANSWER(GS_Activity_ForceAward_Ack, replace<&ActivityInfo::ForceAward>, applyDelta)

ANSWER(GS_Activity_Turntable_Ack, replace<&ActivityInfo::Turntable>, hold(turnTableData),
       post(Event_Activity_Turntable_Ack, "Index"))

static const Step takeWinners = storeFrom<LuckyWinnerList>("RecordList");
// The winners arrive with a draw as well as on request, and both answers store them through the
// same step.
ANSWER(GS_Activity_LuckyDiamond_Ack, replace<&ActivityInfo::LuckyDiamond>, takeWinners, hold(luckData),
       post(Event_Activity_LuckyDiamond_Ack, "HitDiamond"))
ANSWER(GS_Activity_LuckyDiamondRecord_Ack, takeWinners)

}  // namespace kx
