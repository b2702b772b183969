/*
 * Shows the trial window with every trial open, at a given trial level and player level.
 */
#include "../battle/fights.h"
#include "../gallery.h"
#include "../story/story_state.h"
#include "gamecore/player/trial.h"
#include "gamelogic/trial/openers.h"
#include "network/msg_fight.h"

namespace kx {
namespace {

// The awards grow with the level, so level 7 offers 700. The enemies come as an answer after the
// window has opened, because it is the window that asks for them.
void showTrial(ETrialType chosen, int level, int playerLevel) {
    double now = kTimeHandler.getServerTime();
    TrialInfo info;
    for (ETrialType type : kTrialTypes)
        info.TrialList.push_back(
            {type, level, 2, 0, 0, now - 60, now + 3600, {{EResourceType::Money, 33, 100 * level}}});
    story::have(info);
    story::setPlayerLevel(playerLevel);
    showTrialWnd(chosen);
    story::answer(MSG_ID::GS_Trial_FightPreview_Ack,
                  str(R"({"EnemyTeam":)", toJson(team({{141, 1011, 141, 0, 1007, 0, 131, 0, 131}})), '}'));
}

const Exhibit kExhibits[] = {
    {"trial", [] { showTrial(ETrialType::RoundLive, 7, 40); }},
    {"trial_first", [] { showTrial(ETrialType::RoundKill, 1, 16); }},
};

}  // namespace
}  // namespace kx
