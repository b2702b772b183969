// The trials' answers, and their link keys.
#include "gamecore/combat/mode.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/trial.h"
#include "gamelogic/battle/fight_steps.h"
#include "gamelogic/trial/openers.h"
#include "network/msg_trial.h"

namespace kx {

// Without a stored record the window cannot open yet. The request then carries Wish::Window, and
// the handler of GS_Trial_Data_Ack opens the window when the answer comes.
void openTrial() {
    if (gameData<TrialInfo>()) showTrialWnd();
    else send(GS_Trial_Data_Req{}, Wish::Window);
}

static const Destination kTrials({"trial", "trial_1", "trial_2", "trial_3", "trial_4", "trial_5"}, openTrial);

// An answer without the wish, such as the one to the request in kxTrialWnd::onTrials, is stored
// and opens nothing.
ANSWER(GS_Trial_Data_Ack, store<TrialInfo>, [](const Answer& answer) {
    if (answer.wished()) showTrialWnd();
})
ANSWER(GS_Trial_FightPreview_Ack, takeEnemies, post(Event_GS_Trial_FightPreview_Ack))
ANSWER(GS_Trial_FightStart_Ack, startFight(COMBAT_TYPE_TRIAL))
ANSWER(GS_Trial_FightResult_Ack, store<TrialInfo>, applyDelta(quiet), takeFightResult)
ANSWER(GS_Trial_BuyCombat_Ack, store<TrialInfo>, applyDelta)
ANSWER(GS_Trial_SaoDang_Ack, store<TrialInfo>, applyDelta)

}  // namespace kx
