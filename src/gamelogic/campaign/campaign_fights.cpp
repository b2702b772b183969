// Where the end of a fight of the campaign leads: however it went, back to the map.
#include "gamecore/combat/combat_system.h"
#include "gamecore/player/campaign.h"
#include "gamelogic/battle/fight_routing.h"
#include "gamelogic/campaign/openers.h"
#include "network/msg_campaign.h"

namespace kx {
namespace {

void showMap() {
    if (kCampaignHandler.getOpenId()) showCampaignMapWnd(false);
}

void retryEnemy() {
    if (!wasOpened("wndCampaign")) return;
    showMap();
    send(GS_CampaignEvent_Enemy_Req{kCampaignHandler.FightEventName});
}

const FightRouting kCampaignFight({
    .combatType = COMBAT_TYPE_CAMPAIGN,
    .back = [](bool) { showMap(); },
    .again = retryEnemy,
    .quit = showMap,
    .postsVictory = false,
});

}  // namespace
}  // namespace kx
