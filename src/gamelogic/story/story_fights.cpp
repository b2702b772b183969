// The fights of the story: how they begin, and where their end leads.
#include "gamecore/combat/mode.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "gamelogic/battle/fight_road.h"
#include "gamelogic/battle/fight_steps.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/story/openers.h"
#include "network/msg_fight.h"

namespace kx {
namespace {

// A great level has a window of its own, which opens the line-up.
void openLineUp(const Answer& answer) {
    int level = answer.get<int>("LevelId");
    if (!kxForceLevelTable.isBigLevel(level)) showEmbattleNormal(EMBATTLE_TYPE_FORCE, level, 0);
}

void takeVictory(const Answer& answer) {
    kForceHandler.lastChapterId = kForceHandler.getCurForceId();
    kForceHandler.updateForceInfoData(answer["ForceInfo"]);
}

bool passedNewLevel() {
    auto info = gameData<ForceInfo>();
    return info && foughtLevel() == info->LevelId;
}

bool goOn() {
    const ForceLevel* level = kxForceLevelTable.getRecord(kForceHandler.getCurForceLevelId());
    // A new chapter begins on the map, which presents it when it hears of the victory.
    if (!wasOpened("wndForce") || !level || numberOfLevel(level->id) == 1) return true;
    if (kxForceLevelTable.isBigLevel(level->id)) showLevelWnd(*level);
    else if (shortOfTili(kStoryStamina)) return false;
    else send(GS_Force_FightPreview_Req{.LevelId = level->id});
    return true;
}

void tryAgain() {
    if (wasOpened("wndForce")) send(GS_Force_FightPreview_Req{.LevelId = foughtLevel()});
}

const FightRoad kStory({.combatType = COMBAT_TYPE_FORCE, .hasNext = passedNewLevel, .next = goOn, .again = tryAgain});

}  // namespace

ANSWER(GS_Force_FightPreview_Ack, takeEnemies, openLineUp, post(Event_GS_Force_FightPreview_Ack, "LevelId"))
ANSWER(GS_Force_FightStart_Ack, startFight(COMBAT_TYPE_FORCE))
ANSWER(GS_Force_FightResult_Ack, takeVictory, applyDelta(quiet), takeFightResult, post(Event_Force_FightResult_Ack))

}  // namespace kx
