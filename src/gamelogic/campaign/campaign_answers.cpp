// The server's answers about the campaign. The server decides everything; the map then shows what the answer says.
#include "gamecore/bubble.h"
#include "gamecore/combat/combat_system.h"
#include "gamelogic/battle/fight_steps.h"
#include "gamelogic/campaign/map/map_wnd.h"
#include "gamelogic/campaign/openers.h"
#include "network/msg_campaign.h"

namespace kx {
namespace {

constexpr int kPursuedCampaign = 102;

// Has to run before takeStep and takeName, which read the stored state and not the answer.
void takeMap(const Answer& answer) {
    store<CampaignMap>(answer);
    store<CampaignState>(answer);
}

void takePath(const Answer& answer) { kCampaignHandler.PathList = answer.get<std::vector<CampaignStep>>("PathList"); }
void takeStep(const Answer&) { kCampaignHandler.getEventDiffList(kCampaignHandler.state().trigger(1)); }
void takeName(const Answer&) { kCampaignHandler.EventName = kCampaignHandler.state().EventName; }
// So the name is taken from the request that this answer belongs to.
void takePortal(const Answer& answer) {  // The answer does not name it.
    kCampaignHandler.EventName = answer.asked<GS_CampaignEvent_Portal_Req>().EventName;
}
void takeCard(const Answer& answer) { kCampaignHandler.CardId = answer.get<int>("CardId"); }

void takeEvent(const Answer& answer) {
    // The map comes first because the step and the name are read from the state it stores.
    for (auto step : {takeMap, takeStep, takePath, takeName}) step(answer);
}

// Runs after a new team is stored, and also when a layout is refused; the stored team is then
// still the old one.
void takeSlots(const Answer&) { kCampaignHandler.switchSlots(); }
void takeTeam(const Answer& answer) {
    store<SelfTeam>(answer);
    takeSlots(answer);
}

// Loads the whole model. Trigger steps that an earlier exploration left pending are dropped.
void takeExploration(const Answer& answer) {
    store<CampaignInfo>(answer);
    takeMap(answer);
    replace<CampaignBag>(answer);
    replace<HeroState>(answer);
    applyDelta(answer);
    kCampaignHandler.EventName.clear();
    kCampaignHandler.diffEvent = {};
    kCampaignHandler.fightResultAck = false;
}

void startExploring(const Answer&) {
    // A newly opened campaign starts with an empty log. Going on with one leaves the stored log
    // alone.
    setGameData(std::make_shared<const CampaignLog>());
    showCampaignMapWnd(true);
}

// If the answer that opened the campaign was lost, the player has not been born there yet.
void goOnExploring(const Answer& answer) {
    const CampaignEventDetail* birth = kCampaignHandler.getEventDetail(kCampaignBirth);
    bool fresh = birth && birth->isWaiting();
    // The map opens if the player asked for it, or starts anew if it is already shown and the
    // birth is still to come. Otherwise a shown map is only redrawn, and a hidden one stays
    // hidden.
    if (answer.wished() || (fresh && shown<kxCampaignMapWnd>())) showCampaignMapWnd(fresh);
    else if (auto* map = shown<kxCampaignMapWnd>()) map->refreshDetail();
}

void showList(const Answer&) { showCampaignWnd(); }

// The awards wait until the figure has reached the box. While the map is hidden they are given at once.
void takeBox(const Answer& answer) {
    // Noted separately from the kept answer, so the campaign's model can tell an empty box from a
    // full one.
    kCampaignHandler.boxHasAwards = answer["AwardList"].size() > 0;
    g_CampaignBoxData.keep(answer);
    if (!shown<kxCampaignMapWnd>()) g_CampaignBoxData.finish();
}

void announcePursuers() {
    const std::vector<int>& fightsLeft = kCampaignHandler.state().Extra;
    // The empty list is ruled out here because the first element is read below.
    if (kCampaignHandler.getOpenId() != kPursuedCampaign || fightsLeft.empty()) return;
    // The count still includes the fight just won: a stored 3 announces two more fights, and a
    // stored 1 announces the arrival.
    if (fightsLeft[0] > 1) g_Bubble.bubbleInfo(str("距离吕布追兵到达前方，还有", fightsLeft[0] - 1, "次战斗。"));
    else g_Bubble.bubbleInfo("吕布追兵已到达到达前方。");
}

void beginBattle(const Answer& answer) {
    // A start that comes during a fight is ignored before FightEventName is changed, so the
    // running fight keeps its event.
    if (g_CombatSystem->isFighting()) return;
    kCampaignHandler.FightEventName = answer.get<std::string>("EventName");
    const CampaignEventRow* enemy = kCampaignHandler.mapSet().getEventRecord(kCampaignHandler.FightEventName);
    // An event without a record is fought in scene 1.
    beginFight(answer.msg(), COMBAT_TYPE_CAMPAIGN, {enemy ? enemy->battleScene : 1});
}

void takeOutcome(const Answer& answer) {
    // A missing or non-integer result counts as 0, and so as a defeat.
    bool won = answer["ResultInfo"]["Result"].integer().value_or(0) > 0;
    if (won) announcePursuers();  // reads the state from before this answer
    takeMap(answer);
    // The answer need not carry this part; without it the stored one is kept.
    if (answer["CampaignInfo"]) store<CampaignInfo>(answer);
    // A defeat updates the map but leaves the event name, the trigger step and fightResultAck
    // untouched, so only a victory moves the event on.
    if (!won) return;
    // Like takeStep below, this reads the state that takeMap has just stored.
    takeName(answer);
    kCampaignHandler.fightResultAck = true;
    takeStep(answer);
}

// The box's event is posted for every kind of event answer that lists this step, from birth to
// buff card, so one listener can serve them all.
const Step walk = post(Event_GS_CampaignEvent_Box_Ack);

}  // namespace

// Where a row both stores data and then opens a window or posts an event, the storing is listed
// first, so whoever is told finds the new state. The portal's row spells out the parts of
// takeEvent because takePortal has to stand in for takeName.
ANSWER(GS_Campaign_Data_Ack, store<CampaignInfo>)
ANSWER(GS_Campaign_Open_Ack, takeExploration, startExploring)
ANSWER(GS_Campaign_Keep_Ack, takeExploration, goOnExploring)
ANSWER(GS_Campaign_Close_Ack, store<CampaignInfo>, showList, hide<kxCampaignMapWnd>)
ANSWER(GS_Campaign_Move_Ack, takeMap, takePath, applyDelta, post(Event_GS_Campaign_Move_Ack))
ANSWER(GS_Campaign_SetFormation_Ack, takeTeam)
ANSWER(GS_Campaign_SetLayout_Ack, takeTeam)
REFUSED(GS_Campaign_SetLayout_Req, takeSlots, post(Event_GS_Campaign_FightLayout_Ack))
ANSWER(GS_Campaign_Log_Ack, storeFrom<CampaignLog>("LogList"))

ANSWER(GS_CampaignEvent_Born_Ack, takeEvent, walk)
ANSWER(GS_CampaignEvent_Box_Ack, store<CampaignInfo>, takeEvent, takeBox, walk)
ANSWER(GS_CampaignEvent_Trap_Ack, takeEvent, store<HeroState>, walk)
ANSWER(GS_CampaignEvent_Recover_Ack, takeEvent, store<HeroState>, walk)
ANSWER(GS_CampaignEvent_Switch_Ack, takeEvent, walk)
ANSWER(GS_CampaignEvent_Npc_Ack, takeEvent, walk)
ANSWER(GS_CampaignEvent_Rescue_Ack, takeEvent, walk)
ANSWER(GS_CampaignEvent_Portal_Ack, takeMap, takeStep, takePath, takePortal, walk)
ANSWER(GS_CampaignEvent_Helper_Ack, takeEvent, store<CampaignBag>, walk)
ANSWER(GS_CampaignEvent_BuffCard_Ack, takeEvent, store<CampaignBag>, takeCard, walk)
ANSWER(GS_CampaignEvent_BuffCardReflush_Ack, takeMap, post(Event_GS_CampaignEvent_BuffCardReflush_Ack))

ANSWER(GS_CampaignEvent_Enemy_Ack, takeMap, takePath, takeName, takeTeam, takeEnemies,
       post(Event_GS_CampaignEvent_Enemy_Ack))
ANSWER(GS_CampaignEvent_FightStart_Ack, beginBattle)
ANSWER(GS_CampaignEvent_FightResult_Ack, takeOutcome, store<HeroState>, applyDelta(quiet), takeFightResult)

}  // namespace kx
