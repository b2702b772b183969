// The answers of the elite stages, and where the player goes after an elite fight.
#include "gamecore/combat/mode.h"
#include "gamecore/player/chapters.h"
#include "gamecore/player/force_elite.h"
#include "gamecore/tables/force.h"
#include "gamelogic/battle/fight_routing.h"
#include "gamelogic/battle/fight_steps.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/story/elite/elite_wnd.h"
#include "gamelogic/story/openers.h"
#include "network/msg_story.h"

namespace kx {
namespace {

bool openedNextLevel() { return chapters::openedNext<ForceEliteInfo>(kxForceEliteLevelTable, foughtLevel()); }

// Opens the detail of the next level. If that level is the first of its chapter, the window turns
// to that chapter instead, and only when the last fight opened it.
bool goOn() {
    auto* wnd = found<kxForceEliteWnd>();
    const ForceEliteLevel* next = kxForceEliteLevelTable.getRecord(kForceEliteHandler.getCurForceEliteLevelId());
    if (!wnd || !next) return true;
    if (numberOfLevel(next->id) != 1) showForceEliteDetailWnd(*next);
    else if (kForceEliteHandler.resultNewLevel) wnd->onRight();
    return true;
}

// Asks for the preview again, whose answer opens the line-up through openLineUp.
void tryAgain() {
    if (found<kxForceEliteWnd>()) send(GS_ForceElite_FightPreview_Req{.LevelId = foughtLevel()});
}

const FightRouting kEliteRouting(
    {.combatType = COMBAT_TYPE_FORCEELITE, .hasNext = openedNextLevel, .next = goOn, .again = tryAgain});

void openLineUp(const Answer& answer) { showEmbattleNormal(EMBATTLE_TYPE_FORCEELITE, answer.get<int>("LevelId"), 0); }

// Compares with the current level as it was before the fight: winning level 7 while 7 is current
// gives true, repeating level 3 gives false. A missing result counts as not won.
void noteNewLevel(const Answer& answer) {
    bool won = answer["ResultInfo"]["Result"].integer().value_or(0) > 0;
    kForceEliteHandler.resultNewLevel = won && foughtLevel() == kForceEliteHandler.getCurForceEliteLevelId();
}

}  // namespace

// In the answer to a fight result, noteNewLevel stands before store, because the stored data moves
// the current level on and the comparison would then fail.
ANSWER(GS_ForceElite_Data_Ack, store<ForceEliteInfo>)
ANSWER(GS_ForceElite_FightPreview_Ack, takeEnemies, openLineUp, post(Event_GS_ForceElite_FightPreview_Ack))
ANSWER(GS_ForceElite_FightStart_Ack, startFight(COMBAT_TYPE_FORCEELITE))
ANSWER(GS_ForceElite_FightResult_Ack, noteNewLevel, store<ForceEliteInfo>, applyDelta(quiet), takeFightResult)
ANSWER(GS_ForceElite_SaoDang_Ack, store<ForceEliteInfo>, applyDelta)
ANSWER(GS_ForceElite_LevelAward_Ack, store<ForceEliteInfo>, applyDelta)
ANSWER(GS_ForceElite_BuyCombat_Ack, store<ForceEliteInfo>, applyDelta)

}  // namespace kx
