// Where the end of a fight of the campaign leads: however it went, back to the map.
#include "gamecore/combat/combat_system.h"
#include "gamecore/player/campaign.h"
#include "gamelogic/battle/fight_road.h"
#include "gamelogic/not_built.h"
#include "network/msg_campaign.h"

namespace kx {
namespace {

void showMap() {
    if (auto info = gameData<CampaignInfo>()) showCampaignMapWnd(info->OpenInfo.OpenId, false);
}

void meetAgain() {
    if (!wasOpened("wndCampaign")) return;
    showMap();
    GS_CampaignEvent_Enemy_Req request;
    readJson(g_CombatSystem->combatData.fightReadyAckData.root()["EventName"], request.EventName);
    send(request);
}

const FightRoad kCampaign({
    .combatType = COMBAT_TYPE_CAMPAIGN,
    .back = [](bool) { showMap(); },
    .again = meetAgain,
    .quit = showMap,
    .postsVictory = false,
});

}  // namespace
}  // namespace kx
