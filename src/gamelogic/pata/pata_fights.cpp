// Where the end of a fight in the tower leads: a victor climbs a floor, whether he fights on or not.
#include "gamecore/combat/mode.h"
#include "gamecore/player/pata.h"
#include "gamelogic/battle/fight_road.h"
#include "network/answer.h"
#include "network/msg_pata.h"

namespace kx {
namespace {

void climb(bool goonFight) {
    kPataHandler.goonFight = goonFight;
    send(GS_Pata_Forward_Req{});
}

const FightRoad kTower({
    .combatType = COMBAT_TYPE_PATA,
    .hasNext = [] { return true; },
    .next =
        [] {
            climb(true);
            return true;
        },
    .back =
        [](bool won) {
            if (won) climb(false);
        },
});

}  // namespace

ANSWER(GS_Pata_Forward_Ack, store<PataInfo>, store<NpcInfo>, applyDelta, post(Event_GS_Pata_Forward_Ack))

}  // namespace kx
