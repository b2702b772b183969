// Sends the battle layout, and handles the answers that carry the saved layout and the team computed from it.
#include "gamecore/player/formation.h"
#include "gamecore/player/player_windows.h"
#include "network/answer.h"
#include "network/msg_fight.h"

namespace kx {

static void sendLayout(int zhanweiId, const kxFormationHandler::Slots& slots) {
    send(GS_Formation_SetLayout_Req{.ZhanweiId = zhanweiId, .Layout = slots});
}
static const GamePart kLayout({.name = "line-up", .during = GameState_Main, .start = [] {
                                   g_PlayerWindows.sendLayout = sendLayout;
                               }});

static void takeTeam(const Answer& answer) {
    store<BattleTeam>(answer);
    setGameData(std::make_shared<const OwnBonuses>(answer.get<TeamBonuses>("BattleTeam")));
}
static void takeLayout(const Answer&) { kFormation.updateServerFormation(); }

ANSWER(GS_Formation_SetLayout_Ack, store<BattleLayout>, takeTeam, applyDelta, takeLayout)
REFUSED(GS_Formation_SetLayout_Req, takeLayout, post(Event_Update_Formation))
ANSWER(GS_Formation_SetFormation_Ack, store<BattleLayout>, takeTeam, applyDelta, takeLayout)

}  // namespace kx
