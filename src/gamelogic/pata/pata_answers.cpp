// The tower's answers, link key and city shortcut, and what follows its fights.
#include "gamecore/combat/mode.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/fun_helper.h"
#include "gamelogic/battle/fight_routing.h"
#include "gamelogic/battle/fight_steps.h"
#include "gamelogic/city/entries.h"
#include "gamelogic/guide/openers.h"
#include "gamelogic/pata/pata_wnd.h"
#include "gamelogic/shared/held_in.h"
#include "network/msg_pata.h"

namespace kx {
namespace {

// The guard is stored only when the answer carries one, so an answer without NpcInfo leaves the
// previous guard's record in place.
void takeFloor(const Answer& answer) {
    store<PataInfo>(answer);
    if (answer["NpcInfo"]) store<NpcInfo>(answer);
}

// After a win the player always moves up a floor; `goonFight` also opens the next fight.
void climb(bool goonFight) {
    // The flag goes first because the tower reads it at the end of the walk that the answer
    // starts; playWalk clears it afterwards.
    kPataHandler.goonFight = goonFight;
    send(GS_Pata_Forward_Req{});
}

const FightRouting kRouting({
    .combatType = COMBAT_TYPE_PATA,
    .hasNext = [] { return true; },
    .next =
        [] {
            climb(true);
            return true;
        },
    .back =
        [](bool won) {
            // After a defeat nothing is sent, so the player stays on his floor.
            if (won) climb(false);
        },
});

const Destination kTower({"pata"}, [] { send(GS_Pata_Data_Req{}); });

// Gives false while there is no tower record or the function is still locked, so the shortcut
// stays hidden until the tower can be used.
bool isGainWaiting() {
    auto info = gameData<PataInfo>();
    return info && info->isGainHalfFull() && !kxFunHelper::isLockNoTip(EFuncType::Pata);
}

void pointAtGain() {
    // The finger needs the button of an open window, so the tower opens first; the finger's action
    // is the same onMingsheng that the button calls.
    auto& tower = open<kxPataWnd>();
    showGuideFingerWnd(tower.btnMs, [&tower] { tower.onMingsheng(); });
}

const CityEntry kShortcut("pataGains", {.shown = isGainWaiting, .go = pointAtGain});

}  // namespace

// The key "pata" only sends the request. The window opens with this answer, which also brings the
// floor.
ANSWER(GS_Pata_Data_Ack, takeFloor, applyDelta, opens<kxPataWnd>)
ANSWER(GS_Pata_PlayerList_Ack, storeFrom<PataPlayerList>("PlayerList"))
ANSWER(GS_Pata_FightPreview_Ack, takeEnemies, post(Event_GS_Pata_FightPreview_Ack))
ANSWER(GS_Pata_FightStart_Ack, startFight(COMBAT_TYPE_PATA))
ANSWER(GS_Pata_FightResult_Ack, takeFloor, applyDelta(quiet), takeFightResult)
ANSWER(GS_Pata_Forward_Ack, takeFloor, applyDelta, post(Event_GS_Pata_Forward_Ack))
REFUSED(GS_Pata_Forward_Req, hide<kxPataWnd>)  // It asks again when it opens.
ANSWER(GS_Pata_AwardLevel_Ack, takeFloor, holdIn(&kxPataWnd::awardData), post(Event_GS_Pata_AwardLevel_Req))
ANSWER(GS_Pata_BuyCombat_Ack, store<PataInfo>, applyDelta)
ANSWER(GS_Pata_GetGain_Ack, store<PataInfo>, applyDelta)

}  // namespace kx
