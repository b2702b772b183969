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

bool isBigLevel(int level) {
    const ForceLevel* row = kxForceLevelTable.getRecord(level);
    return row && row->symbol > 0;
}

// A great level has a window of its own, which opens the line-up.
void openLineUp(const Answer& answer) {
    if (int level = answer.get<int>("LevelId"); !isBigLevel(level)) showEmbattleNormal(EMBATTLE_TYPE_FORCE, level, 0);
}

void takeProgress(const Answer& answer) {
    kForceHandler.lastChapterId = kForceHandler.getCurForceId();
    kForceHandler.updateForceInfoData(answer["ForceInfo"]);
}

const FightRoad kStory({
    .combatType = COMBAT_TYPE_FORCE,
    .hasNext = [] { return foughtLevel() == gameData<ForceInfo>()->LevelId; },
    .next = [] {
        int level = kForceHandler.getCurForceLevelId();
        if (level % 1000 == 1) return true;  // a new chapter begins on the map
        if (isBigLevel(level)) return showForceLevelWnd(level / 1000), true;
        if (shortOfTili(kStoryStamina)) return false;
        send(GS_Force_FightPreview_Req{.LevelId = level});
        return true;
    },
    .again = [] { send(GS_Force_FightPreview_Req{.LevelId = foughtLevel()}); },
});

}  // namespace

ANSWER(GS_Force_FightPreview_Ack, takeEnemies, openLineUp, post(Event_GS_Force_FightPreview_Ack, "LevelId"))
ANSWER(GS_Force_FightStart_Ack, startFight(COMBAT_TYPE_FORCE))
ANSWER(GS_Force_FightResult_Ack, takeProgress, applyDelta(quiet), takeFightResult, post(Event_Force_FightResult_Ack))

}  // namespace kx
