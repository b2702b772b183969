// The story's fight answers, and where the player goes after a fight.
#include "gamecore/combat/mode.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "gamelogic/battle/fight_routing.h"
#include "gamelogic/battle/fight_steps.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/window.h"
#include "gamelogic/story/openers.h"
#include "network/msg_fight.h"

namespace kx {
namespace {

// For a big level the level pop-up opens the line-up instead.
void openLineUp(const Answer& answer) {
    int level = answer.get<int>("LevelId");
    if (!kxForceLevelTable.isBigLevel(level)) showStoryLineUp(level);
}

// Whether a star award that can be claimed brings a hero.
bool hasHeroToClaim(const Force& chapter) {
    auto boxes = kForceHandler.getForceAwardByLevelId(chapter.id);
    for (int i = 0; const auto& awards : chapter.awardList)
        if (boxState(boxes, ++i) == ECommonState::YES &&
            std::ranges::count(awards, EResourceType::Hero, &Award::Type) > 0)
            return true;
    return false;
}

bool passedNewLevel() {
    auto info = gameData<ForceInfo>();
    return info && foughtLevel() == info->LevelId;
}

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
    {.combatType = COMBAT_TYPE_FORCE, .hasNext = passedNewLevel, .next = goOn, .again = tryAgain});

}  // namespace

// Who goes from level to level does not see the chapter's boxes, and would fight on without a hero who waits there.
void showStoryLineUp(int level) {
    showEmbattleNormal(EMBATTLE_TYPE_FORCE, level, 0);
    const Force* chapter = kxForceTable.getRecord(chapterOfLevel(level));
    if (chapter && !g_GuideWatch.isGuiding() && hasHeroToClaim(*chapter)) showForceAwardWnd(chapter->id);
}

ANSWER(GS_Force_FightPreview_Ack, takeEnemies, openLineUp, post(Event_GS_Force_FightPreview_Ack, "LevelId"))
ANSWER(GS_Force_FightStart_Ack, startFight(COMBAT_TYPE_FORCE))
ANSWER(GS_Force_FightResult_Ack, store<ForceInfo>, applyDelta(quiet), takeFightResult)

}  // namespace kx
