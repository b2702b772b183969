// The city visits' answers and link key, and the return from their fights.
#include "gamecore/combat/mode.h"
#include "gamecore/player/destinations.h"
#include "gamelogic/battle/fight_routing.h"
#include "gamelogic/battle/fight_steps.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/visit/openers.h"
#include "gamelogic/visit/story_wnd.h"
#include "network/msg_visit.h"

namespace kx {
namespace {

void showCity(const Answer& answer) {
    if (!gameData<VisitDetail>()) return;
    // A request sent with Wish::Window, from the city list or after a fight, opens the wheel and
    // hides the list. Other answers just update a wheel that already exists.
    if (!answer.wished()) {
        if (auto* wheel = found<kxVisitStoryWnd>()) wheel->follow();
        return;
    }
    showVisitStoryWnd();
    hideWnd("wndVisitWnd");
}

void turnWheel(const Answer& answer) {
    // The window holds the answer and applies it when the wheel stops. Without a window nothing
    // would do that later, so the changes are applied here at once.
    if (auto* wheel = found<kxVisitStoryWnd>()) wheel->toTurnOne(answer);
    else applyDelta(answer);
}

void showLineUp(const Answer& answer) {
    showEmbattleNormal(EMBATTLE_TYPE_VISIT, answer.get<int>("VisitId"), answer.get<int>("NpcId"));
}

// Won or lost makes no difference: the city is fetched again, and the wish makes showCity() open
// its window.
void revisit(bool) {
    if (auto visit = gameData<VisitDetail>()) send(GS_Visit_Data_Req{.VisitId = visit->VisitId}, Wish::Window);
}

const FightRouting kRouting({.combatType = COMBAT_TYPE_VISIT, .back = revisit});
const Destination kCities({"visit"}, showVisitWnd);

}  // namespace

// The stores stand before showCity, which reads the VisitDetail that they save.
ANSWER(GS_Visit_Data_Ack, store<VisitInfo>, store<VisitDetail>, showCity)
ANSWER(GS_Visit_Start_Ack, store<VisitInfo>, store<VisitDetail>, turnWheel)
ANSWER(GS_Visit_FightPreview_Ack, takeEnemies, showLineUp)
ANSWER(GS_Visit_FightStart_Ack, startFight(COMBAT_TYPE_VISIT))
ANSWER(GS_Visit_FightResult_Ack, store<VisitInfo>, applyDelta(quiet), takeFightResult)

}  // namespace kx
