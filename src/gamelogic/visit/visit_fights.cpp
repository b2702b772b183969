// Where the end of a fight on a visit leads: back to the city, whose story opens with the server's answer.
#include "gamecore/combat/mode.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/visit.h"
#include "gamelogic/battle/fight_road.h"
#include "network/msg_visit.h"

namespace kx {

static void revisit(bool) {
    if (auto visit = gameData<VisitDetail>()) send(GS_Visit_Data_Req{.VisitId = visit->VisitId});
}

static const FightRoad kVisit({.combatType = COMBAT_TYPE_VISIT, .back = revisit});

}  // namespace kx
