// The story's fight answers, and where the player goes after a fight.
#include "gamecore/combat/mode.h"
#include "gamecore/player/chapters.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "gamelogic/battle/fight_routing.h"
#include "gamelogic/battle/fight_steps.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/story/openers.h"
#include "network/msg_fight.h"

namespace kx {
namespace {

// For a big level the level pop-up opens the line-up instead.
void openLineUp(const Answer& answer) {
    int level = answer.get<int>("LevelId");
    if (!kxForceLevelTable.isBigLevel(level)) showEmbattleNormal(EMBATTLE_TYPE_FORCE, level, 0);
}

bool openedNextLevel() { return chapters::openedNext<ForceInfo>(kxForceLevelTable, foughtLevel()); }

bool goOn() {
    const ForceLevel* level = kxForceLevelTable.getRecord(kForceHandler.getCurForceLevelId());
    // The story window presents a new chapter when it receives Event_BalanceOver_Win.
    if (!wasOpened("wndForce") || !level || numberOfLevel(level->id) == 1) return true;
    if (kxForceLevelTable.isBigLevel(level->id)) showLevelWnd(*level);
    else if (shortOfTili(kStoryStamina)) return false;
    else send(GS_Force_FightPreview_Req{.LevelId = level->id});
    return true;
}

void tryAgain() {
    if (wasOpened("wndForce")) send(GS_Force_FightPreview_Req{.LevelId = foughtLevel()});
}

const FightRouting kStory(
    {.combatType = COMBAT_TYPE_FORCE, .hasNext = openedNextLevel, .next = goOn, .again = tryAgain});

}  // namespace

ANSWER(GS_Force_FightPreview_Ack, takeEnemies, openLineUp, post(Event_GS_Force_FightPreview_Ack, "LevelId"))
ANSWER(GS_Force_FightStart_Ack, startFight(COMBAT_TYPE_FORCE))
ANSWER(GS_Force_FightResult_Ack, store<ForceInfo>, applyDelta(quiet), takeFightResult)

}  // namespace kx
